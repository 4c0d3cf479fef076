#include "events/pass/BattlePassQuestRow.h"

#include <algorithm>

#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "core/util/TarrowinTimerFormatHelper.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "events/core/EventService.h"
#include "events/pass/BattlePassQuestEntry.h"

namespace game {

REGISTER(BattlePassQuestRow);

void BattlePassQuestRow::Created() {
    _nextButton->OnClicked.Add(this, [this] { Turn(1); });
    _previousButton->OnClicked.Add(this, [this] { Turn(-1); });
    GetService<ProcessService>().OnTick.Add(this, &BattlePassQuestRow::ShowTimeLeft);
    // A gift that is taken above the row may count for a quest, and so may a visitor's ticket.
    GetService<EventService>().OnEventUpdated.Add(this, [this] {
        if (_event && _event->IsRunning()) Refresh();
    });
}

void BattlePassQuestRow::Setup(EventBattlePass& event) {
    _event = event;
    Refresh();
    ShowTimeLeft();
}

void BattlePassQuestRow::Turn(std::int32_t by) {
    _index += by;
    Refresh();
}

/// Those that are paid come last.
void BattlePassQuestRow::Refresh() {
    const auto active = _event->Quests().Active();
    auto quests = active;
    for (auto& finished : _event->Quests().Finished()) quests.push_back(finished);
    SetActive(!quests.empty());
    if (quests.empty()) return;
    const auto count = static_cast<std::int32_t>(quests.size());
    _index = (_index + count) % count;
    const bool isPaid = static_cast<std::size_t>(_index) >= active.size();
    _quest->Show(*_event, *quests[_index], isPaid ? 1 : 0);
    _quest->SetPaid(isPaid);
}

/// The last quests end with the pass.
void BattlePassQuestRow::ShowTimeLeft() {
    if (!_event) return;
    _questTimer->SetActive(_event->IsRunning());
    _questTimerText->SetText(CountdownTo(std::min(_event->EventData().QuestEndTime, _event->EndDate())));
}

Vector3 BattlePassQuestRow::RewardPlace() const { return _quest->RewardPlace(); }

}  // namespace game
