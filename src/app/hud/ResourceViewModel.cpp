#include "app/hud/ResourceViewModel.h"

#include "core/GameManager.h"
#include "core/items/Icons.h"
#include "core/items/InventoryService.h"
#include "core/localization/Loca.h"
#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "core/util/TarrowinTimerFormatHelper.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/NameOf.h"
#include "engine/describe/Register.h"
#include "engine/scene/Area.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "merge/board/MergeGridService.h"
#include "ui/energy/EnergyRegeneration.h"
#include "ui/energy/PopupRefillEnergy.h"
#include "ui/flights/ItemPlace.h"
#include "ui/flights/RewardFlights.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(ResourceViewModel);

void ResourceViewModel::Created() {
    if (_item != ItemType::None) Show(_item);
}

void ResourceViewModel::Show(ItemType item) {
    _item = item;
    _identifier = NameOf(item);
    _icon->SetSprite(Icons::GetSpriteForItem(item));
    std::vector<ItemId> counted{_identifier};
    if (item == ItemType::Energy) counted.push_back("EndlessEnergy");
    _icon->Object().Add<ItemPlace>().SetItems(counted);
    GetService<InventoryService>().OnInventoryItemChanged.Add(this, &ResourceViewModel::ItemChanged);
    GetService<RewardFlights>().OnAwaited.Add(this, &ResourceViewModel::Await);

    if (item == ItemType::Coin || !_leadsToMore) {
        RemovePlus();
    } else {
        Need<Button>().OnClicked.Add(this, &ResourceViewModel::GetMore);
    }

    ShowNumber(0);
    CountToAmount();
    if (!_leadsToMore) _counting.Finish();  // beside prices, nobody should read less than they have
    if (item != ItemType::Energy) return;
    _time->SetActive(true);
    GetService<ProcessService>().OnTick.Add(this, &ResourceViewModel::RefreshEnergy);
    RefreshEnergy();
}

/// It leads nowhere, so nothing answers the finger, and the counter ends after the number.
void ResourceViewModel::RemovePlus() {
    Need<Button>().SetEnabled(false);
    _plus->SetActive(false);
    const Vector2 room{_plus->Area()->Size().x, 0};
    Object().Area()->SetSize(Object().Area()->Size() - room);
    Area& number = *_number->Object().Area();
    number.SetSize(number.Size() + room);
    number.SetAnchoredPosition(number.AnchoredPosition() + room / 2);
}

void ResourceViewModel::ItemChanged(const InventoryItem& item, std::int32_t amount) {
    if (item.Identifier != _identifier) return;
    if (amount < 0) _landing.Forget();  // what is spent is seen at once
    CountToAmount();
    if (_item == ItemType::Energy) RefreshEnergy();
}

void ResourceViewModel::Await(const ItemId& item, double seconds) {
    if (item == _identifier && _landing.Await(seconds)) CountToAmount();
}

void ResourceViewModel::CountToAmount() {
    _amount = GetService<InventoryService>().GetInventoryItemStackableAmount(_identifier);
    _counting.Stop();
    _counting = Tween(_number)
                    .Wait(_landing.SecondsLeft())
                    .Count(_shown, _amount, 1, {this, &ResourceViewModel::ShowNumber});
}

void ResourceViewModel::ShowNumber(std::int32_t number) {
    _shown = number;
    _number->SetText(Loca::Number(number));
}

/// Leaves the number alone, which may be counting.
void ResourceViewModel::RefreshEnergy() {
    auto& board = GetService<MergeGridService>();
    bool endless = board.IsEndlessEnergyActive();
    _icon->SetSprite(Icons::GetSpriteForItem(endless ? "EndlessEnergy" : _identifier));
    _endless->SetActive(endless);
    _number->SetActive(!endless);
    if (endless) {
        _timeText->SetText(ConvertTimeToMinutesAndSeconds(board.EndlessEnergy() - App::Clock().UtcNow()));
        FinishTweens(_time);
        Tween(_time).PunchScale({0.15f, 0.15f, 0.15f}, 0.75, 1);
    } else if (_amount < EnergyRegeneration::MaxEnergy) {
        _timeText->SetText(
            ConvertTimeToMinutesAndSeconds(GetService<EnergyRegeneration>().NextEnergyRegeneration()));
    } else {
        _timeText->SetText(Loca::Get(LocaTable::General, "energy_full"));
    }
}

void ResourceViewModel::GetMore() {
    if (_item == ItemType::Energy) {
        GetService<PopupService>().OpenPopup<PopupRefillEnergy>();
    } else {
        GameManager::Instance->OpenShopPopup("DiamondBundles");
    }
}

}  // namespace game
