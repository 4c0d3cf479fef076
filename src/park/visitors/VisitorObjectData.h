#pragma once

#include <boost/describe/class.hpp>
#include <string>

#include "engine/scene/Template.h"
#include "park/data/BeautifyCondition.h"
#include "park/visitors/VisitorObject.h"

namespace game {

/// Something that visitors can get at a park object, and from when on; without a condition, always.
struct VisitorObjectData {
    Template<VisitorObject> Prefab;
    BeautifyCondition Condition;
    BOOST_DESCRIBE_CLASS(VisitorObjectData, (), (Prefab, Condition), (), ())

    const std::string& VisitorObjectIdentifier() const { return Prefab.Name(); }
    /// What belongs to one look of an object is there only while the object has that look.
    bool ConditionFulfilled() const;
};

}  // namespace game
