#include "quests/views/PopupSpecialQuest.h"

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Text.h"
#include "quests/special/SpecialQuestService.h"

namespace game {

REGISTER(PopupSpecialQuest);

void PopupSpecialQuest::Fill() {
    const StoryCharacter& character = *Data().Quest->QuestCharacter;
    Instantiate(character.CharacterPrefab, *_parentCharacter);

    _descriptionText->SetText(Loca::Filled(Loca::Get(LocaTable::Popup, "popup_special_quest_description"),
                                           "%%NAME%%", character.ShownName()));
    _solveButton->OnClicked.Add(this, &PopupSpecialQuest::Start);
}

/// Another popup may have started it already; the next one wants to be introduced first.
void PopupSpecialQuest::Start() {
    auto& service = GetService<SpecialQuestService>();
    auto& waiting = service.UnlockedSpecialQuests();
    if (!waiting.empty() && waiting[0] == Data().Quest) service.StartSpecialQuest();
    Close();
}

}  // namespace game
