#pragma once

#include <string>

#include "core/Engine.h"
#include "core/items/ItemId.h"
#include "core/items/ItemType.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "ui/flights/Landing.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

struct InventoryItem;

/// Shows how much the player has of a currency, counts up to every new amount once it has flown there, and
/// leads to where there is more. That of energy also says when the next one comes. One that is part of a
/// prefab names its item there.
class ResourceViewModel : public Component {
 public:
    /// Called once, by whoever has made the counter.
    void Show(ItemType item);
    void Created() override;
    /// "Coin", "Energy" or "Diamond".
    const std::string& Identifier() const { return _identifier; }
    /// What the player gets flies there.
    Image& Icon() const { return *_icon; }

 private:
    void RemovePlus();
    void ItemChanged(const InventoryItem& item, std::int32_t amount);
    void Await(const ItemId& item, double seconds);
    void CountToAmount();
    void ShowNumber(std::int32_t number);
    void RefreshEnergy();
    void GetMore();

    Ref<Image> _icon;
    Ref<Text> _number, _timeText;
    Ref<SceneObject> _endless, _time, _plus;
    ItemType _item = ItemType::None;
    bool _leadsToMore = true;
    BOOST_DESCRIBE_CLASS(ResourceViewModel, (Component), (), (),
                         (_icon, _number, _timeText, _endless, _time, _plus, _item, _leadsToMore))

    std::string _identifier;
    std::int32_t _amount = 0, _shown = 0;  // they differ while it counts
    Landing _landing;
    Tween _counting;
};

}  // namespace game
