#include "trials/TrialPopup.h"

#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(TrialPopup);

PopupManner TrialPopup::Manner() const {
    if (!Data().HidesCanvases) return {};
    return {.Screen = {.Shows = Canvases{CanvasName::Popup}}};
}

void TrialPopup::Fill() {
    if (!_raises.empty()) GetService<StatisticService>().IncreaseStatistic(_raises, 1);
    Data().OnFill(*this);
}

}  // namespace game
