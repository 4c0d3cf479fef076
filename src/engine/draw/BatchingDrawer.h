#pragma once

#include <map>
#include <tuple>
#include <vector>

#include "engine/draw/Atlas.h"
#include "engine/draw/QuadDrawer.h"

namespace engine {

/// Draws on a graphics card: the atlas pages are textures, to which each picture comes when it is first
/// shown, and quads that follow one another on the same page go out together. Textures hold premultiplied
/// colours, which keeps the edges of scaled pictures clean.
class BatchingDrawer : public QuadDrawer {
 public:
    BatchingDrawer(SDL_Renderer* renderer, const Atlas& atlas) : _renderer(renderer), _atlas(atlas) {}
    ~BatchingDrawer() override { Forget(); }

    void Draw(std::span<const Quad> quads, std::span<const Rect> clips,
              std::span<const QuadCorners> corners) override;
    void Forget() override;

    static SDL_BlendMode PremultipliedBlending();

 private:
    /// Where the pixels of a picture, or of a part of a texture, are found.
    struct Place {
        SDL_Texture* Texture = nullptr;
        float X = 0, Y = 0, Scale = 1;  // of the picture on the texture
        float TextureWidth = 1, TextureHeight = 1;
    };

    Place Find(const Quad& quad);
    SDL_Texture* TextureOf(const Picture& picture, int level, bool grey);
    SDL_Texture* MakeTexture(int width, int height);
    void Upload(const Picture& picture, int level, bool grey, SDL_Texture* texture, int x, int y, int rim);
    void Add(const Quad& quad, const Place& place);
    void Flush();

    SDL_Renderer* _renderer;
    const Atlas& _atlas;
    std::map<std::pair<int, int>, SDL_Texture*> _pages;  // by page and level
    // Where each picture has been put, by its level and whether it is grey; grey ones have a texture each.
    std::map<std::tuple<const Picture*, int, bool>, SDL_Texture*> _textures;
    SDL_Texture* _batch = nullptr;
    std::vector<SDL_Vertex> _corners;
    std::vector<int> _triangles;  // the same pattern for every quad
};

}  // namespace engine
