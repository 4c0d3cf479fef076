#include "core/localization/Loca.h"

#include <boost/describe.hpp>

#include "core/localization/LocalizationService.h"
#include "core/services/GetService.h"

namespace game {

BOOST_DESCRIBE_ENUM(LocaTable, General, MergeGrid, Popup, Beautify, MergeObjectNames, Tutorial, Shop,
                    Notifications, Events, Guild, AlpacaRun)

std::string Loca::Get(LocaTable table, const std::string& key) {
    return Get(boost::describe::enum_to_string(table, ""), key);
}

std::string Loca::Get(const std::string& table, const std::string& key) {
    return GetService<LocalizationService>().GetLocalizedString(table, key);
}

}  // namespace game
