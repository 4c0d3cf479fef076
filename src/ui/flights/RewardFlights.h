#pragma once

#include <vector>

#include "core/items/CountedItem.h"
#include "core/items/ItemType.h"
#include "core/services/Service.h"
#include "engine/paint/Picture.h"

namespace game {

/// Shows the player what they get: icons fly from where it came from to the place that counts it, and burst
/// there. `./play Flights` shows it.
///
///     GetService<RewardFlights>().CollectItem(ItemType::Coin, 20, Position(), true);
///
/// With `increaseInventoryItem` they also bring it, so that the counter rises as they land; without it the
/// caller has given it already. Nothing is lost when the game is left before they have landed. Until then
/// nothing comes by itself that would lie over them.
///
/// Places are the canvas's: `Position()` of something on it or on the merge board, or
/// `EffectService::OnCanvas` of a place of the screen. Each item flies to its `ItemPlace`.
class RewardFlights : public Service {
 public:
    void CollectBeautifyReward(const BeautifyItem& beautifyItem, Vector3 startPosition,
                               bool increaseInventoryItem);
    void CollectItem(ItemType item, std::int32_t itemAmount, Vector3 startPosition,
                     bool increaseInventoryItem);
    /// What an event counts in, to where the event is shown.
    void CollectEventItem(Sprite itemIcon, std::int32_t itemAmount, Vector3 startPosition,
                          SceneObject& target);
    /// Any icon to anything, which may move meanwhile. The last one starts after so many seconds. Tells how
    /// many pass until it has landed.
    double PlayFlyingItemEffect(Sprite icon, std::int32_t amount, Vector3 startPosition, SceneObject& target,
                                double time);
    /// What the player has received already, one after another from the middle of the screen, once no popup,
    /// dialogue, scene or building lies before them. Experience comes as many icons as there are points, the
    /// rest as one each; alone, it doesn't wait.
    void Celebrate(std::vector<BeautifyItem> rewards, bool onlyExperience);

    /// The player has just got these, and will soon see them, in flight or in a popup: their counters shall
    /// wait for that, but no longer than so many seconds.
    void Announce(const std::vector<CountedItem>& items, double atMost = 3);
    /// What the player has already lands in so many seconds.
    Signal<const ItemId&, double> OnAwaited;

    Vector3 MiddleOfScreen() const;

    void AllRegistered() override;

 private:
    /// How an icon flies; each is a prefab.
    struct Manner {
        const char* Effect;
        double Seconds;
    };
    static constexpr Manner Large{"FlyingIconEffect", 1.5}, Small{"FlyingIconEffect_V4", 1},
        Celebrated{"FlyingIconEffect_V3", 1.5};

    /// A stream of icons, and what it brings.
    struct Flight {
        Manner Icons = Large;
        Sprite Icon;
        std::int32_t Amount = 0;
        Vector3 Start;
        Ref<SceneObject> Target;
        double Spread = 0.3;  // from the first icon's start to the last one's
        ItemId Item;
        std::int32_t Owed = 0;       // of the item, not given yet
        std::int32_t NotLanded = 0;  // icons
    };

    void Start(Flight flight);
    Routine Fly(Shared<Flight> flight);
    void StartIcon(const Shared<Flight>& flight);
    void Land(Flight& flight, Vector3 place);
    void PlayLanding(const ItemId& item);
    static void Give(Flight& flight, std::int32_t amount);
    void GiveAll();

    Routine CelebrateOneByOne(std::vector<BeautifyItem> rewards, bool onlyExperience);
    SceneObject* OwnPlaceOf(const ItemId& item) const;
    SceneObject& PlaceOf(const ItemId& item) const;

    BOOST_DESCRIBE_CLASS(RewardFlights, (Service), (), (), ())

    std::vector<Shared<Flight>> _flights;  // that still owe something
    double _lastHeard = 0;                 // when something landed
};

}  // namespace game
