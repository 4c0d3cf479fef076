#pragma once

#include "engine/ui/Group.h"
#include "park/data/BeautifyObjectData.h"
#include "tools/statistics/PreviousConversionItem.h"

namespace game {

/// The part of a box that says how many players came to its stage, and how many of those who had the stages
/// before it went on to this one. It follows the choice of countries, and always keeps its size.
class FunnelStatisticsSubPanel : public Component {
 public:
    void Init(const std::string& identifier, const BeautifyObjectVisualData& stage);

 private:
    struct Row {
        Ref<PreviousConversionItem> Item;
        std::string Identifier;  // the stage before
        std::int32_t Level;
    };

    void UpdatePanel();

    Ref<Text> _installs, _conversion;
    Ref<Group> _rows;
    Template<PreviousConversionItem> _previousConversionItemPrefab;
    BOOST_DESCRIBE_CLASS(FunnelStatisticsSubPanel, (Component), (), (),
                         (_installs, _conversion, _rows, _previousConversionItemPrefab))

    std::string _identifier;
    std::int32_t _level = 0;
    std::vector<Row> _conversions;
};

}  // namespace game
