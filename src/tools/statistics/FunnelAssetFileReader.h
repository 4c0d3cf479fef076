#pragma once

#include <boost/describe/class.hpp>
#include <string_view>

#include "tools/statistics/FunnelStats.h"

namespace game {

/// Reads what the attribution service exports: text in lines, with headers in the first one. A stage's column
/// bears the event that the game sends with it: "f_qs_Fountain_2 (Unique users)". Fields have no quotes, and
/// never hold what separates them. A line that can't be read is left out, and the log says why.
class FunnelAssetFileReader {
 public:
    FunnelStats LoadAppsflyerData(std::string_view text) const;

 private:
    std::string _lineSeperater = "\n", _fieldSeperator = ",";
    BOOST_DESCRIBE_CLASS(FunnelAssetFileReader, (), (), (), (_lineSeperater, _fieldSeperator))
};

}  // namespace game
