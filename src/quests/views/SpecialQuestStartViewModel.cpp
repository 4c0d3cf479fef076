#include "quests/views/SpecialQuestStartViewModel.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "quests/special/SpecialQuestService.h"
#include "quests/views/PopupSpecialQuest.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(SpecialQuestStartViewModel);

void SpecialQuestStartViewModel::Created() {
    Need<Button>().OnClicked.Add(this, [this] {
        GetService<PopupService>().OpenPopup<PopupSpecialQuest>({_quest}, PopupLayer::Shop);
    });
}

void SpecialQuestStartViewModel::Update(Ref<SpecialQuestStartViewModel>& entry,
                                        const Template<SpecialQuestStartViewModel>& prefab,
                                        SceneObject& parent) {
    auto& service = GetService<SpecialQuestService>();
    auto& waiting = service.UnlockedSpecialQuests();
    const bool isOffered = !service.ActiveSpecialQuest() && !waiting.empty();
    const auto quest = isOffered ? waiting[0] : nullptr;
    if (entry && entry->_quest != quest) std::exchange(entry, nullptr)->Object().Destroy();
    if (!quest || entry) return;
    entry = Instantiate(prefab, parent);
    entry->SetData(quest);
}

void SpecialQuestStartViewModel::SetData(const Shared<const SpecialQuestData>& quest) {
    _quest = quest;
    Instantiate(quest->QuestCharacter->CharacterPrefab, *_character);
}

}  // namespace game
