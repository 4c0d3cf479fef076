#include "core/items/AmountText.h"

#include "core/items/ItemCatalogue.h"
#include "core/localization/Loca.h"

namespace game {

std::string AmountText(const ItemId& item, std::int32_t amount) {
    if (!CountsMinutes(item)) return "x" + Loca::Number(amount);
    return Loca::Number(amount) + Loca::Get("BeautifyPopups", "beautify_short_min");
}

std::string AmountInWords(const ItemId& item, std::int32_t amount) {
    const std::string text =
        Loca::Filled(Loca::Get(LocaTable::General, "amount_of_item"), "$amount$", Loca::Number(amount));
    return Loca::Filled(text, "$item$", ItemCatalogue::Name(item));
}

}  // namespace game
