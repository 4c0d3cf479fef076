#include "core/app/RewardFlights.h"

#include <algorithm>

#include "core/inventory/CreditItem.h"
#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Guarded.h"
#include "engine/base/Random.h"
#include "engine/describe/NameOf.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "merge/hud/MergeGridHUD.h"
#include "park/BeautifyObjectVisual.h"
#include "park/BeautifyService.h"
#include "park/hud/BeautifyHUD.h"
#include "quests/SpecialQuestService.h"
#include "ui/effects/EffectService.h"
#include "ui/effects/FlyingSparkleEffect.h"
#include "ui/hud/ResourceViewModel.h"
#include "ui/hud/TopHUD.h"
#include "ui/shop/Icons.h"
#include "ui/UIService.h"

namespace game {

REGISTER(RewardFlights);

namespace {

constexpr const char* Experience = "BeautifyXp";
constexpr const char* EndlessEnergy = "EndlessEnergy";

}  // namespace

void RewardFlights::AllRegistered() {
    GetService<SaveService>().OnBeforeSave.Add(this, &RewardFlights::GiveAll);
    GetService<SpecialQuestService>().OnQuestFinished.Add(this, &RewardFlights::SpecialQuestFinished);
    auto& park = GetService<BeautifyService>();
    park.OnBeautifyLevelUp.Add(this, &RewardFlights::BeautifyLevelUp);
    park.OnBeautifyObjectVisualChanged.Add(this, &RewardFlights::StageChanged);
}

void RewardFlights::CollectBeautifyReward(const BeautifyItem& beautifyItem, Vector3 startPosition,
                                          bool increaseInventoryItem) {
    const std::string& item = beautifyItem.ItemIdentifier;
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
    const std::string identifier = NameOf(item);
    const bool isCounted = GetService<UIService>().TopHUD().FindCounter(identifier);
    Start({.Icons = isCounted ? Small : Large,
           .Icon = Icons::GetSpriteForItem(item),
           .Amount = itemAmount,
           .Start = startPosition,
           .Target = PlaceOf(identifier),
           .Item = identifier,
           .Owed = increaseInventoryItem ? itemAmount : 0});
}

void RewardFlights::CollectEventItem(Sprite itemIcon, std::int32_t itemAmount, Vector3 startPosition,
                                     SceneObject& target) {
    Start({.Icons = Small, .Icon = itemIcon, .Amount = itemAmount, .Start = startPosition, .Target = target});
}

void RewardFlights::PlayFlyingItemEffect(Sprite icon, std::int32_t amount, Vector3 startPosition,
                                         SceneObject& target, double time) {
    Start({.Icon = icon, .Amount = amount, .Start = startPosition, .Target = target, .Spread = time});
}

void RewardFlights::Start(Flight flight) {
    if (flight.Amount <= 0) return;
    // Whoever gets thousands shall not wait for minutes until they can spend them.
    constexpr std::int32_t MostIcons = 200;
    flight.NotLanded = flight.Amount = std::min(flight.Amount, MostIcons);
    auto shared = MakeShared<Flight>(std::move(flight));
    std::erase_if(_flights, [](auto& earlier) { return earlier->Owed == 0; });
    _flights.push_back(shared);
    StartRoutine(Fly(shared));
}

Routine RewardFlights::Fly(Shared<Flight> flight) {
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
}

void RewardFlights::StartIcon(const Shared<Flight>& flight) {
    if (!flight->Target) return Give(*flight, flight->Owed);
    const Vector3 target = flight->Target->Position(), below{0, -1};
    // Several fan out, and meet again.
    const float width = flight->Amount > 1 ? 3 : 0;
    const Vector3 aside{App::Random().Between(-width, width), 0};
    GetService<EffectService>().StartCanvasEffect<FlyingSparkleEffect>(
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
    if (flight.Target) place = flight.Target->Position();
    GetService<EffectService>().StartCanvasEffect("Effect_GoldExplode_UI",
                                                  {.StartPosition = place, .Duration = 0.5});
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

/// Where the player sees it counted; what has no counter is found behind the button that leads to the board,
/// or back to the park.
SceneObject& RewardFlights::PlaceOf(const std::string& item) const {
    auto& ui = GetService<UIService>();
    if (item == Experience) return ui.TopHUD().LevelButton().Object();
    if (auto* counter = ui.TopHUD().FindCounter(item == EndlessEnergy ? "Energy" : item)) {
        return counter->Icon().Object();
    }
    const bool onBoard = ui.MergeGridHUD().Object().ActiveInHierarchy();
    return (onBoard ? ui.MergeGridHUD().ButtonBeautify() : ui.BeautifyHUD().ButtonMerge()).Object();
}

Vector3 RewardFlights::MiddleOfScreen() const { return GetService<EffectService>().OnCanvas(ScreenSize / 2); }

void RewardFlights::SpecialQuestFinished(const SpecialQuestData& quest) {
    for (auto& reward : quest.RewardItems) {
        CollectBeautifyReward(reward, MiddleOfScreen(), !quest.AutoCreditRewardItems);
    }
}

void RewardFlights::BeautifyLevelUp(std::int32_t, const std::vector<BeautifyItem>& rewards) {
    const std::int32_t level = GetService<BeautifyService>().BeautifyLevel();
    StartRoutine(Celebrate(rewards, level == 6 || level == 7));
}

void RewardFlights::StageChanged(BeautifyObjectVisual& stage, BeautifyState state) {
    const bool isSeen = GetService<UIService>().TopHUD().Object().ActiveInHierarchy();
    if (state == BeautifyState::Finished && isSeen) StartRoutine(Celebrate(stage.UpgradeRewards(), true));
}

/// The park has given them already. Experience comes as many icons as there are points, the rest as one each.
Routine RewardFlights::Celebrate(std::vector<BeautifyItem> rewards, bool onlyExperience) {
    for (auto& reward : rewards) {
        const bool isExperience = reward.ItemIdentifier == Experience;
        if (onlyExperience && !isExperience) continue;
        Start({.Icons = isExperience ? Large : Celebrated,
               .Icon = Icons::GetSpriteForItem(reward),
               .Amount = isExperience ? reward.ItemAmount : 1,
               .Start = MiddleOfScreen(),
               .Target = PlaceOf(reward.ItemIdentifier),
               .Spread = 0});
        co_await Seconds(isExperience ? 0.2 : 0.25);
    }
}

}  // namespace game
