#pragma once

#include <SDL.h>

#include <algorithm>
#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "engine/paint/Painter.h"

/// The least that drawing in software can cost: the same pictures, already in their sizes, and the same
/// pieces of ground, handed to SDL one by one.
class PlainLoop {
 public:
    PlainLoop(std::span<const engine::Quad> quads, int width, int height, std::optional<SDL_Rect> clip = {},
              std::span<const engine::QuadCorners> corners = {})
        : _surface(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888)),
          _renderer(SDL_CreateSoftwareRenderer(_surface)),
          _clip(clip) {
        for (const engine::Quad& quad : quads) {
            if (quad.Corners >= 0) {
                Copy& copy = _copies.emplace_back();
                for (int i = 0; i < 4; ++i)
                    copy.Corners[i] = {
                        {corners[quad.Corners][i].x, corners[quad.Corners][i].y}, {255, 128, 64, 255}, {}};
                continue;
            }
            int w = std::max(1, static_cast<int>(quad.Width)), h = std::max(1, static_cast<int>(quad.Height));
            const bool opaque = quad.Picture && quad.Picture->Opaque;
            SDL_Texture* texture =
                SDL_CreateTexture(_renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STREAMING, w, h);
            std::vector<std::uint32_t> pixels(w * h, opaque ? 0xFFFF8040 : 0x80FF8040);
            SDL_UpdateTexture(texture, nullptr, pixels.data(), w * 4);
            SDL_SetTextureBlendMode(texture, opaque ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
            _copies.push_back({texture, {quad.X - w / 2, quad.Y - h / 2, float(w), float(h)}, {}});
        }
    }
    ~PlainLoop() {
        SDL_DestroyRenderer(_renderer);
        SDL_FreeSurface(_surface);
    }
    void Frame() {
        SDL_RenderSetClipRect(_renderer, _clip ? &*_clip : nullptr);
        for (const Copy& copy : _copies) {
            if (!copy.Texture) {
                constexpr int Triangles[] = {0, 1, 2, 0, 2, 3};
                SDL_RenderGeometry(_renderer, nullptr, copy.Corners, 4, Triangles, 6);
                continue;
            }
            SDL_SetTextureColorMod(copy.Texture, 255, 255, 255);
            SDL_SetTextureAlphaMod(copy.Texture, 255);
            SDL_RenderCopyF(_renderer, copy.Texture, nullptr, &copy.Place);
        }
        SDL_RenderFlush(_renderer);
    }

 private:
    struct Copy {
        SDL_Texture* Texture = nullptr;
        SDL_FRect Place;
        SDL_Vertex Corners[4];  // of ground, which has no texture
    };
    SDL_Surface* _surface;
    SDL_Renderer* _renderer;
    std::optional<SDL_Rect> _clip;
    std::vector<Copy> _copies;
};
