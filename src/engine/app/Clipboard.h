#pragma once

#include <string>

namespace engine {

/// What the player can paste into other programs. A game without a window keeps it to itself. Owned by the
/// application.
class Clipboard {
 public:
    void SetText(const std::string& text);
    /// The last text that the game has put there.
    const std::string& Text() const { return _text; }

 private:
    std::string _text;
};

}  // namespace engine
