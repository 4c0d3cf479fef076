#pragma once

#include <stdexcept>
#include <vector>

#include "core/GameState.h"
#include "core/services/Service.h"
#include "engine/base/Map.h"
#include "ui/Hud.h"
#include "ui/ScreenClaim.h"

namespace engine {
class Group;
}  // namespace engine

namespace game {

class BlurHelper;

/// Owns what lies on the screen: its canvases, and the displays around the board and the park. Who needs the
/// screen for a while, such as a scene, a large popup or a building, holds a `ScreenClaim`; what all claims
/// come to is seen in the next picture. The canvas `Main` always stays as it is, and so do those that have no
/// name here.
class UIService : public Service {
 public:
    /// What all claims come to: what is seen, and whether something goes on that nobody may disturb.
    ScreenNeeds Screen() const;

    /// Switches on the displays of a place, and the others off; no canvas that is shown brings those back.
    void ShowHUDs(GameState state);
    /// The display of that class.
    template <class T>
    T& Hud() const {
        for (auto& hud : _huds) {
            if (auto* found = dynamic_cast<T*>(hud.Get())) return *found;
        }
        throw std::logic_error("There is no " + std::string(TypeName<T>()) + " on the screen");
    }

    /// Hides all canvases but the exceptions, until `ShowAll`. The two are one switch for all who use them,
    /// and end nobody's claim; whoever hides something for a while should rather hold one.
    void HideAll(const Canvases& exceptions = {});
    /// Takes back what `HideAll` has hidden, and hides the exceptions.
    void ShowAll(const Canvases& exceptions = {});
    Canvases GetActiveCanvasNames() const { return Named(true); }
    Canvases GetInactiveCanvasNames() const { return Named(false); }

    const Map<CanvasName, Ref<Group>>& CanvasEntries() const { return _canvasEntries; }

    void Register() override;
    void LateInFrame() override;

 private:
    friend class ScreenClaim;

    Canvases Named(bool shown) const;

    Map<CanvasName, Ref<Group>> _canvasEntries;
    Ref<BlurHelper> _blur;
    BOOST_DESCRIBE_CLASS(UIService, (Service), (), (), (_canvasEntries, _blur))

    std::vector<Ref<game::Hud>> _huds;
    std::vector<std::weak_ptr<ScreenClaim::Entry>> _claims;  // the oldest first
    ScreenClaim _switched;                                   // by `HideAll` and `ShowAll`
    bool _isBlurred = false;
};

}  // namespace game
