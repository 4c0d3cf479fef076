#include "trials/GivesAtStart.h"

#include "core/items/CreditItem.h"
#include "core/services/GetService.h"
#include "core/services/ServiceCore.h"
#include "core/statistics/StatisticService.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(GivesAtStart);

void GivesAtStart::Created() { ServiceCore::Instance->WhenStarted(this, &GivesAtStart::Give); }

void GivesAtStart::Give() {
    for (auto& [name, amount] : _statistics) GetService<StatisticService>().SetStatistic(name, amount);
    for (auto& [identifier, amount] : _items) CreditItem(identifier, amount);
}

}  // namespace game
