#include "events/spin/wheel/EventWheelOfFortune.h"

#include <algorithm>
#include <limits>
#include <stdexcept>

#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "events/spin/DrawByWeight.h"
#include "events/spin/wheel/PopupWheelOfFortune.h"
#include "story/scenes/CutsceneData.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(EventWheelOfFortune);
REGISTER_SAVED(EventDataWheelOfFortune, "Events.WheelOfFortune, Game");

// A spin

std::optional<WheelSpin> EventWheelOfFortune::StartSpin(SpinKind kind, std::int32_t bet) {
    const auto segments = Segments(kind);
    auto* drawn = DrawByWeight(segments, &WheelOfFortuneRewardTemplate::RewardGainProbability);
    if (!drawn) return std::nullopt;
    EventItem prize = drawn->Item;
    prize.ItemAmount *= bet;
    WheelSpin spin{{.Kind = kind, .Bet = bet, .Prizes = {prize}},
                   static_cast<std::size_t>(drawn - segments.data())};
    if (!Take(spin)) return std::nullopt;
    return spin;
}

// What lies on the wheel

std::vector<WheelOfFortuneRewardTemplate> EventWheelOfFortune::Segments(SpinKind kind) {
    std::vector<WheelOfFortuneRewardTemplate> segments;
    for (std::int32_t place : EventData().Wheel(kind))
        segments.push_back(Prizes(kind).RewardTemplates.at(place));
    return segments;
}

void EventWheelOfFortune::RefreshRewards() {
    if (!RefreshNeeded() && std::ranges::all_of(SpinKinds, [this](SpinKind kind) { return IsWhole(kind); }))
        return;
    for (SpinKind kind : SpinKinds) EventData().Wheel(kind) = GetRewardsByProbability(Prizes(kind));
    EventData().GeneratedTimeStamp = App::Clock().UtcNow();
    OnRewardsGenerated.Raise();
}

bool EventWheelOfFortune::RefreshNeeded() const {
    const DateTime now = App::Clock().UtcNow(), laid = EventData().GeneratedTimeStamp;
    if (GenerateAfterDayChange) return now.Date() != laid.Date();
    return now < laid || laid + TimeSpan::FromHours(GenerateAfterHours) <= now;
}

TimeSpan EventWheelOfFortune::ExpireTime() const {
    const DateTime now = App::Clock().UtcNow();
    if (GenerateAfterDayChange) return now.Date() + TimeSpan::FromDays(1) - TimeSpan::FromSeconds(1) - now;
    return EventData().GeneratedTimeStamp + TimeSpan::FromHours(GenerateAfterHours) - now;
}

bool EventWheelOfFortune::IsWhole(SpinKind kind) {
    auto& wheel = EventData().Wheel(kind);
    const auto known = static_cast<std::int32_t>(Prizes(kind).RewardTemplates.size());
    return static_cast<std::int32_t>(wheel.size()) == RewardCount &&
           std::ranges::all_of(wheel, [&](std::int32_t place) { return place >= 0 && place < known; });
}

/// Draws one after another, without putting any back. A drawn one that is too rare for this wheel leaves its
/// place to the next one in the list that isn't.
std::vector<std::int32_t> EventWheelOfFortune::GetRewardsByProbability(const WheelSide& side) const {
    auto& rewards = side.RewardTemplates;
    std::vector<std::int32_t> wheel, pool;
    for (std::size_t i = 0; i < rewards.size(); ++i)
        (rewards[i].ForceRewardPool ? wheel : pool).push_back(static_cast<std::int32_t>(i));
    auto fits = [&](std::int32_t reward) {
        const Rarity rarity = rewards[reward].RewardRarity;
        return std::ranges::count(wheel, rarity, [&](auto each) { return rewards[each].RewardRarity; }) <
               MostOf(rarity);
    };
    struct Lot {
        float Weight;
        std::int32_t Reward;
    };
    while (static_cast<std::int32_t>(wheel.size()) < RewardCount) {
        std::vector<Lot> lots;
        std::optional<std::int32_t> next;
        for (auto reward = pool.rbegin(); reward != pool.rend(); ++reward) {
            if (fits(*reward)) next = *reward;
            if (next) lots.push_back({rewards[*reward].RewardProbability, *next});
        }
        auto* drawn = DrawByWeight(lots, &Lot::Weight);
        if (!drawn) break;
        wheel.push_back(drawn->Reward);
        std::erase(pool, drawn->Reward);
    }
    return wheel;
}

std::int32_t EventWheelOfFortune::MostOf(Rarity rarity) const {
    return rarity == Rarity::Normal ? std::numeric_limits<std::int32_t>::max() : MaxRewardRarities.At(rarity);
}

// A run

void EventWheelOfFortune::Listen() {
    EventBaseSpinEvent::Listen();
    RefreshRewards();
    GetService<ProcessService>().OnTick.Add(&DuringEvent(), [this] { RefreshRewards(); });
}

void EventWheelOfFortune::EventEnded() {
    CloseMachine();
    EventBaseSpinEvent::EventEnded();
}

PopupSpinMachine& EventWheelOfFortune::OpenMachine() {
    RefreshRewards();
    auto& wheel = dynamic_cast<const WheelOfFortuneTemplate&>(CurrentTemplate());
    return GetService<PopupService>().OpenPopup<PopupWheelOfFortune>({.SpinEvent = *this},
                                                                     wheel.EventPopupPrefab);
}

// Content

void EventWheelOfFortune::CheckContent() const {
    EventBaseSpinEvent::CheckContent();
    if (!GenerateAfterDayChange && GenerateAfterHours <= 0)
        throw std::runtime_error("a wheel that stays for some hours needs \"GenerateAfterHours\"");
    for (auto& each : EventTemplates) {
        auto wheel = each.As<const WheelOfFortuneTemplate>();
        if (!wheel) throw std::runtime_error(each->Name() + " is no WheelOfFortuneTemplate");
        auto popup = wheel->EventPopupPrefab;
        if (!popup) popup = App::Content().GetPrefab<PopupWheelOfFortune>("PopupWheelOfFortune");
        if (RewardCount != popup->SegmentCount())
            throw std::runtime_error("\"RewardCount\" has to be " + std::to_string(popup->SegmentCount()) +
                                     ", as many as its popup has segments");
        for (SpinKind kind : SpinKinds) CheckWheel(wheel->Side(kind));
    }
}

/// Whatever is drawn first, all segments can be filled.
void EventWheelOfFortune::CheckWheel(const WheelSide& side) const {
    side.CheckPrizes(side.RewardTemplates);
    std::int32_t fillable = 0, forced = 0;
    for (Rarity rarity : {Rarity::Normal, Rarity::Rare, Rarity::Epic}) {
        if (std::ranges::count(side.RewardTemplates, rarity, &WheelOfFortuneRewardTemplate::RewardRarity) ==
            0)
            continue;
        if (rarity != Rarity::Normal && !MaxRewardRarities.Find(rarity))
            throw std::runtime_error("\"MaxRewardRarities\" needs a number for each rarity that prizes have");
        std::int32_t always = 0, sometimes = 0;
        for (auto& reward : side.RewardTemplates) {
            if (reward.RewardRarity != rarity) continue;
            always += reward.ForceRewardPool;
            sometimes += !reward.ForceRewardPool && reward.RewardProbability > 0;
        }
        forced += always;
        fillable += std::max(always, std::min(always + sometimes, MostOf(rarity)));
    }
    if (forced > RewardCount || fillable < RewardCount)
        throw std::runtime_error("the wheel needs exactly " + std::to_string(RewardCount) + " segments");
}

}  // namespace game
