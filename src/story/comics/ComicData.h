#pragma once

#include <boost/describe/class.hpp>
#include <cstdint>
#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/scene/Template.h"
#include "story/comics/ComicPage.h"

namespace game {

/// A comic as its authors describe it: its pages, and when it is shown. The comic "Intro" greets new players
/// in the park, whatever its start condition; the others begin once that is reached. Counts that nobody has
/// raised are 0 here.
struct ComicData {
    std::string Identifier;
    std::string StartConditionStatisticName;
    std::int32_t StartConditionStatisticAmount = 0;  // from here on it may begin,
    std::string LockConditionName;
    std::int32_t LockConditionStatisticAmount = 0;  // and from here on nobody needs it any more
    std::vector<Template<ComicPage>> Pages;
    BOOST_DESCRIBE_CLASS(ComicData, (),
                         (Identifier, StartConditionStatisticName, StartConditionStatisticAmount,
                          LockConditionName, LockConditionStatisticAmount, Pages),
                         (), ())
    static constexpr std::string_view Needed[] = {"Identifier", "Pages", "LockConditionStatisticAmount"};

    bool IsUnlocked() const;
    bool IsLocked() const;
};

}  // namespace game
