#include "events/pass/PopupBattlePass.h"

#include <algorithm>

#include "core/items/Icons.h"
#include "core/localization/Loca.h"
#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "core/util/ScrollToObject.h"
#include "core/util/TarrowinTimerFormatHelper.h"
#include "engine/describe/Register.h"
#include "engine/scene/Area.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "events/pass/BattlePassQuestRow.h"
#include "events/pass/BattlePassStepEntry.h"
#include "events/pass/PopupBattlePassBuy.h"
#include "events/pass/PopupBattlePassQuests.h"
#include "ui/effects/EffectService.h"
#include "ui/effects/FlyingSparkleEffect.h"
#include "ui/popup/PopupService.h"
#include "ui/sound/SoundService.h"

namespace game {

REGISTER(PopupBattlePass);

void PopupBattlePass::Fill() {
    FinishSteps();
    OnClose.Add(this, &PopupBattlePass::FinishSteps);
    _titleText->SetText(Event().Pass().Title());
    Instantiate(Event().Pass().Scenery, *_scenery);
    AddSteps();
    Refresh();
    GetService<ProcessService>().OnTick.Add(this, &PopupBattlePass::Tick);
    Event().OnNewQuestsGenerated.Add(this, [this] {
        FinishSteps();  // with what the old ones have paid
        Refresh();
    });
    Event().OnPremiumBought.Add(this, &PopupBattlePass::Refresh);
    _premiumButton->OnClicked.Add(this, [this] {
        GetService<PopupService>().OpenPopup<PopupBattlePassBuy>(
            {.Type = PopupType::Default, .Event = Event()}, Event().Pass().PopupBattlePassBuyPrefab,
            PopupLayer::Detail);
    });
}

void PopupBattlePass::FinishSteps() {
    while (Event().CanFinishBattlePassStep()) Event().FinishBattlePassStep();
}

void PopupBattlePass::Tick() {
    Event().CheckForQuestGeneration();
    ShowTimeLeft();
}

void PopupBattlePass::ShowTimeLeft() {
    _timer->SetActive(Event().IsRunning());
    _timerText->SetText(CountdownTo(Event().EndDate()));
    _premiumButton->SetActive(Event().IsRunning() && !Event().EventData().BattlePassPremium);
}

void PopupBattlePass::AddSteps() {
    for (std::size_t i = 0; i < Event().Steps().size(); ++i) {
        auto& entry = Instantiate(_battlePassStepEntryPrefab, *_steps);
        entry.Object().SetName("step" + std::to_string(i + 1));
        entry.Setup(Event(), static_cast<std::int32_t>(i));
        entry.OnSceneBegins.Add(this, &PopupBattlePass::SceneBegins);
        _entries.push_back(entry);
    }
}

void PopupBattlePass::Refresh() {
    ShowTimeLeft();
    for (auto& entry : _entries) entry->Refresh(Event().HeldAmount());
    _questRow->Setup(Event());
}

/// The one that the player is at, or, behind the last one, the first whose gifts are still there.
std::size_t PopupBattlePass::StepToShow() const {
    const auto current = static_cast<std::size_t>(Event().EventData().BattlePassStepIndex);
    if (current < _entries.size()) return current;
    for (std::size_t i = 0; i < _entries.size(); ++i)
        if (_entries[i]->HasGift()) return i;
    return 0;
}

Routine PopupBattlePass::Opening() {
    SetScrollRectToObjectNormalizedPosition(*_scrollRect, _scrollRect->Window(),
                                            _entries[StepToShow()]->Need<Area>());
    co_await Popup::Opening();
    if (Event().Quests().CanFinish().empty()) co_return;
    co_await Seconds(0.3);
    TellOfQuests();
}

// What quests bring

void PopupBattlePass::TellOfQuests() {
    auto& popup = GetService<PopupService>().OpenPopup<PopupBattlePassQuests>(
        {.Event = Event(), .Quests = Event().Quests().CanFinish()}, PopupLayer::Detail);
    popup.OnClose.Add(this, [this] {
        if (Object().ActiveInHierarchy()) StartRoutine(CollectQuests());  // not as the game ends
    });
}

/// Who has seen enough may look at other steps, or close the page. While something lies over that, such as a
/// gift that they have just taken, all this waits: icons would fly over it, and steps be done unseen.
Routine PopupBattlePass::CollectQuests() {
    constexpr std::int32_t Smallest = 5, MostIcons = 50;
    const auto goesOn = [this] { return IsClosing() || GetService<PopupService>().IsUppermost(*this); };
    std::int32_t shown = Event().HeldAmount();
    const std::int32_t portion = std::max(Smallest, Event().FinishQuests() / MostIcons);
    _questRow->Refresh();
    while (Event().CurrentStep() && shown < Event().HeldAmount()) {
        if (!goesOn()) {
            co_await Until{goesOn};
            _entries[StepToShow()]->Refresh(shown);  // who buys the golden row there sees all of it
            continue;
        }
        if (IsClosing()) co_return;
        const std::int32_t cost = Event().CurrentStep()->NeededInventoryItemAmount;
        shown = std::min({shown + portion, cost, Event().HeldAmount()});
        co_await Fly(shown);
        if (shown < cost) continue;
        co_await FinishStep();
        shown -= cost;
    }
    Refresh();
}

Routine PopupBattlePass::Fly(std::int32_t shown) {
    auto& entry = *_entries[StepToShow()];
    const Vector3 start = _questRow->RewardPlace(), target = entry.PursePlace(), below{0, -1};
    auto& effects = GetService<EffectService>();
    effects.StartCanvasEffect<FlyingSparkleEffect>(
        "FlyingIconEffect_V4", {.StartPosition = start,
                                .TargetPosition = target,
                                .InControlPoint = start + below,
                                .OutControlPoint = target + below,
                                .Duration = 0.7,
                                .Sprite = Icons::GetSpriteForItem(Event().Pass().NeededInventoryItemName),
                                .OnEffectFinished = {&entry, [&entry, shown] { entry.Receive(shown); }}});
    co_await Seconds(0.2);
}

/// Once the last icons have landed.
Routine PopupBattlePass::FinishStep() {
    co_await Seconds(0.7);
    auto& done = *_entries[StepToShow()];
    Event().FinishBattlePassStep();
    GetService<SoundService>().PlaySound("Effects", "First_Goal");
    done.Refresh(0);
    done.Celebrate();
    const bool isWatched = _scrollRect->Shows(done.Need<Area>());
    co_await Seconds(0.5);
    _entries[StepToShow()]->Refresh(0);
    if (isWatched) RevealNextStep();
    co_await Seconds(0.4);
}

/// With two more, or it would lie behind the button below, unless they are so high that it would leave above.
/// Behind the last one, the way leads back up.
void PopupBattlePass::RevealNextStep() const {
    constexpr std::size_t Ahead = 2;
    std::size_t last = StepToShow();
    const std::size_t furthest = Event().CurrentStep() ? std::min(last + Ahead, _entries.size() - 1) : last;
    const auto height = [this](std::size_t step) { return _entries[step]->Need<Area>().Size().y; };
    for (float seen = height(last); last < furthest; ++last) {
        seen += height(last + 1);
        if (seen > _scrollRect->Window().Size().y) break;
    }
    _scrollRect->Reveal(_entries[last]->Need<Area>());
}

/// From the board, it is seen in the park.
void PopupBattlePass::SceneBegins() { LeaveFor(GameState::Beautify); }

}  // namespace game
