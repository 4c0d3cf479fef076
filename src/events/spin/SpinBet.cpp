#include "events/spin/SpinBet.h"

#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/ui/Group.h"
#include "engine/ui/Text.h"

namespace game {

REGISTER(SpinBet);

void SpinBet::Show(std::int32_t turns, bool isChosen, bool canBePaid) {
    for (auto& text : {_text, _chosenText}) text->SetText("x" + Loca::Number(turns));
    _normal->SetActive(!isChosen);
    _chosen->SetActive(isChosen);
    Need<Group>().SetAlpha(isChosen || canBePaid ? 1 : 0.45f);
}

}  // namespace game
