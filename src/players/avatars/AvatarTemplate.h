#pragma once

#include "core/Engine.h"
#include "core/statistics/StatisticCondition.h"
#include "engine/base/Color.h"
#include "engine/paint/Picture.h"

namespace game {

/// A face that players can show to others. Profiles name it by its identifier for good; 0 is everybody's
/// first.
struct AvatarTemplate {
    std::int32_t Identifier = 0;
    Sprite AvatarSprite;
    OrNone<Sprite> LockedSprite;  // in its place while it is locked; none: the face itself
    Color GroundColor{1, 1, 1};
    StatisticCondition UnlockCondition;  // without a name it is free
    BOOST_DESCRIBE_CLASS(AvatarTemplate, (),
                         (Identifier, AvatarSprite, LockedSprite, GroundColor, UnlockCondition), (), ())
};

/// What lies around a face. It has identifiers of its own.
struct FrameTemplate {
    std::int32_t Identifier = 0;
    Sprite FrameSprite;
    StatisticCondition UnlockCondition;
    BOOST_DESCRIBE_CLASS(FrameTemplate, (), (Identifier, FrameSprite, UnlockCondition), (), ())
};

}  // namespace game
