#include "park/skins/BeautifySkinElement.h"

#include <algorithm>

#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/scene/Area.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Text.h"
#include "park/skins/BeautifyObjectSkin.h"

namespace game {

REGISTER(BeautifySkinElement);

void BeautifySkinElement::Created() {
    Need<Button>().OnClicked.Add(this, [this] {
        if (_skins) _skins->ChangeSkin(_skin);
    });
}

void BeautifySkinElement::Setup(BeautifyObjectSkin& skins, std::int32_t skin) {
    _skins = skins;
    _skin = skin;
    ShowIcon();
    Refresh();
}

/// As large as its place allows.
void BeautifySkinElement::ShowIcon() {
    auto& icon = Instantiate(_skins->Skins()[_skin].Icon, *_skinIcon);
    const Vector2 room = _skinIcon->Need<Area>().Size(), size = icon.Need<Area>().Size();
    icon.SetLocalScale(std::min(room.x / size.x, room.y / size.y));
}

void BeautifySkinElement::Refresh() {
    const BeautifyObjectSkinData& data = _skins->Skins()[_skin];
    const bool isSelected = _skins->ActualSkin() == _skin, isUnlocked = _skins->IsUnlocked(_skin);
    const bool isCounted = !isUnlocked && data.IsCounted();
    // One that has to be reached says so also while it is tried on: no price below it does.
    const bool isShowing = isSelected && !isCounted;
    Need<Button>().SetInteractable(!isSelected);
    _chosen->SetActive(isSelected);
    _selectedText->SetActive(isShowing);
    _selectedIcon->SetActive(isShowing);
    _lockedIcon->SetActive(!isUnlocked && !isShowing);
    _skinIcon->Need<Group>().SetAlpha(isUnlocked ? 1 : 0.5f);
    _showButton->SetActive(!isSelected && !isCounted);
    _neededText->SetActive(isCounted);
    if (isCounted) _neededText->SetText(NeededFor(data));
}

/// What has to be reached for one that has no price.
std::string BeautifySkinElement::NeededFor(const BeautifyObjectSkinData& data) {
    if (data.IsSkinEventSkin) return Loca::Get("SkinEvent", "EventName_" + data.SkinName);
    const std::string text =
        Loca::Get("BeautifyPopups", "beautify_unlock_skin_statistic_unlock_" + data.UnlockedBy.StatisticName);
    return Loca::Filled(text, "%%AMOUNT%%", Loca::Number(data.UnlockedBy.StatisticAmount));
}

}  // namespace game
