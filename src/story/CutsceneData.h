#pragma once

#include <boost/describe/class.hpp>
#include <cstdint>

namespace game {

/// What authors say of a cutscene.
struct CutsceneData {
    bool NewDay = false;  // a new day of the story begins with it
    std::int32_t NewDayNumber = 0;
    BOOST_DESCRIBE_CLASS(CutsceneData, (), (NewDay, NewDayNumber), (), ())
};

}  // namespace game
