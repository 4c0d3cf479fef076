#include "events/looks/PopupSkinEventElement.h"

#include <algorithm>

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Area.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "shop/main/CostButton.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(PopupSkinEventElement);

void PopupSkinEventElement::Setup(const EventSkinTemplate& season, const SkinElementTemplate& element) {
    ShowLook(season, *element.BeautifyObject, *_icon);
    _title->SetText(Loca::Get("SkinEvent", season.ElementIdentifier(element)));
    _button->SetPrice({.ItemIdentifier = season.PartItem.ItemIdentifier,
                       .ItemAmount = element.Price,
                       .ItemIcon = season.PartItem.ItemIcon});
    _button->Need<Button>().OnClicked.Add(this, [this] { OnClick.Raise(); });
}

void PopupSkinEventElement::Celebrate() {
    _button->SetActive(false);
    Tween(*_icon).PunchScale({0.15f, 0.25f, 0}, 0.8, 5);
    GetService<SoundService>().PlaySound("Effects", "Purchase_Item");
}

void PopupSkinEventElement::ShowLook(const EventSkinTemplate& season, const BeautifyObjectData& landmark,
                                     SceneObject& place) {
    auto& look = Instantiate(season.SkinOf(landmark).Icon, place);
    const Vector2 room = place.Need<Area>().Size(), size = look.Need<Area>().Size();
    look.SetLocalScale(std::min(room.x / size.x, room.y / size.y));
}

}  // namespace game
