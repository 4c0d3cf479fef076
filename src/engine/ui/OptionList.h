#pragma once

#include <string>
#include <vector>

#include "engine/base/Signal.h"
#include "engine/scene/Component.h"
#include "engine/ui/Touches.h"

namespace engine {

class Area;
class Button;
class ScrollView;

/// What a drop-down opens: its options, below it or, where there is more room, above. It covers the screen,
/// and a touch beside the options closes it. Owned by its drop-down.
class OptionList : public Component, public virtual IPressable {
 public:
    Signal<int> OnChosen;

    void Show(const std::vector<std::string>& options, int chosen, const Area& dropDown);

    bool Covers(Vector3) const override { return true; }
    void Press(const Touch& touch) override;
    void Release(const Touch&, bool) override {}

 private:
    void PlaceAt(const Area& dropDown);

    Ref<Area> _panel;
    Ref<ScrollView> _scrollView;
    Ref<Button> _option, _chosenOption;  // one of each, copied for all
    BOOST_DESCRIBE_CLASS(OptionList, (Component), (), (), (_panel, _scrollView, _option, _chosenOption))
};

}  // namespace engine
