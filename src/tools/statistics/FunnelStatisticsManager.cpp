#include "tools/statistics/FunnelStatisticsManager.h"

#include <boost/algorithm/string/case_conv.hpp>

#include "engine/app/App.h"
#include "engine/app/Files.h"
#include "engine/base/Contains.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(FunnelStatisticsManager);

Ref<FunnelStatisticsManager> FunnelStatisticsManager::Instance;

namespace {

std::string ColumnOf(const std::string& identifier, std::int32_t level) {
    return boost::to_lower_copy(identifier) + "_" + std::to_string(level);
}

}  // namespace

void FunnelStatisticsManager::Created() {
    if (Instance) return Object().Destroy();
    Instance = this;
    _funnelStats = _reader.LoadAppsflyerData(ReadData());
    Count({"DE", "US"});
    _tier1Toggle->OnValueChanged.Add(this, &FunnelStatisticsManager::OnTier1Click);
    _rowToggle->OnValueChanged.Add(this, &FunnelStatisticsManager::OnROWClick);
    _allToggle->OnValueChanged.Add(this, &FunnelStatisticsManager::OnALLClick);
}

std::string FunnelStatisticsManager::ReadData() const {
    if (auto text = ReadFile(App::Settings().DataFolder / "content" / _data)) return *text;
    throw std::runtime_error("there is no file \"" + _data + "\" below content/");
}

void FunnelStatisticsManager::Count(const std::vector<std::string>& countries) {
    _uniqueUserData = _funnelStats.FilterByCountryInstalls(countries);
}

void FunnelStatisticsManager::ApplyGeoFilter(const std::vector<std::string>& countries) {
    Count(countries);
    OnDataUpdate.Raise();
}

void FunnelStatisticsManager::OnROWClick() {
    std::vector<std::string> others = _funnelStats.AllGeos();
    std::erase_if(others, [this](auto& country) { return Contains(_tierGeos, country); });
    ApplyGeoFilter(others);
}

bool FunnelStatisticsManager::IsCounted(const std::string& identifier, std::int32_t level) const {
    return Contains(_funnelStats.Columns, ColumnOf(identifier, level));
}

std::optional<std::int32_t> FunnelStatisticsManager::GetUniqueUserData(const std::string& identifier,
                                                                       std::int32_t level) const {
    auto* users = _uniqueUserData.Find(ColumnOf(identifier, level));
    return users ? std::optional(*users) : std::nullopt;
}

std::optional<float> FunnelStatisticsManager::GetRelativeUsersData(const std::string& identifier,
                                                                   std::int32_t level) const {
    auto users = GetUniqueUserData(identifier, level);
    if (!users) return {};
    return static_cast<float>(*users) / static_cast<float>(_uniqueUserData.At("installs"));
}

}  // namespace game
