#pragma once

#include <boost/json/object.hpp>
#include <string>

#include "programs/places/ParkPictures.h"
#include "programs/places/PlaceRows.h"

namespace game {

/// Makes a park object a premium one, from `Preview` in its row. Each thing that its package brings becomes
/// an item, which is all that its second stage costs.
class PlacePreview {
 public:
    PlacePreview(const std::string& identifier, const PreviewRow& row) : _identifier(identifier), _row(row) {}

    /// Adds what the game knows of it to the object's template.
    void AddTo(boost::json::object& data, ParkPictures& pictures) const;
    void AddItems(boost::json::object& items) const;
    void AddTexts(boost::json::object& texts) const;
    /// What stands there while the player looks at it. `look` is that of its second stage.
    boost::json::object MakeNode(boost::json::object look) const;

 private:
    std::string AdvertItem() const { return _identifier + "Adverts"; }
    std::string PartItem(std::size_t number) const { return _identifier + "Part" + std::to_string(number); }
    boost::json::array Package(ParkPictures& pictures) const;
    boost::json::array Prices() const;

    const std::string& _identifier;
    const PreviewRow& _row;
};

}  // namespace game
