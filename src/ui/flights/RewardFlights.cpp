#include "ui/flights/RewardFlights.h"

#include <algorithm>

#include "core/items/CreditItem.h"
#include "core/items/Icons.h"
#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Guarded.h"
#include "engine/base/Random.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "ui/effects/EffectService.h"
#include "ui/effects/FlyingSparkleEffect.h"
#include "ui/flights/ItemPlace.h"
#include "ui/popup/Turn.h"
#include "ui/sound/SoundService.h"
#include "ui/UIService.h"

namespace game {

REGISTER(RewardFlights);

namespace {

constexpr const char* Experience = "BeautifyXp";
constexpr const char* EndlessEnergy = "EndlessEnergy";
constexpr double Burst = 0.5;  // seconds, in which the ring of the park's level fills

/// An event counts these by itself. What the player gets for them while it is shown are coins like all
/// others.
bool IsEventCoin(ItemType item) {
    return item == ItemType::AlpacaCoin || item == ItemType::FoxCoin || item == ItemType::PandaCoin;
}

}  // namespace

void RewardFlights::AllRegistered() {
    GetService<SaveService>().OnBeforeSave.Add(this, &RewardFlights::GiveAll);
}

void RewardFlights::CollectBeautifyReward(const BeautifyItem& beautifyItem, Vector3 startPosition,
                                          bool increaseInventoryItem) {
    const ItemId& item = beautifyItem.ItemIdentifier;
    const std::int32_t amount = beautifyItem.ItemAmount;
    // Its amount is in minutes.
    const bool isOneThing = item == EndlessEnergy && !increaseInventoryItem;
    Start({.Icon = Icons::GetSpriteForItem(beautifyItem),
           .Amount = isOneThing ? 1 : amount,
           .Start = startPosition,
           .Target = PlaceOf(item),
           .Item = item,
           .Owed = increaseInventoryItem ? amount : 0});
}

void RewardFlights::CollectItem(ItemType item, std::int32_t itemAmount, Vector3 startPosition,
                                bool increaseInventoryItem) {
    const ItemId credited = IsEventCoin(item) && OwnPlaceOf(item) ? ItemType::Coin : item;
    Start({.Icons = IsCurrency(item) ? Small : Large,
           .Icon = Icons::GetSpriteForItem(credited),
           .Amount = itemAmount,
           .Start = startPosition,
           .Target = PlaceOf(item),
           .Item = credited,
           .Owed = increaseInventoryItem ? itemAmount : 0});
}

void RewardFlights::CollectEventItem(Sprite itemIcon, std::int32_t itemAmount, Vector3 startPosition,
                                     SceneObject& target) {
    Start({.Icons = Small, .Icon = itemIcon, .Amount = itemAmount, .Start = startPosition, .Target = target});
}

double RewardFlights::PlayFlyingItemEffect(Sprite icon, std::int32_t amount, Vector3 startPosition,
                                           SceneObject& target, double time) {
    Start({.Icon = icon, .Amount = amount, .Start = startPosition, .Target = target, .Spread = time});
    return time + Large.Seconds;
}

void RewardFlights::Start(Flight flight) {
    if (flight.Amount <= 0) return;
    // Whoever gets thousands shall not wait for minutes until they can spend them.
    constexpr std::int32_t MostIcons = 200;
    flight.NotLanded = flight.Amount = std::min(flight.Amount, MostIcons);
    if (flight.Owed == 0) OnAwaited.Raise(flight.Item, flight.Icons.Seconds);
    auto shared = MakeShared<Flight>(std::move(flight));
    std::erase_if(_flights, [](auto& earlier) { return earlier->Owed == 0; });
    _flights.push_back(shared);
    StartRoutine(Fly(shared));
}

/// Until all have landed and burst: the tutorial's shade, a new level or a dialogue would lie over that.
Routine RewardFlights::Fly(Shared<Flight> flight) {
    const Turn turn(ByItself::Rewards);
    constexpr std::int32_t MostAtOnce = 50;  // more than these come one per frame
    const double begin = App::Clock().GameSeconds();
    for (std::int32_t i = 0; i < flight->Amount; ++i) {
        const double wait = begin + flight->Spread * i / flight->Amount - App::Clock().GameSeconds();
        if (flight->Amount > MostAtOnce) {
            co_await NextFrame();
        } else if (wait > 0) {
            co_await Seconds(wait);
        }
        StartIcon(flight);
    }
    co_await Seconds(flight->Icons.Seconds + Burst);
}

void RewardFlights::StartIcon(const Shared<Flight>& flight) {
    if (!flight->Target) return Give(*flight, flight->Owed);
    const Vector3 target = GetService<EffectService>().LandingAt(*flight->Target), below{0, -1};
    // Several fan out, and meet again.
    const float width = flight->Amount > 1 ? 3 : 0;
    const Vector3 aside{App::Random().Between(-width, width), 0};
    GetService<EffectService>().StartLastingEffect<FlyingSparkleEffect>(
        flight->Icons.Effect,
        {.StartPosition = flight->Start,
         .TargetPosition = target,
         .InControlPoint = flight->Start + below + aside,
         .OutControlPoint = target + below + aside * 0.5f,
         .Duration = flight->Icons.Seconds,
         .Sprite = flight->Icon,
         .SpawnWait = true,
         .OnEffectFinished = {this, [this, flight](BaseEffect& icon) { Land(*flight, icon.Position()); }}});
}

void RewardFlights::Land(Flight& flight, Vector3 place) {
    Give(flight, flight.Owed / flight.NotLanded--);
    if (flight.Target) place = GetService<EffectService>().LandingAt(*flight.Target);
    PlayLanding(flight.Item);
    GetService<EffectService>().StartCanvasEffect("Effect_GoldExplode_UI",
                                                  {.StartPosition = place, .Duration = Burst});
}

/// Coins come one a frame. Heard one by one they would take every voice, and silence all else for as long.
void RewardFlights::PlayLanding(const ItemId& item) {
    constexpr double Apart = 0.1;
    const double now = App::Clock().GameSeconds();
    if (item.empty() || now - _lastHeard < Apart) return;
    _lastHeard = now;
    GetService<SoundService>().PlaySound("Effects", item == "Coin" ? "Coins_Land" : "Gift_Lands");
}

void RewardFlights::Give(Flight& flight, std::int32_t amount) {
    if (amount == 0) return;
    flight.Owed -= amount;
    CreditItem(flight.Item, amount);
}

/// A save must have what is still in the air; the icons land with empty hands then.
void RewardFlights::GiveAll() {
    for (auto& flight : std::exchange(_flights, {})) {
        Guarded(*this, [&] { Give(*flight, flight->Owed); });
    }
}

SceneObject* RewardFlights::OwnPlaceOf(const ItemId& item) const {
    for (auto* place : GetService<UIService>().Object().AllInChildren<ItemPlace>()) {
        if (place->IsFor(item)) return &place->Object();
    }
    return nullptr;
}

/// What has no place of its own is found behind the button that leads to the board, or back to the park.
SceneObject& RewardFlights::PlaceOf(const ItemId& item) const {
    if (auto* own = OwnPlaceOf(item)) return *own;
    SceneObject* forAll = nullptr;
    for (auto* place : GetService<UIService>().Object().AllInChildren<ItemPlace>(true)) {
        if (place->IsForAll() && (!forAll || place->Object().ActiveInHierarchy())) forAll = &place->Object();
    }
    return *forAll;
}

Vector3 RewardFlights::MiddleOfScreen() const { return GetService<EffectService>().OnCanvas(ScreenSize / 2); }

void RewardFlights::Announce(const std::vector<CountedItem>& items, double atMost) {
    for (auto& item : items) OnAwaited.Raise(item.ItemIdentifier, atMost);
}

void RewardFlights::Celebrate(std::vector<BeautifyItem> rewards, bool onlyExperience) {
    constexpr double LongDialogue = 60;
    if (!onlyExperience) Announce(rewards, LongDialogue);
    StartRoutine(CelebrateOneByOne(std::move(rewards), onlyExperience));
}

Routine RewardFlights::CelebrateOneByOne(std::vector<BeautifyItem> rewards, bool onlyExperience) {
    const Turn turn(ByItself::Rewards);
    if (!onlyExperience) {
        // After a frame, what goes onto the board has its card in the row above it, and flies there.
        co_await EndOfFrame();
        co_await turn.Come();
    }
    for (auto& reward : rewards) {
        const bool isExperience = reward.ItemIdentifier == Experience;
        if (onlyExperience && !isExperience) continue;
        Start({.Icons = isExperience ? Large : Celebrated,
               .Icon = Icons::GetSpriteForItem(reward),
               .Amount = isExperience ? reward.ItemAmount : 1,
               .Start = MiddleOfScreen(),
               .Target = PlaceOf(reward.ItemIdentifier),
               .Spread = 0,
               .Item = reward.ItemIdentifier});
        co_await Seconds(isExperience ? 0.2 : 0.25);
    }
}

}  // namespace game
