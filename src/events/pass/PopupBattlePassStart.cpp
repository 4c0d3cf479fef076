#include "events/pass/PopupBattlePassStart.h"

#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Text.h"

namespace game {

REGISTER(PopupBattlePassStart);

void PopupBattlePassStart::Fill() {
    const BattlePassTemplate& pass = *Data().Pass;
    _titleText->SetText(pass.Title());
    _subTitleText->SetText(Loca::Get(LocaTable::Events, "BattlePassStart_Description_" + pass.Name()));
    Instantiate(pass.Landscape, *_landscape);
    Instantiate(pass.StoryCharacter, *_character);
    _continueButton->OnClicked.Add(this, &PopupBattlePassStart::Close);
}

}  // namespace game
