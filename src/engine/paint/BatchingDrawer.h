#pragma once

#include <vector>

#include "engine/paint/PictureSheets.h"
#include "engine/paint/QuadDrawer.h"

namespace engine {

/// Draws on a graphics card: pictures come to its textures when they are first shown, and quads that follow
/// one another on the same texture go out together. Textures hold premultiplied colours, which keeps the
/// edges of scaled pictures clean.
class BatchingDrawer : public QuadDrawer {
 public:
    BatchingDrawer(SDL_Renderer* renderer, const Atlas& atlas)
        : _renderer(renderer), _pictures(renderer, atlas) {}

    void Draw(std::span<const Quad> quads, std::span<const Rect> clips,
              std::span<const QuadCorners> corners) override;
    void EndFrame() override { _pictures.EndFrame(); }
    void Forget() override { _pictures.Clear(); }
    std::size_t TextureBytes() const override { return _pictures.Bytes(); }

    static SDL_BlendMode PremultipliedBlending();

 private:
    /// Where the pixels of a picture, or of a part of a texture, are found.
    struct Place {
        SDL_Texture* Texture = nullptr;
        float X = 0, Y = 0, Scale = 1;  // of the picture on the texture
        float TextureWidth = 1, TextureHeight = 1;
    };

    Place Find(const Quad& quad);
    void Add(const Quad& quad, const Place& place);
    void Flush();

    SDL_Renderer* _renderer;
    PictureSheets _pictures;
    SDL_Texture* _batch = nullptr;
    std::vector<SDL_Vertex> _corners;
    std::vector<int> _triangles;  // the same pattern for every quad
};

}  // namespace engine
