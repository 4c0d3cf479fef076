#include "story/dialogues/StoryDialogue.h"

#include <stdexcept>

#include "core/localization/Loca.h"
#include "core/localization/StringTable.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(StoryDialogue);

bool StoryDialogue::ConditionFulfilled() const {
    return TriggerType == StoryTriggerType::Statistic &&
           GetService<StatisticService>().HasReached(StatisticName, StatisticAmount);
}

bool StoryDialogue::StopTriggerConditionFulfilled() const {
    return GetService<StatisticService>().HasReached(StopTriggerStatisticName, StopTriggerStatisticAmount);
}

std::string StoryDialogue::LineText(std::size_t line) const { return Loca::Get(TableName, LineKey(line)); }

void StoryDialogue::CheckContent() const {
    if (TriggerType == StoryTriggerType::Statistic && StatisticName.empty())
        throw std::runtime_error("needs a StatisticName to begin with");
    for (std::size_t i = 0; i < DialogueParts.size(); ++i) CheckLine(i);
}

void StoryDialogue::CheckLine(std::size_t line) const {
    auto& part = DialogueParts[line];
    const std::string place = "line " + std::to_string(line) + ": ";
    if (DialogueType == StoryDialogueType::Default) {
        auto& left = part.LeftCharacterInformation;
        auto& right = part.RightCharacterInformation;
        const bool isTalking = part.LeftCharacterIsTalking || (right && part.RightCharacterIsTalking);
        if (!left && (right || isTalking)) throw std::runtime_error(place + "nobody stands on the left");
        if (left && !isTalking) throw std::runtime_error(place + "nobody talks");
    } else if (part.Type == StoryDialoguePartType::Image) {
        if (!part.BigImage) throw std::runtime_error(place + "needs a BigImage");
        return;
    } else if (!part.CharacterInformation) {
        throw std::runtime_error(place + "needs CharacterInformation");
    }
    CheckText(TableName, LineKey(line));
}

}  // namespace game
