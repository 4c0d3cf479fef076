#include "guilds/windows/GuildTabs.h"

#include "engine/describe/Register.h"
#include "ui/widgets/TabButton.h"

namespace game {

REGISTER(GuildTabs);

void GuildTabs::Created() {
    for (std::size_t i = 0; i < _tabs->ChildCount(); ++i) {
        auto tab = static_cast<std::int32_t>(i);
        _tabs->Child(i).Need<TabButton>().OnClicked.Add(this, [this, tab] { OnTapped.Raise(tab); });
    }
}

void GuildTabs::Show(std::int32_t tab) {
    for (std::size_t i = 0; i < _tabs->ChildCount(); ++i) {
        bool isChosen = static_cast<std::int32_t>(i) == tab;
        _tabs->Child(i).Need<TabButton>().SetChosen(isChosen);
        _views->Child(i).SetActive(isChosen);
    }
}

}  // namespace game
