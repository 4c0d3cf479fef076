#include "park/skins/SkinChoice.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "park/objects/BeautifyObject.h"
#include "park/objects/BeautifyObjectVisual.h"
#include "park/service/BeautifyService.h"
#include "park/skins/BeautifyObjectSkin.h"
#include "park/skins/PopupUnlockBeautifyObjectSkin.h"
#include "ui/popup/PopupService.h"
#include "ui/popup/Turn.h"
#include "ui/ScreenClaim.h"

namespace game {

REGISTER(SkinChoice);

void SkinChoice::AllRegistered() {
    auto& park = GetService<BeautifyService>();
    park.OnBeautifySkinClicked.Add(this, &SkinChoice::Open);
    park.OnBeautifyObjectVisualChanged.Add(this, [this](BeautifyObjectVisual& stage, BeautifyState state) {
        if (state == BeautifyState::Finished) StageBuilt(stage.BeautifyObject());
    });
}

void SkinChoice::Open(BeautifyObject& object) {
    if (auto* skins = object.Get<BeautifyObjectSkin>())
        GetService<PopupService>().OpenPopup<PopupUnlockBeautifyObjectSkin>({*skins});
}

/// The player sees what they have built, also when a look has come by itself before. The choice opens once,
/// and unless the first such look is still to come; then that is the surprise.
void SkinChoice::StageBuilt(BeautifyObject& object) {
    auto* skins = object.Get<BeautifyObjectSkin>();
    if (!skins || !skins->IsAvailable()) return;
    skins->ChangeSkin(0);
    if (skins->HasChoice() && !skins->WaitsForSkin())
        StartRoutine(Offer(object.BeautifyObjectData()->Name()));
}

/// Whoever travels away before its turn has come gets it when they are back.
Routine SkinChoice::Offer(std::string identifier) {
    auto& park = GetService<BeautifyService>();
    BeautifyObject* object = nullptr;
    while (!object) {
        co_await Until{[&] { return park.FindObject(identifier) != nullptr; }};
        const Turn turn(ByItself::Looks, &park, &BeautifyService::IsOnScreen);
        // Nobody is led elsewhere by a button; the stars still fly to the bar at the top.
        const ScreenClaim screen(this, {.Hides = {CanvasName::Beautify}});
        co_await Until{[&] { return turn.HasCome() || !park.FindObject(identifier); }};
        object = park.FindObject(identifier);
    }
    park.OnBeautifySkinClicked.Raise(*object);
}

}  // namespace game
