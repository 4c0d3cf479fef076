#include "programs/places/PlacePreview.h"

#include <boost/json.hpp>

#include "programs/places/Written.h"

namespace game {
namespace {

namespace json = boost::json;

/// Above the night that falls over everything else.
void Lift(json::value& node) {
    constexpr int AboveNight = 30;
    if (auto* nodes = node.if_array()) {
        for (auto& one : *nodes) Lift(one);
    } else if (auto* members = node.if_object()) {
        if (auto* renderer = members->if_contains("SpriteRenderer")) {
            auto& order = renderer->as_object()["sortingOrder"];
            order = (order.is_null() ? 0 : order.to_number<int>()) + AboveNight;
        }
        if (auto* children = members->if_contains("children")) Lift(*children);
    }
}

}  // namespace

json::array PlacePreview::Package(ParkPictures& pictures) const {
    json::array package;
    for (auto& [name, picture] : _row.Brings) {
        package.push_back(Counted(PartItem(package.size() + 1), 1));
        package.back().as_object()["ItemIcon"] = pictures.SpriteOf(picture);
    }
    for (auto& [item, amount] : _row.Gives) package.push_back(Counted(item, amount));
    return package;
}

json::array PlacePreview::Prices() const {
    json::array prices;
    for (auto& [item, amount] : _row.Costs) prices.push_back(Counted(item, amount));
    if (_row.Adverts > 0) {
        json::object price = Counted(AdvertItem(), _row.Adverts);
        price["PriceType"] = "Video";
        price["VideoPlacementName"] = "Preview_" + _identifier;
        prices.push_back(std::move(price));
    }
    if (!_row.Product.empty()) prices.push_back({{"PriceType", "IAP"}, {"ProductId", _row.Product}});
    return prices;
}

void PlacePreview::AddTo(json::object& data, ParkPictures& pictures) const {
    json::array connected, costs;
    for (auto& [other, seconds] : _row.Wakes)
        connected.push_back({{"BeautifyObjectIdentifier", other}, {"WaitingTime", seconds}});
    json::object unlocked;
    for (auto& [counted, amount] : _row.After)  // the first stage of an object is not counted
        unlocked = {{"StatisticName", counted}, {"StatisticAmount", counted == Merges ? amount : amount - 1}};
    json::object preview{{"UnlockedBy", std::move(unlocked)},
                         {"BeautifyObjectPreviewConnected", std::move(connected)},
                         {"BeautifyObjectPreviewRewardData", Package(pictures)},
                         {"BeautifyObjectPreviewPriceData", Prices()}};
    if (!_row.Icon.empty()) preview["PreviewDisplayIcon"] = pictures.SpriteOf(_row.Icon);
    if (!_row.Popup.empty()) preview["PreviewPopupPrefab"] = _row.Popup;
    data["BeautifyObjectPreviewData"] = std::move(preview);

    for (std::size_t i = 1; i <= _row.Brings.Count(); ++i) costs.push_back(Counted(PartItem(i), 1));
    json::object& stage = data["BeautifyObjectVisualData"].as_array()[1].as_object();
    stage["BeautifyConditions"] = {{{"StatisticName", "Preview_Buy_" + _identifier}, {"StatisticAmount", 1}}};
    stage["BeautifyCosts"] = {{{"BeautifySubCosts", std::move(costs)}}};
    stage["AutoUpgrade"] = stage["AutoFinish"] = true;
}

void PlacePreview::AddItems(json::object& items) const {
    if (_row.Adverts > 0) items[AdvertItem()] = json::object();
    for (std::size_t i = 1; i <= _row.Brings.Count(); ++i) items[PartItem(i)] = json::object();
}

void PlacePreview::AddTexts(json::object& texts) const {
    texts["Preview_" + _identifier] = _row.Name;
    std::size_t number = 0;
    for (auto& [name, picture] : _row.Brings) texts["Preview_" + PartItem(++number)] = name;
}

json::object PlacePreview::MakeNode(json::object look) const {
    look["name"] = "model", look["active"] = false;
    json::value model = std::move(look);
    Lift(model);
    return {{"name", "preview"},
            {"BeautifyObjectPreview", {{"show", _row.Show}}},
            {"children", {std::move(model)}}};
}

}  // namespace game
