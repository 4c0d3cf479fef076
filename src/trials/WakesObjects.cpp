#include "trials/WakesObjects.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "park/objects/BeautifyObject.h"
#include "park/premium/PremiumObjects.h"
#include "park/service/BeautifyService.h"

namespace game {

REGISTER(WakesObjects);

void WakesObjects::Created() { Need<Button>().OnClicked.Add(this, &WakesObjects::WakeNext); }

void WakesObjects::WakeNext() {
    auto& park = GetService<BeautifyService>();
    std::vector<BeautifyObject*> forSale;
    for (auto& [identifier, object] : park.BeautifyObjects())
        if (PremiumObjects::IsForSale(*object)) forSale.push_back(object.Get());
    if (!forSale.empty()) park.OnBeautifyPreview.Raise(*forSale[_woken++ % forSale.size()]);
}

}  // namespace game
