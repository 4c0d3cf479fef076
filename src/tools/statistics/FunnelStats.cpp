#include "tools/statistics/FunnelStats.h"

#include "engine/base/Contains.h"
#include "engine/base/Numbers.h"

namespace game {

std::vector<std::string> FunnelStats::AllGeos() const {
    std::vector<std::string> countries;
    for (const Row& row : Rows) {
        if (!Contains(countries, row.Country)) countries.push_back(row.Country);
    }
    return countries;
}

Map<std::string, std::int32_t> FunnelStats::FilterByCountryInstalls(
    const std::vector<std::string>& countries) const {
    Map<std::string, std::int32_t> sums;
    for (const std::string& country : countries) {
        for (const Row& row : Rows) {
            if (row.Country != country) continue;
            for (std::size_t i = 0; i < Columns.size(); ++i)
                sums[Columns[i]] = AddSaturated(sums[Columns[i]], row.Users[i]);
        }
    }
    return sums;
}

}  // namespace game
