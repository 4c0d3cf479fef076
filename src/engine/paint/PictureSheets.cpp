#include "engine/paint/PictureSheets.h"

#include <algorithm>

#include "engine/paint/BatchingDrawer.h"
#include "engine/paint/Pixels.h"

namespace engine {
namespace {

constexpr std::size_t SheetsBudget = 128 << 20;
/// Around each picture lies its repeated edge: neighbours never show through, and stretched edges stay clean.
constexpr int Rim = 1;
static_assert(LargestPicture + 2 * Rim <= PictureSheets::Side);

}  // namespace

PictureSheets::Place PictureSheets::Find(const Picture& picture, int level, bool grey) {
    const std::size_t index = &picture - _atlas.Pictures().data();
    Entry& entry = _entries[index * Kinds + level * 2 + grey];
    if (!entry.On) Add(entry, picture, level, grey);
    entry.LastFrame = _frame;
    return {entry.On->Texture, entry.X, entry.Y};
}

void PictureSheets::Add(Entry& entry, const Picture& picture, int level, bool grey) {
    const Atlas::Level& from = _atlas.Unpack(picture, level);
    const int width = from.Width + 2 * Rim, height = from.Height + 2 * Rim;
    FindRoom(entry, width, height);
    std::vector<Argb> pixels;
    pixels.reserve(static_cast<std::size_t>(width) * height);
    for (int y = -Rim; y < from.Height + Rim; ++y) {
        const std::uint8_t* line =
            &from.Pixels[std::size_t{4} * from.Width * std::clamp(y, 0, from.Height - 1)];
        for (int x = -Rim; x < from.Width + Rim; ++x) {
            const Argb color = Premultiplied(ReadRgba(line + 4 * std::clamp(x, 0, from.Width - 1)));
            pixels.push_back(grey ? Greyed(color) : color);
        }
    }
    const SDL_Rect place = {entry.X - Rim, entry.Y - Rim, width, height};
    SDL_UpdateTexture(entry.On->Texture, &place, pixels.data(), width * 4);
}

void PictureSheets::FindRoom(Entry& entry, int width, int height) {
    entry.Pixels = width * height;
    for (auto& sheet : _sheets)
        if (FindRoom(entry, *sheet, width, height)) return;
    Sheet& sheet = *_sheets.emplace_back(std::make_unique<Sheet>());
    sheet.Texture =
        SDL_CreateTexture(_renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, Side, Side);
    SDL_SetTextureBlendMode(sheet.Texture, BatchingDrawer::PremultipliedBlending());
    SDL_SetTextureScaleMode(sheet.Texture, SDL_ScaleModeLinear);
    FindRoom(entry, sheet, width, height);
}

/// In a row of pictures of about its height, or in a new one.
bool PictureSheets::FindRoom(Entry& entry, Sheet& sheet, int width, int height) {
    auto row = std::ranges::find_if(sheet.Rows, [&](const Row& row) {
        return height <= row.Height && height * 4 >= row.Height * 3 && row.Used + width <= Side;
    });
    if (row == sheet.Rows.end()) {
        const int y = sheet.Rows.empty() ? 0 : sheet.Rows.back().Y + sheet.Rows.back().Height;
        if (y + height > Side) return false;
        row = sheet.Rows.insert(row, {.Y = y, .Height = height});
    }
    entry.On = &sheet;
    entry.X = row->Used + Rim, entry.Y = row->Y + Rim;
    row->Used += width;
    return true;
}

void PictureSheets::EndFrame() {
    // What is seen comes back in the next frame, with less around it. When that is much, nothing is won.
    while (Bytes() > SheetsBudget && CountSeen() < SheetsBudget / 2)
        Drop(std::ranges::min_element(_sheets, {}, [](auto& sheet) { return sheet->Seen; }) -
             _sheets.begin());
    ++_frame;
}

std::size_t PictureSheets::CountSeen() {
    std::size_t all = 0;
    for (auto& sheet : _sheets) sheet->Seen = 0;
    for (const Entry& entry : _entries)
        if (entry.On && entry.LastFrame == _frame) entry.On->Seen += entry.Pixels, all += entry.Pixels;
    return all * sizeof(Argb);
}

void PictureSheets::Drop(std::size_t sheet) {
    for (Entry& entry : _entries)
        if (entry.On == _sheets[sheet].get()) entry = {};
    SDL_DestroyTexture(_sheets[sheet]->Texture);
    _sheets.erase(_sheets.begin() + static_cast<std::ptrdiff_t>(sheet));
}

void PictureSheets::Clear() {
    while (!_sheets.empty()) Drop(_sheets.size() - 1);
}

}  // namespace engine
