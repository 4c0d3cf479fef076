#include "quests/views/QuestViewModel.h"

#include <algorithm>

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/motion/Animation.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Area.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Layout.h"
#include "merge/board/MergeGridService.h"
#include "merge/view/GridObjectViewModel.h"
#include "quests/views/EventQuestRewardViewModel.h"
#include "quests/views/QuestObjectiveViewModel.h"
#include "story/StoryService.h"
#include "ui/effects/EffectService.h"
#include "ui/effects/FlyingSparkleEffect.h"
#include "ui/flights/RewardFlights.h"
#include "ui/popup/PopupService.h"
#include "ui/popup/Turn.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(QuestViewModel);

void QuestViewModel::SetQuestData(const Shared<game::QuestSaveData>& quest,
                                  const std::vector<CountedItem>& rewards) {
    _questSaveData = quest;
    _figureWidth = Object().Area()->Size().x;
    ShowProvider();
    ShowWishes();
    ShowRewards(rewards);
    ShowProgress(false);
    Need<Animation>().Play("QuestViewModel_FadeIn");
    for (std::size_t i = 0; i < _wishes.size(); ++i) _wishes[i]->Arrive(0.25 * static_cast<double>(i));
}

/// One that was popping in has its full size when the player is back on the board.
void QuestViewModel::Deactivated() { Need<Animation>().Rest(); }

void QuestViewModel::ShowProvider() {
    auto& characters = GetService<StoryService>().StoryCharacters();
    std::string& name = _questSaveData->ProviderName;
    if (!characters.Contains(name)) name = "Momo";
    _characterAnimator = Instantiate(characters.At(name)->CharacterPrefab, *_provider);
}

void QuestViewModel::ShowWishes() {
    for (auto& objective : _questSaveData->QuestObjectives) {
        auto& wish = Instantiate(_questObjectiveViewModelPrefab, *_questObjectivesContainer);
        wish.SetData(objective);
        _wishes.push_back(wish);
    }
}

/// No wider than what stands beside the figure, so that as many wishes as possible are in sight.
void QuestViewModel::FitWidth() {
    constexpr float RoomForButton = 140;
    float beside = RoomForButton;
    for (auto& row : {_questObjectivesContainer, _rewards}) {
        row->Need<Layout>().Arrange();
        beside = std::max(beside, row->Area()->Size().x);
    }
    SetWidth(_figureWidth + beside);
}

void QuestViewModel::ShowRewards(const std::vector<CountedItem>& rewards) {
    for (auto& badge : std::exchange(_badges, {})) {
        badge->SetActive(false);  // it is there until the end of the frame
        badge->Object().Destroy();
    }
    for (auto& reward : rewards) {
        _badges.emplace_back(Instantiate(_rewardPrefab, *_rewards));
        _badges.back()->Setup(reward);
    }
    if (!IsSayingGoodbye()) FitWidth();
}

void QuestViewModel::Refresh() { ShowProgress(TakesPart()); }

void QuestViewModel::ShowProgress(bool isNews) {
    constexpr float AfterMerge = 0.22f;  // its sound begins at the same time
    if (_questSaveData->CurrentState != QuestState::Active) return;
    const bool wasReady = _buttonSubmit->Object().Active(), isReady = _questSaveData->Submittable();
    auto& sounds = GetService<SoundService>();
    for (std::size_t i = 0; i < _wishes.size(); ++i) {
        if (!_wishes[i]->Refresh(_questSaveData->QuestObjectives[i]) || !isNews) continue;
        sounds.PlaySound("Effects", "First_Goal", {.Delay = AfterMerge});
        if (isReady) StartRoutine(PointOut(i));
    }
    if (isReady == wasReady) return;
    if (isReady && isNews) sounds.PlaySound("Effects", "Last_Goal", {.Delay = AfterMerge * 2});
    BecomeReady(isReady);
}

void QuestViewModel::BecomeReady(bool isReady) {
    _characterAnimator->SetBool("Happy", isReady);
    _submittableGlow->SetActive(isReady);
    _buttonSubmit->SetActive(isReady);
    _rewards->SetActive(!isReady);
}

/// A spark leads the player's eye from the last thing to who has waited for it, once that has landed and the
/// card has come to its new place in the row. Where a popup lies over the row it would lead to nothing.
Routine QuestViewModel::PointOut(std::size_t wish) {
    co_await Seconds(0.5);
    if (!_buttonSubmit->Object().Active() || GetService<PopupService>().IsAnyPopupOpen()) co_return;
    const Vector3 target = _wishes[wish]->Position();
    for (auto& thing : GetService<MergeGridService>().Choose({_questSaveData->QuestObjectives[wish]})) {
        const Vector3 start = thing->View()->Position();
        GetService<EffectService>().StartCanvasEffect<FlyingSparkleEffect>(
            "FlyingSparkleEffect", {.StartPosition = start,
                                    .TargetPosition = target,
                                    .InControlPoint = start + Vector3{0, -1},
                                    .OutControlPoint = target + Vector3{1, 0},
                                    .Target = _wishes[wish]->Object(),
                                    .Duration = 0.5});
    }
}

void QuestViewModel::SayGoodbye(std::vector<DeliveredThing> things, std::vector<CountedItem> rewards) {
    _buttonSubmit->SetActive(false);
    _rewards->SetActive(true);
    GetService<RewardFlights>().Announce(rewards);
    _goodbye = StartRoutine(Goodbye(std::move(things), std::move(rewards)));
}

Routine QuestViewModel::Goodbye(std::vector<DeliveredThing> things, std::vector<CountedItem> rewards) {
    const Turn turn(ByItself::Rewards);  // they are about to fly
    // They come in the order of the wishes.
    auto thing = things.begin();
    for (std::size_t i = 0; i < _wishes.size(); ++i) {
        for (int missing = _questSaveData->QuestObjectives[i].NeededAmount; missing > 0; --missing) {
            if (thing == things.end()) break;
            Fly(*thing++, _wishes[i]);
            co_await Seconds(0.1);
        }
    }
    co_await Seconds(0.35);
    for (auto& reward : rewards) Fly(reward);
    co_await Seconds(0.2);
    for (auto& wish : _wishes) {
        wish->Leave();
        co_await Seconds(0.15);
    }
    co_await Seconds(Need<Animation>().Play("QuestViewModel_FadeOut"));
    // The others close up.
    constexpr double ToCloseUp = 0.15;
    Tween(*this).Count(Object().Area()->Size().x, 0.0f, ToCloseUp, {this, &QuestViewModel::SetWidth});
    co_await Seconds(ToCloseUp);
}

void QuestViewModel::SetWidth(float width) {
    Area& card = *Object().Area();
    card.SetSize({width, card.Size().y});
}

void QuestViewModel::Fly(const DeliveredThing& thing, const Ref<QuestObjectiveViewModel>& wish) const {
    const Vector3 target = wish->Position();
    GetService<EffectService>().StartCanvasEffect<FlyingSparkleEffect>(
        "DeliveredThingEffect", {.StartPosition = thing.Place,
                                 .TargetPosition = target,
                                 .InControlPoint = thing.Place + Vector3{0, 1},
                                 .OutControlPoint = target + Vector3{0, -1},
                                 .Target = wish->Object(),  // the card glides while others close up
                                 .Duration = 0.5,
                                 .Sprite = thing.Sprite,
                                 .OnEffectFinished = {wish.Get(), [wish] { wish->Receive(); }}});
}

void QuestViewModel::Fly(const CountedItem& reward) const {
    auto& flights = GetService<RewardFlights>();
    if (reward.ItemIdentifier == "Coin") {
        flights.CollectItem(ItemType::Coin, reward.ItemAmount, _rewards->Position(), false);
    } else {
        flights.CollectBeautifyReward(reward, _rewards->Position(), false);
    }
}

}  // namespace game
