#pragma once

#include <boost/describe/class.hpp>
#include <string>
#include <vector>

#include "core/Engine.h"
#include "core/localization/StringTable.h"
#include "core/statistics/StatisticCondition.h"
#include "engine/base/Color.h"
#include "engine/motion/Animator.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Template.h"

namespace game {

/// Somebody whom the player meets in the story, as authors describe them. `CharacterEntry` shows them.
struct StoryCharacter {
    std::string CharacterName;                         // by which saves and stories know them
    bool AnimatedCharacter = false;                    // talks as the figure, not as the portrait
    Template<Animator> CharacterPrefab;                // the figure, which also asks for things
    Sprite CharacterSprite;                            // the portrait
    Color BorderColor, CharacterBorderColor;           // around the name, and around the portrait
    std::vector<StatisticCondition> UnlockConditions;  // all of them are met once they ask for things
    BOOST_DESCRIBE_CLASS(StoryCharacter, (),
                         (CharacterName, AnimatedCharacter, CharacterPrefab, CharacterSprite, BorderColor,
                          CharacterBorderColor, UnlockConditions),
                         (), ())

    /// Their name in the player's language.
    std::string ShownName() const;
    /// They have come to the park.
    bool IsThere() const;

    void CheckContent() const { CheckText("Names", CharacterName); }
};

}  // namespace game
