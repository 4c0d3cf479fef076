#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/Engine.h"
#include "core/items/ItemId.h"
#include "engine/scene/Template.h"
#include "ui/flights/Landing.h"
#include "ui/Hud.h"

namespace engine {
class Button;
class Text;
}  // namespace engine

namespace game {

struct InventoryItem;
class LevelRing;
class ResourceViewModel;
class UserAvatarComponent;

/// The bar at the top of the board and the park: the player's face and level, what they have of each
/// currency, and the ways to the settings and the shop. What the player gets flies there.
class TopHUD : public Hud {
 public:
    /// Of coins, energy and diamonds, from the end of the start on.
    const std::vector<Ref<ResourceViewModel>>& ResourceViewModels() const { return _resourceViewModels; }
    /// The counter of an item, by its identifier, or none.
    ResourceViewModel* FindCounter(std::string_view itemIdentifier) const;
    /// Experience flies there.
    Button& LevelButton() const { return *_levelButton; }

    void Created() override;

 private:
    void AllInitialized();
    void AddCounters();
    void RefreshLevel();
    void ItemChanged(const InventoryItem& item, std::int32_t amount);
    void Await(const ItemId& item, double seconds);
    void ShowShop();

    Ref<UserAvatarComponent> _avatar;
    Ref<LevelRing> _levelRing;
    Ref<Text> _level;
    Ref<Button> _levelButton, _settingsButton, _shopButton;
    Ref<SceneObject> _counters;
    Template<ResourceViewModel> _counter;
    std::string _unlockShopUIStatistic;  // the shop shows once it exists; empty: from the beginning
    BOOST_DESCRIBE_CLASS(TopHUD, (Hud), (), (),
                         (_avatar, _levelRing, _level, _levelButton, _settingsButton, _shopButton, _counters,
                          _counter, _unlockShopUIStatistic))

    std::vector<Ref<ResourceViewModel>> _resourceViewModels;
    Landing _landing;  // of experience
};

}  // namespace game
