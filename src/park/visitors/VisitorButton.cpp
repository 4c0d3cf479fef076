#include "park/visitors/VisitorButton.h"

#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "core/services/ServiceCore.h"
#include "core/util/TarrowinTimerFormatHelper.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "park/service/BeautifyService.h"
#include "park/visitors/PopupVisitor.h"
#include "park/visitors/VisitorService.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(VisitorButton);

void VisitorButton::Created() {
    Need<Button>().OnClicked.Add(this, [] { GetService<PopupService>().OpenPopup<PopupVisitor>({}); });
    auto& visitors = GetService<VisitorService>();
    visitors.OnTarrowinOpened.Add(this, &VisitorButton::RefreshVisitorAmount);
    visitors.OnVisitor.Add(this, &VisitorButton::RefreshVisitorAmount);
    GetService<BeautifyService>().OnBeautifyLevelUp.Add(this, &VisitorButton::RefreshVisitorAmount);
    GetService<ProcessService>().OnTick.Add(this, &VisitorButton::Tick);
    SetActive(false);  // until there are some
    ServiceCore::Instance->WhenStarted(this, &VisitorButton::RefreshVisitorAmount);
}

void VisitorButton::RefreshVisitorAmount() {
    auto& visitors = GetService<VisitorService>();
    SetActive(visitors.FirstOpened());
    if (!visitors.FirstOpened()) return;
    _visitorAmountText->SetText(visitors.AmountText());
    Tick();
}

void VisitorButton::Tick() {
    auto& visitors = GetService<VisitorService>();
    const bool hasRoom = visitors.IsOpen() && visitors.GetVisitor() < visitors.GetVisitorTotalMaximum();
    const TimeSpan late = App::Clock().UtcNow() - visitors.NextInterval();  // for good where none come
    _visitorTimerLine->SetActive(hasRoom && late < TimeSpan::FromSeconds(1));
    _visitorTimerText->SetText(CountdownTo(visitors.NextInterval()));
}

}  // namespace game
