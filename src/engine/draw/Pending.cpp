// Stands in until the painter, the fonts and the atlas arrive from their branches; goes away with their merge.
#include "engine/draw/Atlas.h"
#include "engine/draw/Fonts.h"
#include "engine/draw/Painter.h"

namespace engine {
struct Atlas::Data {};
Atlas::Atlas(const std::filesystem::path&) {}
Atlas::~Atlas() = default;
Sprite Atlas::Find(std::string_view) const { return {}; }
struct Painter::Data { Vector2 Size; };
Painter::Painter(SDL_Renderer*, const Atlas&) : _data(new Data) {}
Painter::Painter(int width, int height, const Atlas&) : _data(new Data{{float(width), float(height)}}) {}
Painter::~Painter() = default;
Vector2 Painter::Size() const { return _data->Size; }
void Painter::Clear(Color) {}
void Painter::Draw(std::span<const Quad>, std::span<const Rect>) {}
void Painter::TakeBlurred() {}
void Painter::DrawBlurred(float) {}
void Painter::Present() {}
void Painter::SavePicture(const std::filesystem::path&) {}
struct Fonts::Data {};
Fonts::Fonts(const std::filesystem::path&) {}
Fonts::~Fonts() = default;
TextLayout Fonts::Lay(const std::vector<TextRun>&, const TextStyle&, Vector2) { return {}; }
std::vector<TextRun> Fonts::ReadMarkup(std::string_view text) { return {{std::string(text)}}; }
std::string Fonts::Escaped(std::string_view text) { return std::string(text); }
void Fonts::Draw(const TextLayout&, const TextStyle&, const Place&, Painter&, std::vector<Quad>&) {}
}  // namespace engine
