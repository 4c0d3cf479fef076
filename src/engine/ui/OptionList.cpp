#include "engine/ui/OptionList.h"

#include "engine/describe/Register.h"
#include "engine/scene/Area.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

namespace engine {

REGISTER(OptionList);

namespace {

constexpr float Gap = 6, Margin = 40;  // to the drop-down and to the screen's edge, in canvas units

}  // namespace

void OptionList::Show(const std::vector<std::string>& options, int chosen, const Area& dropDown) {
    _panel->SetSize({dropDown.Size().x, _panel->Size().y});
    const float width = _scrollView->Window().Size().x;
    const Area* shown = nullptr;
    for (int i = 0; i < static_cast<int>(options.size()); ++i) {
        const bool isChosen = i == chosen;
        Button& option = Instantiate(isChosen ? *_chosenOption : *_option, _scrollView->Content().Object());
        Area& area = *option.Object().Area();
        area.SetSize({width, area.Size().y});
        option.Object().Find("label")->Need<Text>().SetText(options[i]);
        option.OnClicked.Add(this, [this, i] { OnChosen.Raise(i); });
        option.SetActive(true);
        if (isChosen) shown = &area;
    }
    PlaceAt(dropDown);
    if (shown) _scrollView->Show(*shown);
}

void OptionList::PlaceAt(const Area& dropDown) {
    const Rect screen = Object().Area()->Bounds();
    const Vector2 middle = Object().ToLocal(dropDown.WorldCenter()).xy();
    const float reach = dropDown.Size().y / 2 + Gap;
    const float below = middle.y - reach - screen.y - Margin,
                above = screen.Top() - middle.y - reach - Margin;

    Layout::ArrangeAll(Object());
    const float border = _panel->Size().y - _scrollView->Window().Size().y;
    constexpr float Tallest = 850;  // cuts an option in two, so that a long list is seen to go on
    const float wanted = std::min(_scrollView->Content().Size().y + border, Tallest);
    const bool opensDown = below >= wanted || below >= above;
    const float height = std::min(wanted, opensDown ? below : above);
    _panel->SetSize({dropDown.Size().x, height});
    _panel->SetAnchoredPosition({middle.x, middle.y + (opensDown ? -1 : 1) * (reach + height / 2)});
    _scrollView->SetNormalizedPosition({0, 1});
}

void OptionList::Press(const Touch& touch) {
    if (!_panel->Contains(touch.World)) Object().Destroy();
}

}  // namespace engine
