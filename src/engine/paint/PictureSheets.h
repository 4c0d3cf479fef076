#pragma once

#include <SDL.h>

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/paint/Atlas.h"
#include "engine/paint/AtlasFiles.h"

namespace engine {

/// The pictures that are seen, on the graphics card. It likes few and large textures, so many share one,
/// beside those that came into sight with them. Beyond a budget of memory the textures go of which least is
/// seen: a phone ends games that take too much.
class PictureSheets {
 public:
    /// Where a picture lies; premultiplied.
    struct Place {
        SDL_Texture* Texture = nullptr;
        int X = 0, Y = 0;
    };

    PictureSheets(SDL_Renderer* renderer, const Atlas& atlas)
        : _renderer(renderer), _atlas(atlas), _entries(atlas.Pictures().size() * Kinds) {}
    ~PictureSheets() { Clear(); }

    /// Good until the end of the frame.
    Place Find(const Picture& picture, int level, bool grey);
    void EndFrame();
    void Clear();
    std::size_t Bytes() const { return _sheets.size() * SheetBytes; }

    static constexpr int Side = 2048;

 private:
    static constexpr std::size_t SheetBytes = std::size_t{4} * Side * Side;
    static constexpr std::size_t Kinds = 2 * AtlasLevels;  // of one picture: each level, and each in grey

    struct Row {
        int Y = 0, Height = 0, Used = 0;
    };
    struct Sheet {
        SDL_Texture* Texture = nullptr;
        std::vector<Row> Rows;
        std::size_t Seen = 0;  // pixels, in the frame that ends
    };
    struct Entry {
        Sheet* On = nullptr;
        int X = 0, Y = 0;
        int Pixels = 0;
        std::uint32_t LastFrame = 0;
    };

    void Add(Entry& entry, const Picture& picture, int level, bool grey);
    void FindRoom(Entry& entry, int width, int height);
    static bool FindRoom(Entry& entry, Sheet& sheet, int width, int height);
    std::size_t CountSeen();
    void Drop(std::size_t sheet);

    SDL_Renderer* _renderer;
    const Atlas& _atlas;
    std::vector<Entry> _entries;  // of each picture, one for each kind
    std::vector<std::unique_ptr<Sheet>> _sheets;
    std::uint32_t _frame = 1;
};

}  // namespace engine
