#include "core/items/AmountText.h"

#include "core/localization/Loca.h"

namespace game {

std::string AmountText(const ItemId& item, std::int32_t amount) {
    if (!CountsMinutes(item)) return "x" + Loca::Number(amount);
    return Loca::Number(amount) + Loca::Get("BeautifyPopups", "beautify_short_min");
}

}  // namespace game
