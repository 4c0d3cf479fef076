#pragma once

#include <cstdint>
#include <string>

#include "engine/base/OrNone.h"
#include "engine/base/Rect.h"

namespace engine {

/// The borders of a nine-part picture, in its own units: corners keep their size, edges and middle stretch.
struct Border {
    float Left = 0, Bottom = 0, Right = 0, Top = 0;
    bool Any() const { return Left || Bottom || Right || Top; }
};

/// One picture of the atlas. Its empty margin is trimmed away: `Size` is the whole picture as its author made
/// it, `Trimmed` the part that has pixels (lower left corner first), which may reach below the picture with
/// its shadow. Nine-part pictures are never trimmed. Lives as long as the atlas.
struct Picture {
    std::string Name;  // "UI/Check": the atlas of the game's own naming, and the name in it
    Vector2 Size;      // in units: canvas units for the interface, pixels of the source otherwise
    Rect Trimmed;
    Border Nine;
    std::uint16_t Width = 0, Height = 0;  // pixels
    bool Opaque = false;                  // nothing shows through any of them
};

/// What the game hands around as a sprite: a light handle to a picture, empty by default.
class Sprite {
 public:
    Sprite() = default;
    Sprite(const Picture* picture) : _picture(picture) {}

    explicit operator bool() const { return _picture != nullptr; }
    bool operator==(const Sprite&) const = default;
    const Picture* operator->() const { return _picture; }
    const Picture* Get() const { return _picture; }
    /// The name without its atlas, or nothing.
    std::string Name() const { return _picture ? _picture->Name.substr(_picture->Name.find('/') + 1) : ""; }
    Vector2 Size() const { return _picture ? _picture->Size : Vector2(); }

 private:
    const Picture* _picture = nullptr;
};

}  // namespace engine
