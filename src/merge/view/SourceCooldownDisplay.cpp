#include "merge/view/SourceCooldownDisplay.h"

#include "core/util/TarrowinTimerFormatHelper.h"
#include "engine/describe/Register.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

namespace game {

REGISTER(SourceCooldownDisplay);

void SourceCooldownDisplay::Refresh() {
    const double left = Data().PendingCooldown;
    _bar->SetValue(static_cast<float>(left / Data().TotalCooldown));
    _time->SetText(ConvertTimeToMinutesAndSeconds(TimeSpan::FromSeconds(left)));
}

}  // namespace game
