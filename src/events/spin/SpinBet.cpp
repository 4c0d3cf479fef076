#include "events/spin/SpinBet.h"

#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Text.h"

namespace game {

REGISTER(SpinBet);

void SpinBet::Show(std::int32_t turns, bool isChosen, bool canBeChosen) {
    for (auto& text : {_text, _chosenText}) text->SetText("x" + Loca::Number(turns));
    _normal->SetActive(!isChosen);
    _chosen->SetActive(isChosen);
    Need<Group>().SetAlpha(canBeChosen ? 1 : 0.45f);
    Need<Button>().SetInteractable(canBeChosen);
}

}  // namespace game
