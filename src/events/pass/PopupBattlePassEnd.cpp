#include "events/pass/PopupBattlePassEnd.h"

#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Text.h"
#include "events/pass/BattlePassGifts.h"

namespace game {

REGISTER(PopupBattlePassEnd);

void PopupBattlePassEnd::Fill() {
    const BattlePassTemplate& pass = Data().Event->Pass();
    const auto rewards = Data().Event->GetAlreadyUnlockedRewards();
    const std::string key =
        rewards.empty() ? "BattlePassEnd_Description" : "BattlePassEnd_Description_" + pass.Name();
    _subTitleText->SetText(Loca::Get(LocaTable::Events, key));
    Instantiate(pass.Landscape, *_landscape);
    Instantiate(pass.StoryCharacter, *_character);
    _rewards->Show(rewards);
    _collectButton->OnClicked.Add(this, &PopupBattlePassEnd::Close);
}

}  // namespace game
