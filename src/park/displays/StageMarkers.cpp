#include "park/displays/StageMarkers.h"

#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/describe/Register.h"
#include "engine/draw/Stage.h"
#include "engine/ui/Button.h"
#include "engine/ui/Interface.h"
#include "park/displays/BeautifyDisplay.h"
#include "park/objects/BeautifyObject.h"
#include "park/objects/BeautifyObjectVisual.h"
#include "park/service/BeautifyService.h"
#include "ui/display/DisplayService.h"

namespace game {

REGISTER(StageMarkers);

namespace {

/// What builds itself once it is paid for has nothing to tap from then on.
bool WantsMarker(const BeautifyObjectVisual& stage) {
    const auto state = stage.BeautifyState();
    const auto& data = stage.BeautifyObjectVisualData();
    const bool isNext =
        state == BeautifyState::Unlocked || (state == BeautifyState::Upgraded && !data->AutoFinish);
    return isNext && !data->HideDisplay;
}

}  // namespace

void StageMarkers::AllRegistered() {
    auto& park = GetService<BeautifyService>();
    park.OnBiomeObjectsLoaded.Add(this, &StageMarkers::ShowAll);
    park.OnBeautifyObjectVisualChanged.Add(
        this, [this](BeautifyObjectVisual& stage, BeautifyState) { Show(stage.BeautifyObject()); });
    // One that was cut short is still to be built.
    park.OnBeautifyingEnded.Add(this, [this](BeautifyObject& object) { Show(object); });
}

SceneObject* StageMarkers::FindButton(const std::string& identifier) const {
    auto* marker = _markers.Find(identifier);
    return marker && *marker ? &(*marker)->Button().Object() : nullptr;
}

bool StageMarkers::IsInReach(const std::string& identifier) const {
    const SceneObject* button = FindButton(identifier);
    const auto place = button ? App::Stage().PlaceOnScreen(*button) : std::nullopt;
    if (!place) return false;
    const auto hits = App::Interface().HitsAt(*place);
    if (hits.empty()) return false;
    auto* hit = hits[0].Object->GetInParents<Button>();
    return hit && &hit->Object() == button;
}

void StageMarkers::ShowAll() {
    for (auto& [identifier, object] : GetService<BeautifyService>().BeautifyObjects()) Show(*object);
}

void StageMarkers::Show(const BeautifyObject& object) {
    if (!object.BeautifyObjectData()) return;
    auto& marker = _markers[object.BeautifyObjectData()->Name()];
    auto* stage = object.GetNextVisualBeautifyObjectVisual();
    const bool isWanted = stage && WantsMarker(*stage);
    if (marker && isWanted && marker->Data().BeautifyObjectVisual == stage)
        return marker->UpdateData({stage});
    if (auto old = std::exchange(marker, nullptr)) old->Remove();
    if (!isWanted) return;
    marker = GetService<DisplayService>().InitDisplay<BeautifyDisplay>(
        {.DisplayTarget = stage->DisplayPosition(), .GoesWithTarget = true}, {stage});
}

}  // namespace game
