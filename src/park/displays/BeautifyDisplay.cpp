#include "park/displays/BeautifyDisplay.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "merge/objects/INeededObjects.h"
#include "park/objects/BeautifyObject.h"
#include "park/objects/BeautifyObjectVisual.h"
#include "park/popups/IStageQuests.h"
#include "park/service/BeautifyService.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(BeautifyDisplay);

namespace {

bool TakesCoins(const BeautifyObjectVisual& stage) {
    return stage.BeautifyObjectVisualData()->BeautifySubCostsContainItem("Coin");
}

/// What has been brought for it is there, so there is nothing more to ask the player.
bool OnlyWaitsForBuilding(const BeautifyObjectVisual& stage) {
    return stage.BeautifyState() == BeautifyState::Upgraded && !TakesCoins(stage);
}

/// Whoever asks for something there can have it now.
bool CanDeliver(const BeautifyObjectVisual& stage) {
    const auto quest = GetService<IStageQuests>().QuestFor(*stage.BeautifyObjectVisualData());
    return quest && quest->IsReady();
}

}  // namespace

void BeautifyDisplay::Created() {
    _button->OnClicked.Add(this, &BeautifyDisplay::Press);
    GetService<INeededObjects>().OnNeedsUpdated.Add(this, &BeautifyDisplay::ShowTick);
}

void BeautifyDisplay::Refresh() {
    const bool isPaid = OnlyWaitsForBuilding(*Data().BeautifyObjectVisual);
    _ground->SetSprite(isPaid ? _spriteUpgraded : _spriteUnlocked);
    const bool isForThings = !isPaid && !TakesCoins(*Data().BeautifyObjectVisual);
    _icon->SetSprite(isForThings ? _spriteForThings : _spriteForCoins);
    _light->SetActive(isPaid);
    ShowTick();
}

void BeautifyDisplay::ShowTick() {
    const auto& stage = Data().BeautifyObjectVisual;
    _tick->SetActive(stage && (OnlyWaitsForBuilding(*stage) || CanDeliver(*stage)));
}

void BeautifyDisplay::Press() {
    auto& park = GetService<BeautifyService>();
    if (park.Beautifying() || !Data().BeautifyObjectVisual) return;
    auto& stage = *Data().BeautifyObjectVisual;
    if (!OnlyWaitsForBuilding(stage)) return park.OpenBeautifyUpgradePopup(stage);
    if (park.Finish(stage.BeautifyObject()))
        GetService<SoundService>().PlaySound("Effects", "Beautify_Finish");
}

}  // namespace game
