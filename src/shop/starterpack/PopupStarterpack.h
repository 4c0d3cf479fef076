#pragma once

#include "shop/offers/PopupDataOffer.h"
#include "ui/popup/Popup.h"

namespace engine {
class Group;
}

namespace game {

class ChainOffer;
class StarterpackPartViewModel;

/// The boxes of a chain, along a way. Each one that is bought gives what is in it, and makes room: the others
/// move up, and the next lock breaks. The popup closes with its offer, but lets a box that is being opened
/// come to its end.
class PopupStarterpack : public Popup<PopupDataOffer> {
 public:
    PopupManner Manner() const override {
        return {.OpenClip = "Starterpack_Open",
                .CloseClip = "Starterpack_Close",
                .ClosedBeforeClip = true,
                .Screen = {.Shows = Canvases{CanvasName::Popup, CanvasName::Effect}}};
    }
    void EveryFrame() override;

 private:
    void Fill() override;
    Routine OpenFirst();
    /// Hides the box when the chain has no such step.
    void ShowStep(StarterpackPartViewModel& box, std::int32_t index);

    Ref<Group> _parts;  // below it the boxes, in the order in which they are bought
    BOOST_DESCRIBE_CLASS(PopupStarterpack, (BasePopup), (), (), (_parts))

    Shared<ChainOffer> _chain;
    std::int32_t _first = 0;  // the step that the first box shows
    std::vector<Ref<StarterpackPartViewModel>> _boxes;
    std::vector<Vector3> _places;  // within the popup, which may be moving itself
    RoutineHandle _opening;
};

}  // namespace game
