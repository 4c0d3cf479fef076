#include "programs/places/SampleExport.h"

#include <algorithm>
#include <cmath>

namespace game {
namespace {

/// How many of all players come to a stage, and how many stages they have built by then, if they hurry.
struct Way {
    double Share = 1;
    int Steps = 0;
};

class Players {
 public:
    explicit Players(const Places& places) {
        for (auto& [file, place] : places) {
            for (auto& [identifier, object] : place.Objects) _objects[identifier] = &object;
        }
    }

    Way WayTo(const std::string& identifier, std::int32_t level) {
        if (level == 1) return {};  // there from the start
        const auto stage = std::pair(identifier, level);
        if (auto known = _ways.find(stage); known != _ways.end()) return known->second;

        const ObjectRow& object = *_objects.at(identifier);
        Way way = WayTo(identifier, level - 1);
        Follow(way, object.Stages[level - 1].After);
        const bool isBought = level == 2 && object.Preview;
        if (isBought) Follow(way, object.Preview->After);
        ++way.Steps;
        way.Share *= isBought ? Buy : GoOn(way.Steps);
        return _ways[stage] = way;
    }

 private:
    static constexpr double Buy = 0.06, Stay = 0.97, StayWhereManyStop = 0.4;
    static constexpr int ManyStopAt = 10;

    void Follow(Way& way, const Map<std::string, std::int32_t>& after) {
        for (auto& [before, level] : after) {
            if (before == Merges) continue;
            const Way other = WayTo(before, level);
            way = {std::min(way.Share, other.Share), std::max(way.Steps, other.Steps)};
        }
    }

    /// Of the stages that lie so far along the way, one will do.
    double GoOn(int steps) {
        const bool isThere = steps == ManyStopAt && !std::exchange(_manyHaveStopped, true);
        return isThere ? StayWhereManyStop : Stay;
    }

    std::map<std::string, const ObjectRow*> _objects;
    std::map<std::pair<std::string, std::int32_t>, Way> _ways;
    bool _manyHaveStopped = false;
};

struct Country {
    const char* Code;
    int Installs;
    double Haste;  // above 1 they stop sooner than others
};
constexpr Country Countries[] = {{"US", 980, 0.9}, {"DE", 640, 0.8}, {"UK", 390, 0.95}, {"CA", 210, 0.9},
                                 {"AU", 180, 1},   {"FR", 350, 1.1}, {"IT", 270, 1.2},  {"ES", 240, 1.15},
                                 {"BR", 760, 1.5}, {"JP", 160, 0.7}, {"PL", 190, 1.1},  {"TR", 330, 1.6}};

struct Source {
    const char* Name;
    double Share;
};
constexpr Source Sources[] = {{"Organic", 0.5}, {"Video adverts", 0.3}, {"Friends", 0.2}};

}  // namespace

std::string MakeSampleExport(const Places& places) {
    Players players(places);
    std::string text = "Country,Media Source (pid),Installs";
    std::vector<double> shares;
    for (auto& [file, place] : places) {
        for (auto& [identifier, object] : place.Objects) {
            for (std::int32_t level = 2; level <= std::ssize(object.Stages); ++level) {
                text += ",f_qs_" + identifier + "_" + std::to_string(level) + " (Unique users)";
                shares.push_back(players.WayTo(identifier, level).Share);
            }
        }
    }
    text += "\n";
    for (const Country& country : Countries) {
        for (const Source& source : Sources) {
            const double installs = std::round(country.Installs * source.Share);
            text +=
                std::string(country.Code) + "," + source.Name + "," + std::to_string(std::lround(installs));
            for (double share : shares)
                text += "," + std::to_string(std::lround(installs * std::pow(share, country.Haste)));
            text += "\n";
        }
    }
    return text;
}

}  // namespace game
