#include "engine/draw/SpriteSpelling.h"

#include "engine/app/App.h"
#include "engine/paint/Atlas.h"

namespace engine {

bool Spelling<Sprite>::Read(std::string_view text, Sprite& sprite) {
    sprite = text.empty() ? Sprite() : App::Atlas().Find(text);
    return sprite || text.empty();
}
std::string Spelling<Sprite>::Write(const Sprite& sprite) { return sprite ? sprite->Name : ""; }

}  // namespace engine
