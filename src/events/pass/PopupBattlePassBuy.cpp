#include "events/pass/PopupBattlePassBuy.h"

#include "core/localization/Loca.h"
#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Text.h"
#include "events/pass/BattlePassGifts.h"
#include "shop/main/ProductButton.h"

namespace game {

REGISTER(PopupBattlePassBuy);

void PopupBattlePassBuy::Fill() {
    auto& event = *Data().Event;
    const auto rewards = event.GetAlreadyUnlockedPremiumRewards();
    std::string text = Loca::Get(LocaTable::Events, "BattlePassBuy_Description_" + event.Pass().Name());
    if (!rewards.empty()) text += "\n" + Loca::Get(LocaTable::Events, "BattlePassBuy_AtOnce");
    _subTitleText->SetText(text);
    _rewards->Show(rewards);
    _buyButton->Sell(event.Product());
    event.OnPremiumBought.Add(this, &PopupBattlePassBuy::Close);
    GetService<ProcessService>().OnTick.Add(this, [this] {
        if (!Data().Event->IsRunning()) Close();
    });
}

}  // namespace game
