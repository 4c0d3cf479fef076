#pragma once

#include "engine/draw/QuadDrawer.h"
#include "engine/draw/ScaledPictures.h"

namespace engine {

/// Draws in software: each picture is kept at its size on screen and copied from there.
class CopyingDrawer : public QuadDrawer {
 public:
    CopyingDrawer(SDL_Renderer* renderer, const Atlas& atlas)
        : _renderer(renderer), _pictures(renderer, atlas) {}

    void Draw(std::span<const Quad> quads, std::span<const Rect> clips,
              std::span<const QuadCorners> corners) override;
    void EndFrame() override { _pictures.EndFrame(); }
    void Forget() override { _pictures.Clear(); }

 private:
    void DrawUpright(const Quad& quad, const SDL_Rect& visible);
    void DrawPicture(const Quad& quad, const SDL_FRect& place);
    void DrawTurned(const Quad& quad);
    void FillBetween(const QuadCorners& corners, std::uint32_t tint);
    void Copy(SDL_Texture* texture, const SDL_Rect* source, const SDL_FRect& place, const Quad& quad,
              bool opaque);
    void Fill(const SDL_FRect& place, Argb color, float degrees);
    void FillTriangles(const SDL_Vertex (&corners)[4]);

    SDL_Renderer* _renderer;
    ScaledPictures _pictures;
};

}  // namespace engine
