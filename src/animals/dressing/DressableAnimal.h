#pragma once

#include <string>

#include "animals/dressing/AnimalModel.h"
#include "core/statistics/StatisticCondition.h"
#include "engine/content/Asset.h"
#include "engine/scene/Template.h"
#include "story/scenes/CutsceneData.h"

namespace game {

class Customization;

/// What players know of an animal that they could dress.
enum class CustomisationObjectUnlockStatus : std::int32_t { Unknown, Locked, Unlocked };
BOOST_DESCRIBE_ENUM(CustomisationObjectUnlockStatus, Unknown, Locked, Unlocked)

/// An animal that can be dressed, as authors describe it. Its key is the animal's identifier.
struct DressableAnimal : Asset {
    Template<AnimalModel> Model;
    float Size = 520;           // of its picture on the stage, in canvas units
    OrNone<Sprite> ActiveIcon;  // its face for who chooses whom to dress; none: the model's picture
    OrNone<Sprite> LockedIcon;  // the same while it is locked; none: its face, but pale
    /// Its own stage, and how it moves there; none: that of all.
    OrNone<Template<Customization>> CloseUp;
    StatisticCondition KnownWith;
    OrNone<Shared<const CutsceneData>> EndCutscene;
    std::string UnlockStatistic;  // it can be dressed from the moment that this is there, whatever its count
    BOOST_DESCRIBE_CLASS(DressableAnimal, (Asset),
                         (Model, Size, ActiveIcon, LockedIcon, CloseUp, KnownWith, UnlockStatistic,
                          EndCutscene),
                         (), ())
    static constexpr std::string_view Needed[] = {"KnownWith", "UnlockStatistic"};

    CustomisationObjectUnlockStatus Status() const;
    const Sprite& Face() const { return ActiveIcon ? ActiveIcon : Model->Sprite(); }
    bool CanWear(const CustomizationData& accessory) const;
};

}  // namespace game
