// Makes the picture at the head of README.md: a park, its board and a run, side by side, as the game looks
// now. `cmake --build --preset check --target postcard` makes it anew, once ./check has run.

#include <SDL_image.h>

#include <algorithm>
#include <cmath>
#include <iostream>
#include <memory>

#include "core/services/GetService.h"
#include "engine/base/Log.h"
#include "merge/board/MergeGridService.h"
#include "runner/run/PlayerController.h"
#include "runner/RunTest.h"
#include "trials/StartsRun.h"

using namespace game;

namespace {

// In pixels.
constexpr int Width = 480, Height = Width * 13 / 6, Margin = 18, Corner = 34;

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

Surface Checked(SDL_Surface* surface) {
    if (!surface) throw std::runtime_error(SDL_GetError());
    return {surface, SDL_FreeSurface};
}

void Check(bool hasWorked, const char* what) {
    if (!hasWorked) throw std::runtime_error(what);
}

Surface Photograph(Game& game) {
    const auto file = game.Folder() / "postcard.png";
    game.SavePicture(file);
    const Surface picture = Checked(IMG_Load(file.c_str()));
    Surface taken = Checked(SDL_ConvertSurfaceFormat(picture.get(), SDL_PIXELFORMAT_ARGB8888, 0));
    SDL_SetSurfaceBlendMode(taken.get(), SDL_BLENDMODE_BLEND);  // for its corners
    return taken;
}

/// Makes the corners transparent, with a soft edge.
void RoundCorners(SDL_Surface& picture) {
    for (int y = 0; y < picture.h; ++y) {
        auto* row = reinterpret_cast<Uint32*>(static_cast<char*>(picture.pixels) + y * picture.pitch);
        const float down = std::max({Corner - y - 0.5f, y + 0.5f - (picture.h - Corner), 0.0f});
        for (int x = 0; x < picture.w; ++x) {
            const float aside = std::max({Corner - x - 0.5f, x + 0.5f - (picture.w - Corner), 0.0f});
            const float inside = std::clamp(Corner + 0.5f - std::hypot(aside, down), 0.0f, 1.0f);
            row[x] = (row[x] & 0xFFFFFF) | static_cast<Uint32>(std::lround(255 * inside)) << 24;
        }
    }
}

/// The board is one of its own, on which somebody has played for weeks. While it is looked at, people come to
/// the park and wish for things.
void TakeParkAndBoard(std::vector<Surface>& pictures) {
    Game game("Postcard", "", Width);
    game.Seconds(20);  // the game loads
    game.Tap("buttonMerge");
    game.Seconds(2);
    GetService<MergeGridService>().StartMergeGrid(MergeGridTheme::Tropical);
    game.Seconds(240);
    Surface board = Photograph(game);
    game.Tap("buttonBeautify");
    game.Seconds(20);
    pictures.push_back(Photograph(game));
    pictures.push_back(std::move(board));
}

/// Takes a picture in the middle of a run.
struct Photographer : Component {
    Game* Phone = nullptr;
    const AlpacaRunHelper* Run = nullptr;
    Surface Picture{nullptr, SDL_FreeSurface};

    void LateInFrame() override {
        if (!Picture && Run->Player().PlayerDistance() >= 48) Picture = Photograph(*Phone);
    }
};

void TakeRun(std::vector<Surface>& pictures) {
    Game game("Runner", "", Width);
    auto& start = game.Get<StartsRun>("run");
    Check(game.Until([&] { return start.HasRun(); }, 20), "There is no run");
    game.Find("resultCanvas").SetActive(false);  // the scene's own buttons
    start.Level = 5;
    start.Begin();
    game.Frames(3);  // the last place goes first
    auto& photographer = start.Object().Add<Photographer>();
    photographer.Phone = &game;
    photographer.Run = &start.Run();
    PlayRun(game, start.Run());
    Check(photographer.Picture != nullptr, "The run has ended too early");
    pictures.push_back(std::move(photographer.Picture));
}

void Save(const std::vector<Surface>& pictures, const char* file) {
    const int count = static_cast<int>(pictures.size());
    const Surface card = Checked(SDL_CreateRGBSurfaceWithFormat(
        0, count * (Width + Margin) + Margin, Height + 2 * Margin, 24, SDL_PIXELFORMAT_RGB24));
    SDL_FillRect(card.get(), nullptr, SDL_MapRGB(card->format, 0xFF, 0xF9, 0xEC));
    SDL_Rect place{Margin, Margin, Width, Height};
    for (auto& picture : pictures) {
        RoundCorners(*picture);
        SDL_BlitSurface(picture.get(), nullptr, card.get(), &place);
        place.x += Width + Margin;
    }
    constexpr int Quality = 82;
    if (IMG_SaveJPG(card.get(), file, Quality) != 0) throw std::runtime_error(SDL_GetError());
}

}  // namespace

int main(int, char** arguments) {
    engine::Log::SetSink([](engine::Log::Level, std::string_view) {});
    try {
        std::vector<Surface> pictures;
        TakeParkAndBoard(pictures);
        TakeRun(pictures);
        Save(pictures, arguments[1]);
        return 0;
    } catch (const std::exception& error) {
        std::cerr << error.what() << "\n";
        return 1;
    }
}
