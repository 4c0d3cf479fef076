#include "programs/ProductTable.h"

#include <boost/json.hpp>
#include <regex>

#include "core/Engine.h"
#include "engine/describe/Describe.h"
#include "engine/describe/ParseJson.h"

namespace game {
namespace {

namespace json = boost::json;

/// A product, as its authors write it.
struct ProductRow {
    std::string Name, Picture, Price, Praise = "Normal";
    Map<std::string, std::int32_t> Gives;
    Map<std::string, std::string> Icons;
    std::string Type = "Consumable";
};
BOOST_DESCRIBE_STRUCT(ProductRow, (), (Name, Picture, Price, Praise, Gives, Icons, Type))

json::object MakeTemplate(const std::string& identifier, const ProductRow& row) {
    json::array payouts;
    for (auto& [item, amount] : row.Gives) {
        json::object payout{{"InventoryItemStackableId", item}, {"Amount", amount}};
        if (auto* icon = row.Icons.Find(item)) payout["Icon"] = *icon;
        payouts.push_back(std::move(payout));
    }
    return {{"ProductId", identifier},       {"Icon", "Products/" + row.Picture},
            {"ProductType", row.Type},       {"AutoCreditPayout", !row.Gives.Empty()},
            {"Payouts", std::move(payouts)}, {"ShopItemType", row.Praise}};
}

void Check(const ProductRow& row, const std::string& place, Problems& problems) {
    static const std::regex price(R"([0-9]+\.[0-9]{2})");
    if (row.Name.empty()) problems.push_back(place + ".Name: is missing");
    if (!std::regex_match(row.Price, price))
        problems.push_back(place + ".Price: needs dollars, as in \"0.99\"");
    for (auto& [item, amount] : row.Gives)
        if (amount < 1) problems.push_back(place + ".Gives." + item + ": needs 1 at least");
    for (auto& [item, icon] : row.Icons)
        if (!row.Gives.Contains(item)) problems.push_back(place + ".Icons." + item + ": is not given");
}

}  // namespace
}  // namespace game

std::vector<MadeFile> MakeProducts(const std::string& text, const std::string& place,
                                   engine::Problems& problems) {
    using namespace game;
    Map<std::string, ProductRow> table;
    try {
        NoLinks links;
        JsonReader(problems, &links).Read(ParseContent(text), TableOf<decltype(table)>(), &table, place);
    } catch (const JsonError& error) {
        problems.push_back(place + ": " + error.what());
    }
    json::object templates, names, prices;
    for (auto& [identifier, row] : table) {
        Check(row, place + ": " + identifier, problems);
        templates[identifier] = MakeTemplate(identifier, row);
        names[identifier] = row.Name;
        prices[identifier] = {{"Price", row.Price}, {"Once", row.Type == "NonConsumable"}};
    }
    return {MadeAssets("shop", "ProductTemplate", std::move(templates), {"products"}),
            MadeAssets("shop", "StringTable", {{"Products", {{"Texts", std::move(names)}}}}, {"en"}),
            {"prices.json", json::serialize(prices)}};
}
