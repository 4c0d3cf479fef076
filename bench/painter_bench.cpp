#include <benchmark/benchmark.h>
#include <SDL.h>

#include <chrono>
#include <filesystem>

#include "engine/draw/Atlas.h"
#include "engine/draw/Painter.h"

using namespace engine;

namespace {

/// A busy board's worth of quads: 63 cells, 63 items and 200 parts of the interface. All of them cover the
/// middle of the picture, where the one pixel lies that is drawn, so that none can be left out.
std::vector<Quad> BusyBoard(const Atlas& atlas, Vector2 size) {
    std::vector<Quad> quads;
    auto pictures = atlas.Pictures();
    for (int i = 0; i < 63 + 63 + 200; ++i) {
        Quad& quad = quads.emplace_back();
        quad.Picture = &pictures[i < 63 ? i % 2 : i % pictures.size()];
        quad.X = size.x / 2;
        quad.Y = size.y / 2;
        quad.Width = i < 63 ? 46 : 38 + i % 5;
        quad.Height = quad.Width;
        quad.Clip = 0;
    }
    return quads;
}

/// What the painter does at best: the same pictures, already in their sizes, handed to SDL one by one.
class PlainLoop {
 public:
    PlainLoop(const std::vector<Quad>& quads, int width, int height)
        : _surface(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888)),
          _renderer(SDL_CreateSoftwareRenderer(_surface)),
          _clip{width / 2, height / 2, 1, 1} {
        for (const Quad& quad : quads) {
            int w = static_cast<int>(quad.Width), h = static_cast<int>(quad.Height);
            SDL_Texture* texture =
                SDL_CreateTexture(_renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STREAMING, w, h);
            std::vector<std::uint32_t> pixels(w * h, 0x80FF8040);
            SDL_UpdateTexture(texture, nullptr, pixels.data(), w * 4);
            SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
            _copies.push_back({texture, {quad.X - w / 2, quad.Y - h / 2, float(w), float(h)}});
        }
    }
    ~PlainLoop() {
        SDL_DestroyRenderer(_renderer);
        SDL_FreeSurface(_surface);
    }
    void Frame() {
        SDL_RenderSetClipRect(_renderer, &_clip);
        for (const Copy& copy : _copies) {
            SDL_SetTextureColorMod(copy.Texture, 255, 255, 255);
            SDL_SetTextureAlphaMod(copy.Texture, 255);
            SDL_RenderCopyF(_renderer, copy.Texture, nullptr, &copy.Place);
        }
        SDL_RenderFlush(_renderer);
    }

 private:
    struct Copy {
        SDL_Texture* Texture;
        SDL_FRect Place;
    };
    SDL_Surface* _surface;
    SDL_Renderer* _renderer;
    SDL_Rect _clip;
    std::vector<Copy> _copies;
};

/// Both in turns, so that a busy machine slows them alike. `ratio` is the painter's time per plain loop.
void PainterAgainstPlainLoop(benchmark::State& state) {
    constexpr int Width = 360, Height = 780;
    // The build puts the data beside the programs.
    Atlas atlas(std::filesystem::read_symlink("/proc/self/exe").parent_path() / "data/atlas");
    Painter painter(Width, Height, atlas);
    std::vector<Quad> quads = BusyBoard(atlas, painter.Size());
    std::vector<Rect> clips = {{Width / 2, Height / 2, 1, 1}};
    PlainLoop plain(quads, Width, Height);

    using Time = std::chrono::steady_clock;
    Time::duration ours{}, theirs{};
    auto frame = [&] {
        painter.Draw(quads, clips);
        painter.Present();
    };
    for (int i = 0; i < 3; ++i) frame();
    for (auto _ : state) {
        auto start = Time::now();
        frame();
        auto middle = Time::now();
        plain.Frame();
        ours += middle - start;
        theirs += Time::now() - middle;
    }
    using Micros = std::chrono::duration<double, std::micro>;
    state.counters["painter_us"] = Micros(ours).count() / state.iterations();
    state.counters["plain_us"] = Micros(theirs).count() / state.iterations();
    state.counters["ratio"] = Micros(ours) / Micros(theirs);
}
BENCHMARK(PainterAgainstPlainLoop)->MinWarmUpTime(0.2);

}  // namespace
