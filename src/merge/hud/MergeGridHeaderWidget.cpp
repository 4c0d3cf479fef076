#include "merge/hud/MergeGridHeaderWidget.h"

#include <algorithm>

#include "core/services/ServiceCore.h"
#include "engine/base/Guarded.h"
#include "engine/describe/Register.h"
#include "engine/scene/Area.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "merge/board/MergeGridService.h"

namespace game {

REGISTER(MergeGridHeaderWidget);

namespace {

template <class Call>
void ForEachFeature(const Call& call) {
    for (auto& service : ServiceCore::Instance->Services()) {
        auto* feature = dynamic_cast<IHeaderEntries*>(service.Get());
        if (feature) Guarded(*service, [&] { call(*feature); });
    }
}

}  // namespace

void MergeGridHeaderWidget::Created() {
    GetService<MergeGridService>().OnMergeGridUpdated.Add(this, &MergeGridHeaderWidget::NewRefresh);
}

/// Whoever comes back to the board sees the row from its beginning.
void MergeGridHeaderWidget::Activated() {
    Need<ScrollView>().SetNormalizedPosition({});
    _shown.clear();
    NewRefresh();
}

/// Where the row has been scrolled, nobody would see what points at the rest.
SceneObject* MergeGridHeaderWidget::HintTarget() const {
    for (auto& entry : _shown) {
        if (entry.Hint && Need<ScrollView>().Covers(entry.Hint->Area()->WorldCenter()))
            return entry.Hint.Get();
    }
    return nullptr;
}

void MergeGridHeaderWidget::LateInFrame() {
    // Features that still load have nothing to show.
    if (!_isOutdated || !ServiceCore::Instance->HasFinishedInitializing()) return;
    bool isHeld = false;
    ForEachFeature([&](IHeaderEntries& feature) { isHeld |= feature.HoldsHeader(); });
    if (isHeld) return;
    _isOutdated = false;  // first, since an entry may ask for another refresh
    Refresh();
}

void MergeGridHeaderWidget::Refresh() {
    const auto earlier = std::exchange(_shown, CollectEntries());
    for (std::size_t i = 0; i < _shown.size(); ++i) {
        _shown[i].Object->SetSiblingIndex(i);
        _shown[i].Object->SetActive(true);
    }
    for (std::size_t i = _shown.size(); i < _entries->ChildCount(); ++i) _entries->Child(i).SetActive(false);
    RevealNewest(earlier);
}

std::vector<HeaderEntry> MergeGridHeaderWidget::CollectEntries() const {
    std::vector<HeaderEntry> entries;
    ForEachFeature([&](IHeaderEntries& feature) {
        for (auto& entry : feature.HeaderEntries(*_entries)) entries.push_back(entry);
    });
    const bool isAnythingWanted = std::any_of(entries.begin(), entries.end(),
                                              [](auto& entry) { return entry.Place == HeaderPlace::Quest; });
    if (!isAnythingWanted) entries.push_back({.Place = HeaderPlace::Quest, .Object = _noMissions});
    std::stable_sort(entries.begin(), entries.end(), [](auto& a, auto& b) { return a.Place < b.Place; });
    return entries;
}

/// Of several that want attention from now on, the first.
void MergeGridHeaderWidget::RevealNewest(const std::vector<HeaderEntry>& earlier) {
    for (auto& entry : _shown) {
        const bool isNew = std::none_of(earlier.begin(), earlier.end(), [&](auto& before) {
            return before.WantsAttention >= entry.WantsAttention && before.Object == entry.Object;
        });
        if (!entry.WantsAttention || !isNew) continue;
        _entries->Need<Layout>().Arrange();
        return Need<ScrollView>().Reveal(*entry.Object->Area());
    }
}

}  // namespace game
