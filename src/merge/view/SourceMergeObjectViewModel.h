#pragma once

#include "merge/objects/SourceMergeObject.h"
#include "merge/view/MergeObjectViewModel.h"
#include "merge/view/SourceCooldownDisplay.h"

namespace game {

/// A source on the board. The first tap selects it, like any other thing, and each further one uses it. It
/// shows whether it is ready, and how long it takes until it is.
class SourceMergeObjectViewModel : public MergeObjectViewModel {
 public:
    void Started() override;
    void Select() override;
    void Leave() override;

 private:
    void Refresh() override;
    void ShowWaits();
    void ShowState();
    void ShowCooldown(const SourceMergeObject& source);
    void Tap();

    Ref<SceneObject> _sparkles, _energy, _closed, _asleep;
    BOOST_DESCRIBE_CLASS(SourceMergeObjectViewModel, (MergeObjectViewModel), (), (),
                         (_sparkles, _energy, _closed, _asleep))

    Ref<SourceCooldownDisplay> _cooldownDisplay;
};

}  // namespace game
