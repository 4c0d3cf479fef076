#include "park/visitors/VisitorButton.h"

#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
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
    const bool moreCome = visitors.IsOpen() && visitors.GetVisitor() < visitors.GetVisitorTotalMaximum();
    _visitorTimerLine->SetActive(moreCome);
    if (moreCome)
        _visitorTimerText->SetText(
            ConvertTimeToXHighestExisting(visitors.NextInterval() - App::Clock().UtcNow(), 2));
}

}  // namespace game
