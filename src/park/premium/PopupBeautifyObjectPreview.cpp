#include "park/premium/PopupBeautifyObjectPreview.h"

#include <algorithm>

#include "core/analytics/TrackEvent.h"
#include "core/GameManager.h"
#include "core/items/AmountText.h"
#include "core/items/CreditItem.h"
#include "core/items/Icons.h"
#include "core/items/InventoryService.h"
#include "core/localization/Loca.h"
#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/draw/Stage.h"
#include "engine/motion/Animation.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "park/camera/BeautifyCamera.h"
#include "park/map/BiomeService.h"
#include "park/objects/BeautifyObject.h"
#include "park/premium/BeautifyObjectPreview.h"
#include "park/premium/IPackageStore.h"
#include "park/premium/PackageContentEntry.h"
#include "park/premium/PremiumObjects.h"
#include "park/service/BeautifyService.h"
#include "ui/adverts/BaseAdMediationReward.h"
#include "ui/adverts/VideoButton.h"
#include "ui/effects/EffectService.h"
#include "ui/flights/RewardFlights.h"
#include "ui/popup/PopupService.h"
#include "ui/shop/PriceDisplay.h"
#include "ui/shop/TarrowinMergeShopService.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(PopupBeautifyObjectPreview);

namespace {

void PopIn(SceneObject& object) { Tween(object).Scale(1.2f, 0.15).Scale(1, 0.1); }

bool HasAll(const Price& price) { return GetService<TarrowinMergeShopService>().CanPay(price); }

/// None where the object isn't here, or has been bought.
BeautifyObjectPreview* FindForSale(const std::string& identifier) {
    auto* object = GetService<BeautifyService>().FindObject(identifier);
    if (!object || !PremiumObjects::IsForSale(*object)) return nullptr;
    return object->Object().GetInChildren<BeautifyObjectPreview>();
}

}  // namespace

const BeautifyObjectPreviewData& PopupBeautifyObjectPreview::Package() const {
    return *_sold->BeautifyObjectPreviewData;
}

void PopupBeautifyObjectPreview::Fill() {
    _sold = Data().BeautifyObject->BeautifyObjectData();
    _titleText->SetText(Loca::Get(LocaTable::Beautify, "Preview_" + _sold->Name()));
    for (auto& item : Package().BeautifyObjectPreviewRewardData)
        Instantiate(_productEntryPrefab, *_productEntryParent)
            .Setup(Icons::GetSpriteForItem(item),
                   _sold->IsPart(item.ItemIdentifier)
                       ? Loca::Get(LocaTable::Beautify, "Preview_" + item.ItemIdentifier)
                       : AmountText(item.ItemIdentifier, item.ItemAmount));
    for (auto& price : Package().BeautifyObjectPreviewPriceData) Offer(price);
    ShowWaiting();
    GetService<ProcessService>().OnTick.Add(this, &PopupBeautifyObjectPreview::ShowWaiting);
    _buttonParent->SetLocalScale(0);
    _closeParent->SetLocalScale(0);
    // What it shows is left behind on a journey.
    GetService<BiomeService>().OnBiomeStartedLoading.Add(this, &PopupBeautifyObjectPreview::CloseAtOnce);
    GetService<PremiumObjects>().OnPackageGiven.Add(this, &PopupBeautifyObjectPreview::PackageGiven);
    auto& park = GetService<BeautifyService>();
    park.StartPreview();
    OnClose.Add(&park, &BeautifyService::EndPreview);
    TrackEvent("preview_" + _sold->Name());
}

// The ways to pay

void PopupBeautifyObjectPreview::Offer(const BeautifyObjectPreviewPriceData& price) {
    switch (price.PriceType) {
        case BeautifyObjectPreviewPriceType::IAP:
            return OfferPurchase(price);
        case BeautifyObjectPreviewPriceType::Video:
            return OfferVideo(price);
        case BeautifyObjectPreviewPriceType::InventoryItem:
            _buyButtonInventory->SetActive(true);
            _priceInventory->SetPrice(price);
            _buyButtonInventory->OnClicked.Add(this, [this, price] { Buy(price); });
    }
}

void PopupBeautifyObjectPreview::OfferPurchase(const BeautifyObjectPreviewPriceData& price) {
    _buyButtonIAP->SetActive(true);
    ShowMoneyPrice(price);
    GetService<ProcessService>().OnTick.Add(this, [this, price] { ShowMoneyPrice(price); });
    _buyButtonIAP->OnClicked.Add(this, [this, product = price.ProductId] {
        SetInput(false);
        GetService<IPackageStore>().Buy(product);
    });
    GetService<IPackageStore>().OnPurchaseEnded.Add(this, [this] {
        ShowWaiting();
        if (!IsClosing()) SetInput(true);
    });
}

/// The store may begin while the popup is open.
void PopupBeautifyObjectPreview::ShowMoneyPrice(const BeautifyObjectPreviewPriceData& price) {
    const std::string text = GetService<IPackageStore>().PriceOf(price.ProductId);
    _buyButtonIAP->SetInteractable(!text.empty());
    _buyButtonTextIAP->SetText(text.empty() ? Loca::Get(LocaTable::Shop, "payment_unavailable") : text);
}

/// Nobody shall pay twice.
void PopupBeautifyObjectPreview::ShowWaiting() {
    const bool isWaiting = std::ranges::any_of(Package().BeautifyObjectPreviewPriceData, [](auto& price) {
        return price.PriceType == BeautifyObjectPreviewPriceType::IAP &&
               GetService<IPackageStore>().IsWaiting(price.ProductId);
    });
    _buttons->SetActive(!isWaiting);
    _waiting->SetActive(isWaiting);
}

void PopupBeautifyObjectPreview::OfferVideo(const BeautifyObjectPreviewPriceData& price) {
    _buyButtonVideo->SetActive(true);
    _buyButtonVideo->OnAdRewarded.Add(this, [this, price] { VideoWatched(price); });
    ShowVideoPrice(price);
    // Who has watched enough by now, since fewer are asked for than before, need not watch another.
    if (HasAll(price)) {
        _buyButtonVideo->Need<Button>().OnClicked.Add(this, [this, price] { Buy(price); });
    } else {
        _buyButtonVideo->SetData(price.VideoPlacementName,
                                 MakeShared<BaseAdMediationReward>(price.ItemIdentifier, 1));
    }
}

void PopupBeautifyObjectPreview::ShowVideoPrice(const BeautifyObjectPreviewPriceData& price) {
    const auto watched = GetService<InventoryService>().GetInventoryItemStackableAmount(price.ItemIdentifier);
    _buyButtonTextVideo->SetText(Loca::OutOf(watched, price.ItemAmount));
}

void PopupBeautifyObjectPreview::VideoWatched(const BeautifyObjectPreviewPriceData& price) {
    CreditItem(price.ItemIdentifier, 1);
    ShowVideoPrice(price);
    if (HasAll(price)) Buy(price);
}

void PopupBeautifyObjectPreview::Buy(const BeautifyObjectPreviewPriceData& price) {
    if (IsClosing()) return;
    if (!GetService<TarrowinMergeShopService>().Pay(price))
        return GameManager::Instance->OpenShopPopup("DiamondBundles");
    GetService<PremiumObjects>().GivePackage(*_sold, price.PriceType);
}

void PopupBeautifyObjectPreview::PackageGiven(const BeautifyObjectData& object) {
    if (&object == _sold.Get() && !IsClosing()) StartRoutine(Leave());
}

/// Behind the notices of a payment nobody would see what arrives, nor how the object builds itself.
Routine PopupBeautifyObjectPreview::Leave() {
    SetInput(false);
    co_await Until{[this] { return GetService<PopupService>().IsUppermost(*this); }};
    if (IsClosing()) co_return;
    for (auto& item : Package().BeautifyObjectPreviewRewardData)
        if (!_sold->IsPart(item.ItemIdentifier))  // which is seen where it is built
            GetService<RewardFlights>().CollectBeautifyReward(item, _productEntryParent->Position(), false);
    GetService<SoundService>().PlaySound("Effects", "Purchase_Item");
    Close();
}

// The show

Routine PopupBeautifyObjectPreview::Opening() {
    // The sheet covers the lower part, so the camera looks at what lies below it.
    constexpr Vector3 Below{4.6f, 0, 4.6f};
    if (auto& camera = BeautifyCamera::Instance) {
        co_await camera->Flight();
        camera->MoveTo(Data().BeautifyObject->Position() + Below, false, 0.5, 2, true);
    }
    co_await Seconds(0.5);
    LetNightFall();
    Wake(_sold->Name());
    _contents = StartRoutine(ShowContents());
    for (auto& connected : Package().BeautifyObjectPreviewConnected) {
        if (!FindForSale(connected.BeautifyObjectIdentifier)) continue;
        co_await Seconds(connected.WaitingTime);
        Wake(connected.BeautifyObjectIdentifier);
    }
    GetService<StatisticService>().IncreaseStatistic("Preview_Seen_" + _sold->Name(), 1);
}

void PopupBeautifyObjectPreview::LetNightFall() {
    constexpr double WholeNight = 3600;
    auto& night = GetService<EffectService>().StartWorldEffect(
        "Preview_Night", {.StartPosition = Data().BeautifyObject->Position(), .Duration = WholeNight});
    OnClose.Add(&night, [night = Ref(night)] {
        Tween(night).Alpha(0, 0.4).OnComplete({night.Get(), &BaseEffect::End});
    });
}

void PopupBeautifyObjectPreview::Wake(const std::string& identifier) {
    auto* preview = FindForSale(identifier);
    if (!preview) return;
    preview->ShowPreview();
    OnClose.Add(preview, &BeautifyObjectPreview::ResetPreview);
}

Routine PopupBeautifyObjectPreview::ShowContents() {
    co_await Seconds(1);
    _panel->SetActive(true);
    PopupAnimation().Play(Manner().OpenClip);
    const std::size_t cards = _productEntryParent->ChildCount();
    for (std::size_t i = 0; i < cards; ++i) {
        PopIn(_productEntryParent->Child(i));
        co_await Seconds(4.0 / static_cast<double>(cards));
    }
    PopIn(*_buttonParent);
    co_await Seconds(1);
    PopIn(*_closeParent);
}

/// All of it goes at once: the night, and what it has woken.
Routine PopupBeautifyObjectPreview::Closing() {
    _contents.Stop();
    App::Stage().Melt(0.2);
    return {};
}

}  // namespace game
