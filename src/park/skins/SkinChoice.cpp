#include "park/skins/SkinChoice.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "park/objects/BeautifyObject.h"
#include "park/service/BeautifyService.h"
#include "park/skins/BeautifyObjectSkin.h"
#include "park/skins/PopupUnlockBeautifyObjectSkin.h"
#include "ui/popup/PopupGate.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(SkinChoice);

void SkinChoice::AllRegistered() {
    auto& park = GetService<BeautifyService>();
    park.OnBeautifySkinClicked.Add(this, &SkinChoice::Open);
    park.OnBeautifyingStarted.Add(this, &SkinChoice::OfferAfterLastBuild);
}

void SkinChoice::Open(BeautifyObject& object) {
    if (auto* skins = object.Get<BeautifyObjectSkin>())
        GetService<PopupService>().OpenPopup<PopupUnlockBeautifyObjectSkin>({*skins});
}

/// It is asked for as a build begins, and so comes before whatever else its end brings, such as a comic that
/// leads to another place.
void SkinChoice::OfferAfterLastBuild(BeautifyObject& object) {
    if (auto* skins = object.Get<BeautifyObjectSkin>())
        GetService<PopupGate>().Open({skins, [skins = Ref(*skins)] { Offer(*skins); }});
}

/// Once, and unless a look will come by itself; then that is the surprise.
void SkinChoice::Offer(BeautifyObjectSkin& skins) {
    auto& park = GetService<BeautifyService>();
    if (park.IsOnScreen() && skins.IsAvailable() && skins.HasChoice() && !skins.WaitsForSkin() &&
        !GetService<PopupService>().CheckPopupOpen<PopupUnlockBeautifyObjectSkin>())
        park.OnBeautifySkinClicked.Raise(skins.Need<BeautifyObject>());
}

}  // namespace game
