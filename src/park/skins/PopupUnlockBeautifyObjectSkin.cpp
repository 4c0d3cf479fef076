#include "park/skins/PopupUnlockBeautifyObjectSkin.h"

#include "core/GameManager.h"
#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Area.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "park/camera/BeautifyCamera.h"
#include "park/map/BiomeService.h"
#include "park/objects/BeautifyObject.h"
#include "park/skins/BeautifyObjectSkin.h"
#include "park/skins/BeautifySkinElement.h"
#include "ui/effects/EffectService.h"
#include "ui/shop/PriceDisplay.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(PopupUnlockBeautifyObjectSkin);

void PopupUnlockBeautifyObjectSkin::Fill() {
    auto& skins = *Data().BeautifyObjectSkin;
    _titleText->SetText(
        Loca::Get(LocaTable::Beautify, skins.Need<BeautifyObject>().BeautifyObjectData()->Name()));
    AddElements();
    Refresh();
    skins.OnSkinChanged.Add(this, &PopupUnlockBeautifyObjectSkin::Refresh);
    _unlockButton->OnClicked.Add(this, &PopupUnlockBeautifyObjectSkin::Unlock);
    _closeButtonOverlay->OnClicked.Add(this, &PopupUnlockBeautifyObjectSkin::Close);
    OnClose.Add(this, &PopupUnlockBeautifyObjectSkin::Leave);
    GetService<BiomeService>().OnBiomeStartedLoading.Add(this, &PopupUnlockBeautifyObjectSkin::CloseAtOnce);
}

void PopupUnlockBeautifyObjectSkin::AddElements() {
    auto& skins = *Data().BeautifyObjectSkin;
    const Area* chosen = nullptr;
    for (std::int32_t skin = 0; std::size_t(skin) < skins.Skins().size(); ++skin) {
        if (!skins.IsListed(skin)) continue;
        auto& element = Instantiate(_skinElementPrefab, *_skinElementParent);
        element.Setup(skins, skin);
        if (skins.ActualSkin() == skin) chosen = &element.Need<Area>();
    }
    Layout::ArrangeAll(*_skinElementParent);
    if (chosen) _scrollRect->Reveal(*chosen);
}

void PopupUnlockBeautifyObjectSkin::Refresh() {
    auto& skins = *Data().BeautifyObjectSkin;
    for (auto* element : _skinElementParent->AllInChildren<BeautifySkinElement>()) element->Refresh();
    const std::int32_t shown = skins.ActualSkin();
    const BeautifyObjectSkinData& data = skins.Skins()[shown];
    const bool isForSale = !skins.IsUnlocked(shown) && data.HasPrice();
    _unlockButton->SetActive(isForSale);
    _hint->SetActive(skins.IsUnlocked(shown));
    if (isForSale) {
        _unlockButtonPrice->SetPrice(data.Cost);
        Tween(*_unlockButton).PunchScale({0.2f, 0.2f}, 0.25, 4);
    }
    // The popup covers the lower part, so the camera looks at what lies below the object.
    constexpr Vector3 Below{3.5f, 0, 3.5f};
    if (auto& camera = BeautifyCamera::Instance) camera->Frame(skins.CameraTarget(), Below, data.Zoom);
}

void PopupUnlockBeautifyObjectSkin::Unlock() {
    auto& skins = *Data().BeautifyObjectSkin;
    if (!skins.UnlockSkin(skins.ActualSkin())) return GameManager::Instance->OpenShopPopup("DiamondBundles");
    GetService<SoundService>().PlaySound("Effects", "Purchase_Item");
    GetService<EffectService>().StartWorldEffect("Build_Done",
                                                 {.StartPosition = skins.Position(), .Duration = 2});
}

void PopupUnlockBeautifyObjectSkin::Leave() {
    if (auto& skins = Data().BeautifyObjectSkin) {
        skins->OnSkinChanged.Remove(this, &PopupUnlockBeautifyObjectSkin::Refresh);
        skins->ResetSkin();
    }
    if (auto& camera = BeautifyCamera::Instance) camera->EndFrame();
}

}  // namespace game
