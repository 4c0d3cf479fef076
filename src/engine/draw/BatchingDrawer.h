#pragma once

#include <map>
#include <vector>

#include "engine/draw/Atlas.h"
#include "engine/draw/QuadDrawer.h"

namespace engine {

/// Draws on a graphics card: the atlas pages are textures, and quads that follow one another on the same page
/// go out together. Textures hold premultiplied colours, which keeps the edges of scaled pictures clean.
class BatchingDrawer : public QuadDrawer {
 public:
    BatchingDrawer(SDL_Renderer* renderer, const Atlas& atlas) : _renderer(renderer), _atlas(atlas) {}
    ~BatchingDrawer() override { Forget(); }

    void Draw(std::span<const Quad> quads, std::span<const Rect> clips) override;
    void Forget() override;

    static SDL_BlendMode PremultipliedBlending();

 private:
    /// Where the pixels of a picture, or of a part of a texture, are found.
    struct Place {
        SDL_Texture* Texture = nullptr;
        float X = 0, Y = 0, Scale = 1;  // of the picture on the texture
        float TextureWidth = 1, TextureHeight = 1;
    };
    using TextureKey = std::pair<const void*, int>;  // pixels of the page, or a picture made grey; level

    Place Find(const Quad& quad);
    SDL_Texture* PageTexture(int page, int level);
    SDL_Texture* GreyTexture(const Picture& picture, int level);
    SDL_Texture* Upload(const Atlas::Level& page, SDL_Rect part, bool grey);
    void Add(const Quad& quad, const Place& place);
    void Flush();

    SDL_Renderer* _renderer;
    const Atlas& _atlas;
    std::map<TextureKey, SDL_Texture*> _textures;
    SDL_Texture* _batch = nullptr;
    std::vector<SDL_Vertex> _corners;
    std::vector<int> _triangles;  // the same pattern for every quad
};

}  // namespace engine
