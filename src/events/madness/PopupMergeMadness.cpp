#include "events/madness/PopupMergeMadness.h"

#include <algorithm>

#include "core/items/Icons.h"
#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "core/util/TarrowinTimerFormatHelper.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "engine/scene/Area.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "events/madness/MergeMadnessLadder.h"

namespace game {

REGISTER(PopupMergeMadness);

void PopupMergeMadness::Fill() {
    auto& event = *Data().Event;
    _ladder->Setup(event, Data().HasClimbed);
    const Vector2 window = _scrollRect->Window().Size();
    _scrollRect->Content().SetSize({window.x, std::max(window.y, _ladder->Top())});
    _scrollRect->SetNormalizedPosition({});  // where she is
    _progressBarText->SetText(event.Progress());
    _progressSlider->SetValue(event.Share());
    _rewardItemImage->SetSprite(Icons::GetSpriteForItem(event.CurrentStep().Rewards.back()));
    ShowTimeLeft();
    GetService<ProcessService>().OnTick.Add(this, &PopupMergeMadness::ShowTimeLeft);
    _goButton->OnClicked.Add(this, &PopupMergeMadness::Go);
}

void PopupMergeMadness::ShowTimeLeft() {
    const DateTime end = Data().Event->EndDate();
    _timer->SetActive(end > App::Clock().UtcNow());
    _timerText->SetText(CountdownTo(end));
}

void PopupMergeMadness::Go() { LeaveFor(GameState::MergeGrid); }

}  // namespace game
