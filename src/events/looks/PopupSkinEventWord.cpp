#include "events/looks/PopupSkinEventWord.h"

#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Text.h"
#include "events/looks/EventSkinTemplate.h"

namespace game {

REGISTER(PopupSkinEventStart);
REGISTER(PopupSkinEventEnd);

void PopupSkinEventWord::Fill() {
    const EventSkinTemplate& season = *Data().Season;
    _titleText->SetText(Loca::Get("SkinEvent", "SkinEventStart_Title_" + season.Name()));
    _speechText->SetText(Loca::Get("SkinEvent", "SkinEvent" + _word + "_Speech_" + season.Name()));
    _descriptionText->SetText(Loca::Get("SkinEvent", "SkinEvent" + _word + "_Description_" + season.Name()));
    Instantiate(season.Scenery, *_scenery);
    Instantiate(season.StoryCharacter, *_character);
    _startButton->OnClicked.Add(this, &PopupSkinEventWord::Close);
}

}  // namespace game
