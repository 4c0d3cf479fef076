#include "park/premium/PremiumObjects.h"

#include <algorithm>

#include "core/analytics/TrackEvent.h"
#include "core/items/CreditItem.h"
#include "core/items/Icons.h"
#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/describe/NameOf.h"
#include "engine/describe/Register.h"
#include "park/objects/BeautifyObject.h"
#include "park/objects/BeautifyObjectVisual.h"
#include "park/premium/BeautifyDisplayPreview.h"
#include "park/premium/PopupBeautifyObjectPreview.h"
#include "park/service/BeautifyService.h"
#include "ui/display/DisplayService.h"
#include "ui/popup/PopupService.h"
#include "ui/popup/Turn.h"
#include "ui/popups/PopupStandard.h"

namespace game {

REGISTER(PremiumObjects);

void PremiumObjects::AllRegistered() {
    auto& park = GetService<BeautifyService>();
    park.OnBiomeObjectsLoaded.Add(this, [this] { ShowMarkers(true); });
    park.OnBeautifyPreview.Add(this, &PremiumObjects::OpenPreview);
    GetService<StatisticService>().OnStatisticUpdated.Add(this, [this] { ShowMarkers(false); });
}

bool PremiumObjects::IsForSale(const BeautifyObject& object) {
    auto& data = object.BeautifyObjectData();
    return data->BeautifyObjectPreviewData && object.Level() == 1 &&
           !GetService<StatisticService>().HasReached(
               BeautifyObjectPreviewData::BoughtStatistic(data->Name()), 1);
}

/// Every count that rises calls it, so it must stay cheap.
void PremiumObjects::ShowMarkers(bool isArrival) {
    for (auto& [identifier, object] : GetService<BeautifyService>().BeautifyObjects())
        if (object && object->BeautifyObjectData()->BeautifyObjectPreviewData) ShowMarker(*object, isArrival);
}

void PremiumObjects::ShowMarker(BeautifyObject& object, bool isArrival) {
    auto& data = *object.BeautifyObjectData();
    auto& marker = _markers[data.Name()];
    auto& preview = *data.BeautifyObjectPreviewData;
    const bool isWanted = IsForSale(object) && preview.PreviewDisplayIcon && preview.UnlockedBy.IsMet();
    if (marker && !isWanted) std::exchange(marker, nullptr)->Remove();
    if (marker || !isWanted) return;
    marker = GetService<DisplayService>().InitDisplay<BeautifyDisplayPreview>(
        {.DisplayTarget = object.BeautifyObjectVisuals().front()->DisplayPosition(), .GoesWithTarget = true},
        {object});
    if (!isArrival) StartRoutine(OfferOnce(object));
}

Routine PremiumObjects::OfferOnce(Ref<BeautifyObject> object) {
    const std::string shown = "Preview_Shown_" + object->BeautifyObjectData()->Name();
    if (GetService<StatisticService>().Statistics().Contains(shown)) co_return;
    auto& park = GetService<BeautifyService>();
    const Turn turn(ByItself::ForSale, &park, &BeautifyService::IsOnScreen);
    co_await turn.Come();
    if (!object || !IsForSale(*object)) co_return;
    GetService<StatisticService>().IncreaseStatistic(shown, 1);
    park.OnBeautifyPreview.Raise(*object);
}

void PremiumObjects::GivePackage(const BeautifyObjectData& object, BeautifyObjectPreviewPriceType paidWith) {
    auto& statistics = GetService<StatisticService>();
    const std::string bought = BeautifyObjectPreviewData::BoughtStatistic(object.Name());
    if (statistics.HasReached(bought, 1) && GiveBack(object)) return;
    for (auto& item : object.BeautifyObjectPreviewData->BeautifyObjectPreviewRewardData)
        CreditItem(item.ItemIdentifier, item.ItemAmount);
    statistics.IncreaseStatistic(bought, 1);
    TrackEvent("Unlock_" + object.Name() + "_" + std::string(NameOf(paidWith)));
    OnPackageGiven.Raise(object);
}

/// False where it can't be had for anything that could be given back.
bool PremiumObjects::GiveBack(const BeautifyObjectData& object) {
    auto& prices = object.BeautifyObjectPreviewData->BeautifyObjectPreviewPriceData;
    const auto price = std::ranges::find(prices, BeautifyObjectPreviewPriceType::InventoryItem,
                                         &BeautifyObjectPreviewPriceData::PriceType);
    if (price == prices.end()) return false;
    CreditItem(price->ItemIdentifier, price->ItemAmount);
    std::string text = Loca::Get("BeautifyPopups", "beautify_given_back");
    text = Loca::Filled(text, "$name$", Loca::Get(LocaTable::Beautify, "Preview_" + object.Name()));
    text = Loca::Filled(text, "$amount$", Loca::Number(price->ItemAmount));
    StartRoutine(Tell(OkMessage(Loca::Get("BeautifyPopups", "beautify_given_back_title"), text,
                                Icons::GetSpriteForItem(price->ItemIdentifier, price->ItemIcon))));
    return true;
}

/// In its turn: somebody may have allowed the payment while the player was away, or in the middle of a run.
Routine PremiumObjects::Tell(StandardPopupData message) {
    const Turn turn(ByItself::Notice);
    co_await turn.Come();
    GetService<PopupService>().OpenPopup<PopupStandard>(std::move(message), PopupLayer::Notice);
}

void PremiumObjects::OpenPreview(BeautifyObject& object) {
    if (!IsForSale(object)) return;
    auto& popups = GetService<PopupService>();
    if (auto& own = object.BeautifyObjectData()->BeautifyObjectPreviewData->PreviewPopupPrefab)
        popups.OpenPopup<BeautifyObjectPreviewPopupData>(own, {object});
    else
        popups.OpenPopup<PopupBeautifyObjectPreview>({object});
}

}  // namespace game
