#pragma once

#include <vector>

#include "animals/dressing/CustomizationButton.h"
#include "animals/dressing/DressableAnimal.h"
#include "engine/scene/Template.h"
#include "ui/widgets/TabPage.h"

namespace engine {
class ScrollView;
}

namespace game {

/// What an animal can wear in one place. A tap on something puts it on.
class CustomizationPage : public TabPage {
 public:
    Signal<> OnChosen;

    void SetUp(const DressableAnimal& animal, CustomizationSlot slot);

    /// What the animal wears is in sight.
    void Started() override;
    void Refresh() override;

 private:
    struct Choice {
        Shared<const CustomizationData> Accessory;
        Ref<CustomizationButton> Button;
    };
    void Choose(std::size_t index);
    void Select(std::size_t index);

    Ref<ScrollView> _scrollRect;
    Template<CustomizationButton> _customizationButtonPrefab;
    BOOST_DESCRIBE_CLASS(CustomizationPage, (TabPage), (), (), (_scrollRect, _customizationButtonPrefab))

    const DressableAnimal* _animal = nullptr;  // content, which outlasts the page
    std::vector<Choice> _choices;
    std::size_t _selected = 0;
};

}  // namespace game
