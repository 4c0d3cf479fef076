#include "events/madness/MergeMadnessReward.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/draw/Burst.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Image.h"
#include "events/madness/EventMergeMadness.h"
#include "ui/popups/EventRewardEntry.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(MergeMadnessReward);

void MergeMadnessReward::Setup(const EventMergeMadnessStep& step) {
    for (auto& reward : step.Rewards) {
        auto& entry = Instantiate(_rewardPrefab, *_rewardParent);
        entry.Setup(reward, false);
        const bool isBestOfThree = _rewardParent->ChildCount() == 3;
        if (!isBestOfThree) continue;
        entry.Object().SetSiblingIndex(1);
        entry.Object().SetLocalScale(1.3f);
    }
}

void MergeMadnessReward::ShowClimbed(float share) {
    const auto rungs = static_cast<float>(_rungs->ChildCount());
    for (std::size_t i = 0; i < _rungs->ChildCount(); ++i)
        if (share * rungs > static_cast<float>(i)) _rungs->Child(i).Need<Image>().SetSprite(_climbedRung);

    const Stage stage = share < 0 ? Stage::Ahead : share < 1 ? Stage::Next : Stage::Reached;
    if (_stage == stage) return;
    const bool isNews = _stage == Stage::Next && stage == Stage::Reached;
    Show(stage);
    if (!isNews) return;
    _sparks->Play();
    Tween(_dotImage).PunchScale({0.4f, 0.4f}, 0.5, 4);
    GetService<SoundService>().PlaySound("Effects", "First_Goal");
}

void MergeMadnessReward::Show(Stage stage) {
    _stage = stage;
    const Look& look = stage == Stage::Ahead ? _ahead : stage == Stage::Next ? _next : _reached;
    _dotImage->SetSprite(look.Dot);
    if (_bubbleImage) _bubbleImage->SetSprite(look.Bubble);
    if (_tailImage) _tailImage->SetSprite(look.Tail);
    if (!_bubbleImage)
        _rewardParent->SetActive(stage != Stage::Reached);  // it makes room for what comes next
}

}  // namespace game
