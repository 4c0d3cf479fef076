#include "tools/statistics/PreviousConversionItem.h"

#include <cmath>
#include <cstdio>

#include "engine/describe/Register.h"

namespace game {

REGISTER(PreviousConversionItem);

std::string PercentText(float share) {
    if (std::isnan(share)) return "NaN";
    if (std::isinf(share)) return "Infinity";
    char text[64];
    std::snprintf(text, sizeof text, "%.2f %%", double{share} * 100);
    return text;
}

void PreviousConversionItem::Show(float ratio, bool fades) {
    _previousConversion->SetText(PercentText(ratio));
    // Full, too, where nobody had the stage before.
    _previousConversionBar->SetFillAmount(ratio < 1 ? ratio : 1);
    Need<Group>().SetAlpha(fades ? 0.3f : 1);
}

}  // namespace game
