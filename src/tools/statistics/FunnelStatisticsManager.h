#pragma once

#include <optional>

#include "engine/scene/Component.h"
#include "engine/ui/Toggle.h"
#include "tools/statistics/FunnelAssetFileReader.h"

namespace game {

/// Knows how many players of the chosen countries came to each stage of the park. It begins with Germany and
/// the United States. The last toggle that was touched decides, whichever way it went.
class FunnelStatisticsManager : public Component {
 public:
    static Ref<FunnelStatisticsManager> Instance;

    /// Other countries count now.
    Signal<> OnDataUpdate;

    void ApplyGeoFilter(const std::vector<std::string>& countries);

    /// The export has numbers of that stage, be it of other countries.
    bool IsCounted(const std::string& identifier, std::int32_t level) const;
    /// How many came to that stage, and their share of all who installed the game; none without numbers.
    std::optional<std::int32_t> GetUniqueUserData(const std::string& identifier, std::int32_t level) const;
    std::optional<float> GetRelativeUsersData(const std::string& identifier, std::int32_t level) const;

    void Created() override;
    void CheckContent() const { ReadData(); }

 private:
    std::string ReadData() const;
    void Count(const std::vector<std::string>& countries);
    void OnTier1Click() { ApplyGeoFilter(_tierGeos); }
    void OnROWClick();
    void OnALLClick() { ApplyGeoFilter(_funnelStats.AllGeos()); }

    std::string _data;  // the export, a file below content/
    FunnelAssetFileReader _reader;
    Ref<Toggle> _tier1Toggle, _rowToggle, _allToggle;
    std::vector<std::string> _tierGeos{"DE", "US", "CA", "AU", "UK"};
    BOOST_DESCRIBE_CLASS(FunnelStatisticsManager, (Component), (), (),
                         (_data, _reader, _tier1Toggle, _rowToggle, _allToggle, _tierGeos))

    FunnelStats _funnelStats;
    Map<std::string, std::int32_t> _uniqueUserData;  // by columns
};

}  // namespace game
