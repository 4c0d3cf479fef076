#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "core/statistics/StatisticCondition.h"
#include "engine/base/Vector.h"
#include "engine/content/Asset.h"
#include "engine/paint/Picture.h"

namespace game {

/// Where on an animal something is worn. Saves and content use the names.
enum class CustomizationSlot : std::int32_t { Head, Neck, Back, Ears, Trunk, Tusks };
BOOST_DESCRIBE_ENUM(CustomizationSlot, Head, Neck, Back, Ears, Trunk, Tusks)

/// Something that animals can wear, as authors describe it. Its key is its identifier.
///
/// Lengths are in heads: a model says how large that is, so one size suits all.
struct CustomizationData : Asset {
    game::CustomizationSlot CustomizationSlot = game::CustomizationSlot::Head;
    std::vector<std::string> CustomizableObjectIdentifiers;  // who can wear it; none: all who have the slot
    Sprite Icon;
    OrNone<Sprite> CustomizationObject;  // what is seen on the animal; none: the icon
    bool IsNothing = false;              // the choice to wear nothing there
    float Size = 1;                      // of its longer side
    Vector2 Pivot{0.5f, 0.5f};           // the point of its picture that lies on the model's place for it,
    Vector2 Offset;                      // or so far from there
    /// How far on the near side it hangs. What goes round the body has none, and stays in front.
    float Depth = 0;
    float Degrees = 0;

    bool IsUnlockedAtStart = false;
    StatisticCondition UnlockedBy;
    BOOST_DESCRIBE_CLASS(CustomizationData, (Asset),
                         (CustomizationSlot, CustomizableObjectIdentifiers, Icon, CustomizationObject,
                          IsNothing, Size, Pivot, Offset, Depth, Degrees, IsUnlockedAtStart, UnlockedBy),
                         (), ())

    bool IsUnlocked() const { return IsUnlockedAtStart || UnlockedBy.IsMet(); }
    const Sprite& WornPicture() const { return CustomizationObject ? CustomizationObject : Icon; }
    void CheckContent() const;
};

}  // namespace game
