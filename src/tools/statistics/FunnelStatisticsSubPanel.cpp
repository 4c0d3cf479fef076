#include "tools/statistics/FunnelStatisticsSubPanel.h"

#include <algorithm>

#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "tools/funnel/FunnelManager.h"
#include "tools/statistics/FunnelStatisticsManager.h"

namespace game {

REGISTER(FunnelStatisticsSubPanel);

namespace {

/// The panel's ground, and what it comes close to where all stop: that is seen from afar.
constexpr Color Calm{1, 0.976f, 0.925f}, Alarm{1, 0.15f, 0.15f};

}  // namespace

void FunnelStatisticsSubPanel::Init(const std::string& identifier, const BeautifyObjectVisualData& stage) {
    auto& statistics = *FunnelStatisticsManager::Instance;
    _identifier = identifier;
    _level = stage.Level;
    const bool isCounted = statistics.IsCounted(identifier, _level);
    SetActive(isCounted);
    for (const BeautifyCondition& condition : stage.BeautifyConditions) {
        const std::string& before = condition.BeautifyObjectIdentifier;
        const std::int32_t level = condition.BeautifyObjectLevel;
        if (!isCounted || !statistics.IsCounted(before, level)) continue;
        if (!FunnelManager::Instance->GetVisualData(before, level)) continue;
        auto& item = Instantiate(_previousConversionItemPrefab, _rows->Object());
        item.SetName(before + " " + std::to_string(level));
        _conversions.push_back({item, before, level});
    }
    UpdatePanel();
    statistics.OnDataUpdate.Add(this, &FunnelStatisticsSubPanel::UpdatePanel);
}

void FunnelStatisticsSubPanel::UpdatePanel() {
    auto& statistics = *FunnelStatisticsManager::Instance;
    const auto users = statistics.GetUniqueUserData(_identifier, _level);
    const auto share = statistics.GetRelativeUsersData(_identifier, _level);
    _installs->SetText(users ? std::to_string(*users) : "");
    _conversion->SetText(share ? PercentText(*share) : "");
    _rows->SetAlpha(users ? 1 : 0);
    Need<Image>().SetColor(Calm);
    if (!users || _conversions.empty()) return;

    auto before = [&](const Row& row) { return *statistics.GetUniqueUserData(row.Identifier, row.Level); };
    const std::int32_t fewest = before(*std::ranges::min_element(_conversions, {}, before));
    if (fewest > *users)
        Need<Image>().SetColor(Lerp(Alarm, Calm, static_cast<float>(*users) / static_cast<float>(fewest)));
    for (const Row& row : _conversions)
        row.Item->Show(static_cast<float>(*users) / static_cast<float>(before(row)), before(row) > fewest);
}

}  // namespace game
