#include "programs/MergeLineTable.h"

#include <algorithm>
#include <boost/algorithm/string/case_conv.hpp>
#include <boost/json.hpp>
#include <cmath>
#include <map>
#include <set>
#include <sstream>

#include "core/Engine.h"
#include "core/items/ItemType.h"
#include "engine/describe/Describe.h"
#include "engine/describe/ParseJson.h"
#include "merge/objects/MergeLineTemplate.h"

namespace game {
namespace {

namespace json = boost::json;

// The table, as its authors write it.

struct SourceRow {
    std::vector<Map<std::string, double>> Gives;
    std::int32_t Taps = 30;
    double RestMinutes = 0;
    double OpenMinutes = 0;
    std::int32_t Cycles = -1;
    bool StartsResting = false;
};
BOOST_DESCRIBE_STRUCT(SourceRow, (), (Gives, Taps, RestMinutes, OpenMinutes, Cycles, StartsResting))

struct GainRow {
    std::string Item;
    std::int32_t Amount = 0;
};
BOOST_DESCRIBE_STRUCT(GainRow, (), (Item, Amount))

/// What one thing has instead of what is computed for it.
struct ExceptionRow {
    std::optional<bool> Mergeable, AlwaysStored;
    std::optional<std::int32_t> ShopPrice, QuestReward;
    std::optional<GainRow> SellPrice;
    // Of a source
    std::optional<std::int32_t> Energy, Taps, Cycles;
    std::optional<double> RestMinutes, OpenMinutes;
    std::optional<bool> StartsResting, Wishes;

    bool IsOfSource() const {
        return Energy || Taps || Cycles || RestMinutes || OpenMinutes || StartsResting || Wishes;
    }
};
BOOST_DESCRIBE_STRUCT(ExceptionRow, (),
                      (Mergeable, AlwaysStored, ShopPrice, QuestReward, SellPrice, Energy, Taps, Cycles,
                       RestMinutes, OpenMinutes, StartsResting, Wishes))

struct LineRow {
    std::string Identifier;
    game::MergeLineDifficulty Difficulty = game::MergeLineDifficulty::Easy;
    Map<std::string, std::string> Levels;
    std::vector<std::int32_t> Collect;
    std::optional<SourceRow> Source;
    std::vector<std::vector<std::string>> Choose;
    bool Wishes = true, AlwaysStored = false;
    std::int32_t MaxBubbleLevel = MergeLineTemplate().MaxBubbleLevel;
    Map<std::string, ExceptionRow> Exceptions;

    bool IsSold() const { return !Source && Collect.empty() && Choose.empty(); }
};
BOOST_DESCRIBE_STRUCT(LineRow, (),
                      (Identifier, Difficulty, Levels, Collect, Source, Choose, Wishes, AlwaysStored,
                       MaxBubbleLevel, Exceptions))

using Table = Map<ItemType, LineRow>;

// What things are worth.

/// How often a source is tapped for it: the measure of every price.
std::int32_t TapsFor(std::int32_t level) { return 1 << (level - 1); }

/// In diamonds. Whoever buys it out of a bubble or from behind a lock pays more.
std::int32_t ShopPrice(const LineRow& line, std::int32_t level) {
    return line.Source ? 5 * TapsFor(level) : std::max(1, TapsFor(level) / 4);
}

/// In coins. Level 1 is thrown away for nothing.
std::int32_t SellPrice(std::int32_t level) { return TapsFor(level) * 3 / 4; }

/// In coins; a quarter more for each step of difficulty.
std::int32_t QuestReward(const LineRow& line, std::int32_t level) {
    return 3 * TapsFor(level) * (4 + static_cast<std::int32_t>(line.Difficulty)) / 4;
}

/// A source's better levels last longer: half as long again with each.
std::int32_t Taps(const SourceRow& source, std::int32_t step) { return source.Taps * (2 + step) / 2; }

/// The best source of a line neither merges nor is sold: after a year such would fill the board.
bool AlwaysStored(const LineRow& line, std::int32_t level) {
    const bool isBest = static_cast<std::size_t>(level) == line.Levels.Count();
    return line.AlwaysStored || (isBest && line.Source && line.Source->Cycles <= 0);
}

/// In a cell of 137 units.
constexpr int PictureSize = 116;

class Maker {
 public:
    Maker(Table table, std::string place, Problems& problems)
        : _table(std::move(table)), _place(std::move(place)), _problems(problems) {}

    std::vector<MadeFile> Make() {
        for (auto& [type, line] : _table) NameObjects(type, line);
        for (auto& [type, line] : _table) MakeLine(type, line);
        json::object names{{"MergeObjectNames", {{"Texts", std::move(_names)}}}};
        return {{"art/MergeObjects.json", json::serialize(json::object{{"Sprites", std::move(_sprites)}})},
                Assets("MergeObjectTemplate", std::move(_objects)),
                Assets("SourceMergeObjectTemplate", std::move(_sources)),
                Assets("SelectableRewardMergeObjectTemplate", std::move(_gifts)),
                Assets("MergeLineTemplate", std::move(_lines)),
                Assets("StringTable", std::move(names), {"en"})};
    }

 private:
    static MadeFile Assets(const std::string& type, json::object assets, json::array labels = {}) {
        return MadeAssets("merge/lines", type, std::move(assets), std::move(labels));
    }

    void Problem(ItemType type, const std::string& where, const std::string& reason) {
        _problems.push_back(_place + ": " + NameOf(type) + where + ": " + reason);
    }

    /// "plant_3", and "source_plant_3" for a source.
    static std::string Identifier(ItemType type, const LineRow& line, std::int32_t level) {
        std::string stem = line.Identifier.empty() ? boost::to_lower_copy(NameOf(type)) : line.Identifier;
        if (line.Identifier.empty() && line.Source) stem.insert(std::string_view("source").size(), "_");
        return stem + "_" + std::to_string(level);
    }

    void NameObjects(ItemType type, const LineRow& line) {
        if (line.Levels.Empty()) Problem(type, ".Levels", "has none");
        if (NameOf(type).starts_with("Source") != line.Source.has_value())
            Problem(type, "", "lines whose names begin with \"Source\" have a Source, and no others");
        if (!line.Collect.empty() && line.Collect.size() != line.Levels.Count())
            Problem(type, ".Collect", "needs an amount for each level");
        if (!line.Choose.empty() && line.Choose.size() != line.Levels.Count())
            Problem(type, ".Choose", "needs a list for each level");
        for (std::int32_t level = 1; level <= static_cast<std::int32_t>(line.Levels.Count()); ++level)
            if (!_types.try_emplace(Identifier(type, line, level), type).second)
                Problem(type, ".Identifier", "another line has the same");
    }

    void MakeLine(ItemType type, const LineRow& line) {
        json::array identifiers;
        std::int32_t level = 0;
        for (auto& [name, picture] : line.Levels) {
            ++level;
            const std::string identifier = Identifier(type, line, level);
            identifiers.emplace_back(identifier);
            _names[identifier] = name;
            AddObject(type, line, level, identifier, MakeSprite(type, level, name, picture));
        }
        _lines[NameOf(type)] = {{"Type", NameOf(type)},
                                {"MergeLineDifficulty", NameOf(line.Difficulty)},
                                {"Objects", std::move(identifiers)},
                                {"MaxBubbleLevel", line.MaxBubbleLevel},
                                {"IsCoinQuestMergeLine", line.Wishes && line.IsSold()}};
        for (auto& [identifier, own] : line.Exceptions) CheckException(type, line, identifier, own);
    }

    void CheckException(ItemType type, const LineRow& line, const std::string& identifier,
                        const ExceptionRow& own) {
        const std::string where = ".Exceptions." + identifier;
        auto known = _types.find(identifier);
        if (known == _types.end() || known->second != type)
            Problem(type, where, "the line has no such thing");
        if (!line.IsSold() && (own.SellPrice || own.QuestReward))
            Problem(type, where, "nobody buys or wishes for such things");
        const struct {
            const char* Name;
            std::optional<std::int32_t> Value;
            std::int32_t Least;
        } numbers[] = {
            {"ShopPrice", own.ShopPrice, 1}, {"QuestReward", own.QuestReward, 1}, {"Energy", own.Energy, 0}};
        for (auto& [name, value, least] : numbers)
            if (value && *value < least)
                Problem(type, where + "." + name, "needs " + std::to_string(least) + " at least");
        if (own.SellPrice && own.SellPrice->Amount < 0) Problem(type, where + ".SellPrice", "is below 0");
    }

    void AddObject(ItemType type, const LineRow& line, std::int32_t level, const std::string& identifier,
                   const std::string& sprite) {
        auto* exception = line.Exceptions.Find(identifier);
        const ExceptionRow own = exception ? *exception : ExceptionRow();
        json::object made{{"Level", level},
                          {"Type", NameOf(type)},
                          {"Sprite", sprite},
                          {"Mergeable", own.Mergeable.value_or(line.Levels.Count() > 1)},
                          {"HasInfiniteInventorySlot", own.AlwaysStored.value_or(AlwaysStored(line, level))},
                          {"ShopPriceAmount", own.ShopPrice.value_or(ShopPrice(line, level))}};
        if (line.Collect.size() >= std::size_t(level)) made["CollectableAmount"] = line.Collect[level - 1];
        if (line.IsSold()) {
            const GainRow gain = own.SellPrice.value_or(GainRow{"Coin", SellPrice(level)});
            made["CoinQuestReward"] = own.QuestReward.value_or(QuestReward(line, level));
            made["SellPrice"] = {
                {"ItemIdentifier", gain.Item}, {"ItemAmount", gain.Amount}, {"IsGain", true}};
        }
        const bool isSource = line.Source && AddSource(type, line, level, own, made);
        if (!isSource && own.IsOfSource())
            Problem(type, ".Exceptions." + identifier, "a tap on it gives nothing");
        if (isSource) {
            _sources[identifier] = std::move(made);
        } else if (line.Choose.size() >= std::size_t(level)) {
            made["SelectabelRewards"] = MakeChoices(type, line.Choose, level);
            _gifts[identifier] = std::move(made);
        } else {
            _objects[identifier] = std::move(made);
        }
    }

    /// The sprites bear the type's name, by which the interface finds the picture of any kind of item.
    std::string MakeSprite(ItemType type, std::int32_t level, const std::string& name,
                           const std::string& picture) {
        std::string where = ".Levels." + name;
        if (!_pictures.insert(picture).second) Problem(type, where, picture + " shows another thing already");
        std::string sprite = boost::to_lower_copy(NameOf(type)) + "_" + std::to_string(level);
        std::size_t space = picture.find(' ');
        json::object entry{{"Picture", picture.substr(0, space)},
                           {"Size", PictureSize},
                           {"Shadow", 6},
                           {"Place", _place + ": " + NameOf(type) + where}};
        if (space != std::string::npos) entry["Color"] = picture.substr(space + 1);
        _sprites[sprite] = std::move(entry);
        return "MergeObjects/" + sprite;
    }

    /// False when things of this level only merge, on their way to a source.
    bool AddSource(ItemType type, const LineRow& line, std::int32_t level, const ExceptionRow& own,
                   json::object& made) {
        SourceRow source = *line.Source;
        std::int32_t levels = line.Levels.Count(), working = source.Gives.size();
        if (level == 1) CheckSource(type, source, levels);
        std::int32_t step = level - 1 - (levels - working);
        if (step < 0 || working > levels) return false;
        source.Taps = own.Taps.value_or(Taps(source, step));
        source.RestMinutes = own.RestMinutes.value_or(source.RestMinutes);
        source.OpenMinutes = own.OpenMinutes.value_or(source.OpenMinutes);
        source.Cycles = own.Cycles.value_or(source.Cycles);
        source.StartsResting = own.StartsResting.value_or(source.StartsResting);
        if (own.IsOfSource()) CheckUse(type, ".Exceptions." + Identifier(type, line, level), source);
        made["ObjectSpawnProbabilities"] = MakeChances(type, source, step);
        made["SpawnObjectCapacity"] = source.Taps;
        made["SpawnObjectCooldown"] = std::lround(60 * source.RestMinutes);
        made["SpawnObjectCycles"] = source.Cycles;
        made["HasStartCooldown"] = source.StartsResting;
        made["OpenNeeded"] = source.OpenMinutes > 0;
        made["OpenCooldown"] = std::lround(60 * source.OpenMinutes);
        // What comes to an end is a gift: it costs nothing, and no quest counts on it.
        bool ends = source.Cycles > 0;
        made["MergeEnergyCosts"] = own.Energy.value_or(ends ? 0 : 1);
        made["ExcludeCoinQuest"] = !own.Wishes.value_or(!ends);
        return true;
    }

    json::array MakeChoices(ItemType type, const std::vector<std::vector<std::string>>& choices,
                            std::int32_t level) {
        json::array given;
        const std::string where = ".Choose[" + std::to_string(level - 1) + "]";
        for (auto& identifier : choices[level - 1]) {
            if (!_types.contains(identifier)) Problem(type, where, "there is no \"" + identifier + "\"");
            given.emplace_back(identifier);
        }
        if (given.size() < 2) Problem(type, where, "needs two things at least");
        return given;
    }

    void CheckSource(ItemType type, const SourceRow& source, std::int32_t levels) {
        if (source.Gives.empty() || source.Gives.size() > std::size_t(levels))
            Problem(type, ".Source.Gives", "needs a list for each level that gives something");
        CheckUse(type, ".Source", source);
    }

    void CheckUse(ItemType type, const std::string& where, const SourceRow& source) {
        if (source.Taps < 1) Problem(type, where + ".Taps", "needs 1 at least");
        if (source.Cycles < 1 && source.Cycles != -1)
            Problem(type, where + ".Cycles", "needs 1 at least, or -1 for a source that stays for ever");
        if (source.RestMinutes < 0.1 && (source.Cycles != 1 || source.StartsResting))
            Problem(type, where + ".RestMinutes", "needs 0.1 at least");
        if (source.OpenMinutes < 0) Problem(type, where + ".OpenMinutes", "can't be below 0");
    }

    json::array MakeChances(ItemType type, const SourceRow& source, std::int32_t step) {
        json::array chances;
        std::string where = ".Source.Gives[" + std::to_string(step) + "]";
        double sum = 0;
        bool hasGlove = false, hasCurrency = false;
        for (auto& [written, percent] : source.Gives[step]) {
            const bool isSecret = written.ends_with('?');
            const std::string identifier = written.substr(0, written.size() - isSecret);
            auto given = _types.find(identifier);
            if (given == _types.end()) {
                Problem(type, where, "there is no \"" + identifier + "\"");
            } else if (given->second == ItemType::Glove && !std::exchange(hasGlove, true) &&
                       identifier != "glove_1") {
                // Sources give their first glove until the player has had a glove_1.
                Problem(type, where, "the first glove must be glove_1, or it gives nothing else");
            }
            hasCurrency |= given != _types.end() && IsCurrency(given->second);
            if (percent < 0.01) Problem(type, where + "." + identifier, "a chance needs 0.01 at least");
            sum += percent;
            chances.push_back(
                {{"MergeObject", identifier}, {"Probability", percent / 100.0}, {"ShowChance", !isSecret}});
        }
        if (type == ItemType::SourceBoxRed && chances.size() > 1 && !hasCurrency)
            Problem(type, where, "needs a currency, or it has nothing for who knows none of the rest");
        if (std::abs(sum - 100) > 0.001) {
            std::ostringstream text;
            text << "the chances add up to " << sum << ", not to 100";
            Problem(type, where, text.str());
        }
        return chances;
    }

    Table _table;
    std::string _place;
    Problems& _problems;
    std::map<std::string, ItemType> _types;  // by identifiers
    std::set<std::string> _pictures;
    json::object _sprites, _objects, _sources, _gifts, _lines, _names;
};

Table ReadTable(const std::string& text, const std::string& place, Problems& problems) {
    Table table;
    json::value lines = ParseContent(text);
    if (!lines.is_object()) throw JsonError("needs an object in braces");
    NoLinks links;
    JsonReader reader(problems, &links);
    for (auto& [key, line] : lines.get_object()) {
        std::string name = key, at = place + ": " + name;
        ItemType type = ItemType::None;
        if (!boost::describe::enum_from_string(name.c_str(), type))
            problems.push_back(at + ": there is no such ItemType");
        reader.Read(line, TableOf<LineRow>(), &table[type], at);
    }
    return table;
}

}  // namespace
}  // namespace game

std::vector<MadeFile> MakeMergeLines(const std::string& text, const std::string& place,
                                     engine::Problems& problems) {
    try {
        game::Table table = game::ReadTable(text, place, problems);
        if (problems.empty()) return game::Maker(std::move(table), place, problems).Make();
    } catch (const engine::JsonError& error) {
        problems.push_back(place + ": " + error.what());
    }
    return {};
}
