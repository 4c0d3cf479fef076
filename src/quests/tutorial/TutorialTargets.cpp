#include "quests/tutorial/TutorialTargets.h"

#include <algorithm>

#include "core/items/InventoryService.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/describe/NameOf.h"
#include "engine/input/TouchShape.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "merge/board/MergeGridService.h"
#include "merge/inventory/MergeInventoryService.h"
#include "merge/objects/INeededObjects.h"
#include "merge/objects/SourceMergeObject.h"
#include "merge/view/GridObjectViewModel.h"
#include "park/displays/StageMarkers.h"
#include "ui/UIService.h"

namespace game {
namespace {

using Things = std::vector<Shared<BaseMergeObject>>;

SceneObject* FindButton(const std::string& name) {
    for (auto* button : GetService<UIService>().Object().AllInChildren<Button>())
        if (button->Name() == name) return &button->Object();
    return GetService<StageMarkers>().FindButton(name);
}

SceneObject* FindOther(const std::string& name, TutorialStepFinishType use) {
    SceneObject* other = App::World().Root().Find(name);
    const bool isThere = other && other->ActiveInHierarchy();
    return isThere && (use != TutorialStepFinishType::Click || other->Get<TouchShape>()) ? other : nullptr;
}

/// Free ones before those that are stuck.
Things ThingsOnBoard() {
    auto things = GetService<MergeGridService>().Grid().All<BaseMergeObject>();
    std::erase_if(things,
                  [](auto& thing) { return !thing->View() || thing->State == MergeObjectState::PayBlocked; });
    std::stable_sort(things.begin(), things.end(), [](auto& a, auto& b) { return a->State < b->State; });
    return things;
}

bool IsNamed(const BaseMergeObject& thing, const std::string& name) {
    return thing.TemplateId == name || (thing.IsPlain() && NameOf(thing.State) == name);
}

bool CanGive(const BaseMergeObject& thing) {
    auto* source = dynamic_cast<const SourceMergeObject*>(&thing);
    if (!source || source->State != MergeObjectState::Free || !source->IsOpen() || source->IsResting())
        return false;
    return GetService<MergeGridService>().IsEndlessEnergyActive() ||
           GetService<InventoryService>().GetInventoryItemStackableAmount("Energy") >=
               source->Source().MergeEnergyCosts;
}

/// `before` is what the hand comes from, if anything.
bool IsUseful(const BaseMergeObject& thing, const Shared<BaseMergeObject>& before,
              TutorialStepFinishType use) {
    if (use == TutorialStepFinishType::DropSource) return CanGive(thing);
    if (use == TutorialStepFinishType::PlaceObjectInInventory)
        return !GetService<INeededObjects>().IsNeeded(*thing.Template);
    if (use != TutorialStepFinishType::Merge) return true;
    return before ? GetService<MergeGridService>().MayMerge(thing, *before)
                  : thing.State == MergeObjectState::Free;
}

/// On the board for new things, in the storage for what is put aside.
bool IsRoomFor(TutorialStepFinishType use) {
    switch (use) {
        case TutorialStepFinishType::DropSource:
        case TutorialStepFinishType::PlaceGridObjectFromInventory:
            return !GetService<MergeGridService>().Grid().IsGridFull();
        case TutorialStepFinishType::PlaceObjectInInventory:
            return !GetService<MergeInventoryService>().IsFull();
        default:
            return true;
    }
}

}  // namespace

TutorialTargets FindTargets(const std::vector<std::string>& names, TutorialStepFinishType use) {
    if (names.empty() || !IsRoomFor(use)) return {};
    TutorialTargets targets;
    Things things = ThingsOnBoard();
    Shared<BaseMergeObject> before;
    for (auto& name : names) {
        const auto found = std::find_if(things.begin(), things.end(), [&](auto& thing) {
            return IsNamed(*thing, name) && IsUseful(*thing, before, use);
        });
        if (found != things.end()) {
            before = *found;
            things.erase(found);  // each is taken once
            targets.emplace_back(before->View()->Object());
        } else if (SceneObject* button = FindButton(name)) {
            targets.emplace_back(*button);
        } else if (SceneObject* other = FindOther(name, use)) {
            targets.emplace_back(*other);
        } else {
            return {};
        }
    }
    return targets;
}

}  // namespace game
