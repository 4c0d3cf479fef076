#pragma once

#include <string>
#include <vector>

#include "engine/base/Shared.h"
#include "engine/content/Asset.h"
#include "engine/paint/Picture.h"
#include "story/StoryCharacter.h"
#include "story/StoryCharacterAnimation.h"

namespace game {

/// Two portraits above a box of text, or a column of bubbles.
enum class StoryDialogueType : std::int32_t { Default, Single };
BOOST_DESCRIBE_ENUM(StoryDialogueType, Default, Single)

/// Begins when somebody asks for it, or by itself with a count.
enum class StoryTriggerType : std::int32_t { External, Statistic };
BOOST_DESCRIBE_ENUM(StoryTriggerType, External, Statistic)

enum class StoryDialoguePartType : std::int32_t { Speak, Think, Image };
BOOST_DESCRIBE_ENUM(StoryDialoguePartType, Speak, Think, Image)

enum class StoryDialoguePartPosition : std::int32_t { Left, Right };
BOOST_DESCRIBE_ENUM(StoryDialoguePartPosition, Left, Right)

/// A line of a dialogue, and who is seen with it.
struct StoryDialoguePart {
    // Above the box. Nobody stands on the right alone; without anybody it is a narrator's line.
    OrNone<Shared<const StoryCharacter>> LeftCharacterInformation, RightCharacterInformation;
    bool LeftCharacterIsTalking = false, RightCharacterIsTalking = false;
    // Beside a bubble
    OrNone<Shared<const StoryCharacter>> CharacterInformation;
    StoryDialoguePartType Type = StoryDialoguePartType::Speak;
    StoryDialoguePartPosition Position = StoryDialoguePartPosition::Left;
    OrNone<Sprite> BigImage;  // in place of a text

    StoryCharacterAnimation CharacterAnimation = StoryCharacterAnimation::Normal;  // of whoever talks
    BOOST_DESCRIBE_CLASS(StoryDialoguePart, (),
                         (LeftCharacterInformation, RightCharacterInformation, LeftCharacterIsTalking,
                          RightCharacterIsTalking, CharacterInformation, Type, Position, BigImage,
                          CharacterAnimation),
                         (), ())
};

/// A few lines between people of the park, as authors write them. Its key is its identifier, with which its
/// texts' keys begin: "TheSign_0" is the first line. `StoryService` says when it is shown.
struct StoryDialogue : Asset {
    std::string TableName = "Dialogues";
    StoryDialogueType DialogueType = StoryDialogueType::Default;
    std::vector<StoryDialoguePart> DialogueParts;
    StoryTriggerType TriggerType = StoryTriggerType::Statistic;
    std::string StatisticName;
    std::int32_t StatisticAmount = 0;
    // From then on nobody needs it any more.
    std::string StopTriggerStatisticName;
    std::int32_t StopTriggerStatisticAmount = 0;
    BOOST_DESCRIBE_CLASS(StoryDialogue, (Asset),
                         (TableName, DialogueType, DialogueParts, TriggerType, StatisticName, StatisticAmount,
                          StopTriggerStatisticName, StopTriggerStatisticAmount),
                         (), ())
    static constexpr std::string_view Needed[] = {"DialogueParts"};

    bool ConditionFulfilled() const;
    bool StopTriggerConditionFulfilled() const;
    /// In the player's language.
    std::string LineText(std::size_t line) const;

    void CheckContent() const;

 private:
    std::string LineKey(std::size_t line) const { return Name() + "_" + std::to_string(line); }
    void CheckLine(std::size_t line) const;
};

}  // namespace game
