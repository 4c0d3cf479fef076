#include <algorithm>
#include <cstdlib>
#include <map>

#include "core/GameManager.h"
#include "core/items/CreditItem.h"
#include "core/items/InventoryService.h"
#include "core/save/SaveService.h"
#include "core/statistics/StatisticService.h"
#include "engine/base/Clock.h"
#include "engine/base/Contains.h"
#include "engine/base/Random.h"
#include "engine/scene/SceneObject.h"
#include "merge/inventory/MergeInventoryService.h"
#include "merge/locked/AdvertRewards.h"
#include "merge/locked/Bubbles.h"
#include "merge/locked/Locks.h"
#include "merge/objects/SelectableRewardObject.h"
#include "merge/StartedBoard.h"
#include "merge/view/GridObjectViewModel.h"
#include "quests/QuestService.h"

using namespace game;

namespace {

/// Somebody who never waits until anything has ended, and leaves at any time. For longer play:
/// `ACTIONS=100000 ./check Restless`.
struct RestlessPlayer : StartedBoard {
    Random Chance;
    std::map<ItemType, std::int64_t> Worth;         // of all there should be, by line, in things of level 1
    Shared<BaseMergeObject> Held;                   // by the finger; it may be gone by the time it is dropped
    std::vector<Shared<BaseMergeObject>> HeldBack;  // things in bubbles, and offers
    std::vector<Shared<BoardAdReward>> Adverts;     // that run; their rewards may come late, or never

    RestlessPlayer() {
        Chance.Seed(1);
        CreditItem("EndlessEnergy", 1'000'000);
        CreditItem("Diamond", 1'000'000);
        GetService<StatisticService>().SetStatistic("merge", 1000);  // everything is open to this player
        Worth = WorthOfBoard();
        Listen();
    }

    static std::int64_t WorthOf(const BaseMergeObject& object) { return 1ll << (object.Template->Level - 1); }
    static std::map<ItemType, std::int64_t> WorthOfBoard() {
        std::map<ItemType, std::int64_t> worth;
        for (auto& object : Things()) worth[object->Template->Type] += WorthOf(*object);
        for (auto& slot : Storage().AllSlots()) {
            if (!slot->IsEmpty()) worth[slot->MergeObject->Template->Type] += WorthOf(*slot->MergeObject);
        }
        return worth;
    }
    static MergeInventoryService& Storage() { return GetService<MergeInventoryService>(); }
    static std::vector<Shared<BaseMergeObject>> Things() { return Board().Grid().All<BaseMergeObject>(); }
    void Listen() {
        // A start takes a frame more or less; from here on each play is the same.
        while (App::Clock().Frame() < 200) game.Frames();
        App::Random().Seed(1);
        Board().OnSpawnedObjectFromSource.Add(
            &Board(), [&](BaseMergeObject& object) { Worth[object.Template->Type] += WorthOf(object); });
        // Some who hear of a change change the board at once.
        auto meddle = [&] {
            NoticeHeldBack();
            if (Chance.Between(0, 20) == 0) DropHeld();
        };
        Board().OnMergedObjects.Add(&Board(), meddle);
        Board().OnMergeGridUpdated.Add(&Board(), meddle);
    }

    void Change(ItemType type, std::int64_t by) { Worth[type] += by; }
    /// The game lays these on the board by itself, and takes or improves them.
    void NoticeHeldBack() {
        for (auto& thing : Things()) {
            const bool isHeldBack = thing->State == MergeObjectState::BubbleTrapped ||
                                    thing->State == MergeObjectState::SpecialPayBlocked;
            if (!isHeldBack || Contains(HeldBack, thing)) continue;
            HeldBack.push_back(thing);
            Change(thing->Template->Type, WorthOf(*thing));
            thing->OnGridObjectUpdated.Add(&Board(),
                                           [this, raw = thing.Get(), was = thing->Template]() mutable {
                                               if (!IsHeldBack(raw)) return;
                                               Change(was->Type, -(1ll << (was->Level - 1)));
                                               was = raw->Template;
                                               Change(was->Type, WorthOf(*raw));
                                               if (raw->State == MergeObjectState::Free) Forget(raw);
                                           });
        }
    }
    bool IsHeldBack(const BaseMergeObject* thing) const {
        return std::any_of(HeldBack.begin(), HeldBack.end(), [&](auto& held) { return held.Get() == thing; });
    }
    void Forget(const BaseMergeObject* thing) {
        std::erase_if(HeldBack, [&](auto& held) { return held.Get() == thing; });
    }

    /// One of the things for which this holds, or none.
    template <class T = BaseMergeObject, class Condition>
    Shared<T> Any(const Condition& holds) {
        auto things = Board().Grid().All<T>();
        std::erase_if(things, [&](auto& thing) { return !holds(*thing); });
        return things.empty() ? nullptr : things[Chance.Index(things.size())];
    }
    /// Asks for an advert, or an earlier one is over at last.
    void Advertise() {
        if (!Adverts.empty() && Chance.Between(0, 2)) {
            auto reward = Adverts[Chance.Index(Adverts.size())];
            std::erase(Adverts, reward);
            return reward->Credit();
        }
        auto thing = Any([](auto& any) {
            return any.State < MergeObjectState::Free || any.State == MergeObjectState::BubbleTrapped;
        });
        if (!thing) return;
        const bool improves = Chance.Between(0, 2);
        if (thing->State == MergeObjectState::BubbleTrapped) {
            Adverts.push_back(MakeShared<BurstBubbleObjectAdReward>(thing));
        } else if (thing->State == MergeObjectState::PayBlocked) {
            Adverts.push_back(MakeShared<UnlockPayBlockedObjectAdReward>(thing));
        } else if (improves) {
            Adverts.push_back(MakeShared<LevelUpSpecialPayBlockedObjectAdReward>(thing));
        } else {
            Adverts.push_back(MakeShared<UnlockSpecialPayBlockedObjectAdReward>(thing));
        }
    }
    /// Keeps or pops what is in a bubble, or frees what is locked, for diamonds.
    void Buy() {
        auto trapped = Any([](auto& any) { return any.State == MergeObjectState::BubbleTrapped; });
        auto locked = Any([](auto& any) { return any.State == MergeObjectState::PayBlocked; });
        const int what = Chance.Between(0, 10);
        if (what == 0 && locked) GetService<Locks>().UnlockPayBlockedObjectDiamonds(locked);
        if (what > 5 && trapped) GetService<Bubbles>().BurstBubbleObject(trapped, true);
        if (what == 5 && trapped) GetService<Bubbles>().DisposeBubble(trapped);
    }
    void OpenGift() {
        auto gift = Any<SelectableRewardObject>([](auto&) { return true; });
        if (!gift || !Board().FinishMerge(*gift)) return;
        auto& choices = gift->SelectabelRewards();
        auto chosen = choices[Chance.Index(choices.size())];
        Change(gift->Template->Type, -WorthOf(*gift));
        Change(chosen->Type, 1ll << (chosen->Level - 1));
        Board().SelectReward(gift, chosen);
    }
    void HandIn() {
        auto wanted = Any([](auto& any) { return any.IsPlain() && any.Template->Sellable(); });
        if (!wanted) return;
        const QuestObjective objective(wanted->Template, Chance.Between(1, 4));
        if (Board().TrySubmitObjectsForQuest({objective}, {{"Coin", 5}}, Chance.Between(0, 2)))
            Change(objective.NeededItem->Type,
                   -objective.NeededAmount * (1ll << (objective.NeededItem->Level - 1)));
    }
    /// What somebody wishes for, when it lies there.
    void Deliver() {
        auto& quests = GetService<QuestService>();
        for (auto& quest : quests.GetAllCurrentQuests()) {
            if (!quest->Submittable() || quest->Type != QuestType::Coin) continue;
            auto coins = [] {
                return GetService<InventoryService>().GetInventoryItemStackableAmount("Coin");
            };
            int paid = 0;
            const Shared<Owner> here = MakeShared<Owner>();
            quests.OnQuestFinished.Add(here.Get(), [&, before = coins()] { paid = coins() - before; });
            const int reward = quests.GetCoinQuestReward(*quest);
            if (!quests.TryFinishQuest(quest)) return;
            EXPECT_EQ(paid, reward);
            for (auto& objective : quest->QuestObjectives)
                Change(objective.NeededItem->Type, -(1ll << (objective.NeededItem->Level - 1)));
            return;
        }
    }
    void Sell() {
        auto thing = Any([](auto& any) { return any.Template->Level < 3 && any.Template->Sellable(); });
        if (!thing) return;
        if (!Board().FinishMerge(*thing)) return;
        const auto kind = thing->Template;
        if (Board().SellObject(thing)) Change(kind->Type, -(1ll << (kind->Level - 1)));
    }
    /// Puts something aside, or takes something back.
    void Store() {
        if (auto thing = Any([](auto&) { return true; }); thing && Chance.Between(0, 2))
            return void(Storage().TryInsertObjectInInventory(thing));
        auto slots = Storage().GetMergeInventorySlots();
        Storage().TryPlaceObjectFromInventory(slots[Chance.Index(slots.size())], {});
    }

    void DropHeld() {
        auto things = Things();
        Vector2Int cell{Chance.Between(0, 9), Chance.Between(0, 11)};  // also beside the board
        if (Held && Chance.Between(0, 4) > 0) {
            // Most players look for equals.
            for (auto& thing : things) {
                if (Board().MayMerge(*thing, *Held)) cell = *thing->GridPosition();
            }
        }
        if (Held) Board().Drop(Held, cell);
        std::erase_if(things, [](auto& thing) { return thing->State != MergeObjectState::Free; });
        Held = things.empty() ? nullptr : things[Chance.Index(things.size())];
    }
    /// By finger, which is slower; a tap on anything else would select, use or collect it.
    void Carry() {
        auto things = Things();
        std::erase_if(things,
                      [](auto& thing) { return !thing->IsPlain() || thing->Template->Collectable(); });
        if (things.empty()) return;
        game.Drag(PlaceOf(*things[Chance.Index(things.size())]->GridPosition()),
                  PlaceOf({Chance.Between(1, 8), Chance.Between(1, 10)}), 0.05);
    }
    void TapSource() {
        auto sources = Board().Grid().All<SourceMergeObject>();
        if (sources.empty()) return;
        auto source = sources[Chance.Index(sources.size())];
        if (!Board().FinishMerge(*source)) return;
        if (!source->IsOpen()) source->StartOpenCooldown();
        Board().TrySpawnMergeObject(source);
        if (source->SpawnObjectCycles == 0)
            Worth[source->Template->Type] -= WorthOf(*source);  // it is used up
    }
    /// Collects a currency, or makes room for new things.
    void TakeOff() {
        auto things = Things();
        std::erase_if(things, [](auto& thing) {
            return !thing->IsPlain() || thing->State != MergeObjectState::Free ||
                   !(thing->Template->Collectable() || Board().Grid().IsGridFull());
        });
        if (things.empty()) return;
        auto thing = things[Chance.Index(things.size())];
        if (!Board().FinishMerge(*thing)) return;
        Worth[thing->Template->Type] -= WorthOf(*thing);
        thing->Template->Collectable() ? Board().Collect(thing) : Board().DisposeGridObject(thing);
    }
    void LeaveBoard() {
        GameManager::Instance->StartGameState(GameState::Beautify);
        game.Frames(Chance.Between(0, 40));
        GameManager::Instance->StartGameState(GameState::MergeGrid);
    }
    void LeaveGame() {
        RestartBoard(TimeSpan::FromMinutes(Chance.Between(0, 30)));
        Held = nullptr;
        Adverts.clear();
        for (auto& thing : std::exchange(HeldBack, {})) {
            if (!thing->GridPosition()) continue;
            Change(thing->Template->Type, -WorthOf(*thing));  // an offer is noticed again
            if (thing->State == MergeObjectState::BubbleTrapped) Change(ItemType::Coin, 1);  // it has burst
        }
        Listen();
        NoticeHeldBack();
    }
    void Act() {
        const int what = Chance.Between(0, 1000);
        if (what < 2) return LeaveGame();
        if (what < 20) return LeaveBoard();
        if (what < 40)
            return void(GetService<SaveService>().Save(what % 2 ? SaveType::Default : SaveType::Pause));
        if (what < 60) return void(game.Now = game.Now + TimeSpan::FromMinutes(5));
        if (what < 70) return OpenGift();
        if (what < 80) return Chance.Between(0, 2) ? HandIn() : Deliver();
        if (what < 90) return Buy();
        if (what < 100) return Advertise();
        if (what < 120) return Store();
        if (what < 130 || Board().Grid().IsGridFull()) return Chance.Between(0, 2) ? TakeOff() : Sell();
        if (what < 240) return Carry();
        what < 500 ? TapSource() : DropHeld();
    }

    /// Every cell and what lies in it. An offer may come at any start, and counts as nothing.
    static std::string Drawn() {
        std::string drawn;
        for (auto& cell : Board().Grid().Cells()) {
            auto object = cell.GridObject.As<BaseMergeObject>();
            auto source = cell.GridObject.As<SourceMergeObject>();
            const bool isOffer = object && object->State == MergeObjectState::SpecialPayBlocked;
            drawn += object && !isOffer ? object->TemplateId + " " + NameOf(object->State) : ".";
            if (source) drawn += " " + std::to_string(source->CurrentSpawnObjectCapacity);
            drawn += "\n";
        }
        return drawn;
    }

    static void EverythingIsInItsPlace() {
        for (auto& cell : Board().Grid().Cells()) {
            if (!cell.GridObject) continue;
            ASSERT_EQ(cell.GridObject->GridPosition(), cell.GridPosition);
            ASSERT_EQ(cell.GridObject->View()->GridObject(), cell.GridObject);
        }
    }
};

TEST_F(RestlessPlayer, LosesNothingAndDoublesNothing) {
    std::string errors;
    auto before = Log::SetSink([&](Log::Level level, std::string_view line) {
        if (level == Log::Level::Error) errors.append(line) += "\n";
    });
    const char* wanted = std::getenv("ACTIONS");
    for (int left = wanted ? std::atoi(wanted) : 10'000; left > 0 && !HasFatalFailure(); --left) {
        Act();
        if (int frames = Chance.Between(0, 41) * Chance.Between(0, 41) / 40) {  // mostly a few
            game.Frames(frames);
            EverythingIsInItsPlace();
        }
    }
    do {  // until the last bubble has burst, also those of merges that were under way
        game.Now = game.Now + TimeSpan::FromMinutes(2);
        game.Seconds(2);
    } while (Any([](auto& thing) { return thing.State == MergeObjectState::BubbleTrapped; }));
    Log::SetSink(before);
    EXPECT_EQ(errors, "");
    EXPECT_GT(GetService<StatisticService>().GetStatisticAmount("merge"), 100) << "it hardly played";

    std::erase_if(Worth, [](auto& line) { return line.second == 0; });
    EXPECT_EQ(WorthOfBoard(), Worth);
    const auto things = Board().Grid().All<GridObject>();
    EXPECT_EQ(things.at(0)->View()->Object().Parent()->ChildCount(), things.size())
        << "views of what has gone";
    for (auto& object : things) {
        EXPECT_TRUE(object->View()->Object().ActiveInHierarchy());
        EXPECT_EQ(object->View()->Position(),
                  MergeGridService::GetCellWorldPosition(*object->GridPosition()));
        EXPECT_EQ(object->View()->Picture().LocalScale(), (Vector3{1, 1, 1}));
    }

    const auto played = Drawn();
    Held = nullptr;  // or it might be dropped while the game quits
    RestartBoard();
    EXPECT_EQ(Drawn(), played);
}

}  // namespace
