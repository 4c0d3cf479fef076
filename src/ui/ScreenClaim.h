#pragma once

#include <boost/container/small_vector.hpp>
#include <memory>
#include <optional>
#include <string>

#include "core/Engine.h"
#include "engine/base/Owner.h"
#include "ui/CanvasName.h"

namespace game {

/// Lies where it is used: the screen is brought in line in each frame.
using Canvases = boost::container::small_vector<CanvasName, 9>;

/// What somebody needs of the screen for a while. Of several who claim it, the latest that names canvases
/// decides which are seen, and the latest that names an input mode decides on that; the rest adds up.
struct ScreenNeeds {
    std::optional<Canvases> Shows;  // only these are seen, so `Canvases{}` clears the screen
    Canvases Hides;                 // are not seen besides
    bool LocksWorld = false;        // touches do nothing to the world
    bool HoldsPopups = false;       // those that open by themselves wait
    bool HoldsAll = false;          // so do scenes, offers and whatever else would begin meanwhile
    bool Blurs = false;             // all that lies below the popups
    std::string InputMode;
    bool Final = false;  // nobody else's needs count any more
};

/// A part in the screen, for a scene, a popup or whatever else needs it. It lasts as long as the member, the
/// routine or the callback that holds it, however that ends, and no longer than its owner:
///
///     Routine Fountain::Build() {
///         ScreenClaim screen(this, {.Shows = Canvases{}, .LocksWorld = true});
///         co_await Seconds(3);
///     }
///
/// Nobody has to remember what was seen before, or what others need meanwhile. `UIService` brings the screen
/// in line before each picture.
class ScreenClaim {
 public:
    ScreenClaim() = default;  // claims nothing
    ScreenClaim(const Owner* owner, ScreenNeeds needs);

    /// Keeps its place: whoever has come later still decides.
    void Change(ScreenNeeds needs);
    /// It decides which canvases are seen, unless a later one does.
    bool ClearsCanvases() const { return _entry && _entry->Needs.Shows; }
    explicit operator bool() const { return _entry != nullptr; }

 private:
    friend class UIService;
    struct Entry {
        Life Owner;
        ScreenNeeds Needs;
    };
    std::shared_ptr<Entry> _entry;
};

}  // namespace game
