#include "core/items/CreditItem.h"
#include "core/statistics/StatisticService.h"
#include "engine/input/Pointer.h"
#include "merge/inventory/MergeInventoryService.h"
#include "merge/StartedBoard.h"
#include "ui/input/InputService.h"
#include "ui/popup/PopupService.h"

using namespace game;

namespace {

/// Somebody who taps faster than they look, on an empty board.
struct HastyTaps : StartedBoard {
    static constexpr Vector2Int Cell{4, 5};

    HastyTaps() {
        TakeAllOff();
        auto& statistics = GetService<StatisticService>();
        statistics.SetStatistic("merge", 40);           // there is a storage
        statistics.SetStatistic("EnergyRecharged", 1);  // and no free energy
        CreditItem("Diamond", 1000);
        CreditItem(MergeInventoryService::SlotUnit, 2);
        game.Seconds(1);
    }

    void PutAndSelect(const std::string& kind, MergeObjectState state = MergeObjectState::Free) {
        Put(kind, Cell, state);
        game.Seconds(0.3);
        game.Tap(PlaceOf(Cell));
        game.Seconds(1);
    }
    /// A source, with energy for a few taps, where the popup will have its button.
    Vector2 SourceBelowTheRefill() {
        CreditItem("Energy", 3 - Owned("Energy"));
        auto& popups = GetService<PopupService>();
        popups.OpenPopup("PopupRefillEnergy");
        game.Seconds(1);
        const Vector2 button = game.PlaceOf("priceButton");
        popups.CloseAllPopup();
        game.Seconds(1);
        Vector2Int nearest = Cell;
        auto away = [&](Vector2Int cell) { return (PlaceOf(cell) - button).Length(); };
        for (Vector2Int cell : Board().Grid().FreeCells())
            if (away(cell) < away(nearest)) nearest = cell;
        Put("source_plant_2", nearest);
        game.Seconds(0.3);
        return PlaceOf(nearest);
    }
};

TEST_F(HastyTaps, PayForNothingThatHasOnlyJustCome) {
    const struct {
        const char* What;
        std::function<Aim()> Begin;
        int Diamonds;
        const char* Seen;
    } cases[] = {
        {"a source, until the energy is used up", [&] { return SourceBelowTheRefill(); }, 0,
         "PopupRefillEnergy"},
        {"Keep",
         [&] {
             PutAndSelect("plant_5", MergeObjectState::BubbleTrapped);
             return "buttonPrice";
         },
         6, "buttonSell"},
        {"Open",
         [&] {
             PutAndSelect("source_boxgreen_1");
             return "buttonText";
         },
         0, "buttonPrice"},
        {"Choose",
         [&] {
             PutAndSelect("selectableresourceobject_1");
             return "buttonText";
         },
         0, "PopupSelectableReward"},
        {"Storage", [&] { return "mergeInventoryButton"; }, 0, "PopupMergeInventory"},
    };
    for (auto& [what, begin, diamonds, seen] : cases) {
        SCOPED_TRACE(what);
        const Aim place = begin();
        const int before = Owned("Diamond");
        game.TapOn(place, 6, 6);
        game.Seconds(1);
        EXPECT_EQ(before - Owned("Diamond"), diamonds);
        EXPECT_TRUE(game.TryFind(seen)) << "the player can look at it in peace";
        EXPECT_FALSE(game.TryFind("StandInAdvert"));
        GetService<PopupService>().CloseAllPopup();
        game.Seconds(1);
        TakeAllOff();
    }
}

TEST_F(HastyTaps, AThumbThatWaitsForTheOtherOneBuysNothingThatComesMeanwhile) {
    PutAndSelect("plant_5", MergeObjectState::BubbleTrapped);
    const Vector2 button = game.PlaceOf("buttonPrice");
    const int diamonds = Owned("Diamond");
    for (auto& [seconds, paid] : {std::pair(0.4, 0), {0.05, 6}}) {
        GetService<InputService>().ForceDeselect();
        game.Seconds(1);
        App::Pointer().Press(PlaceOf(Cell), 1);
        App::Pointer().Press(button, 2);
        game.Seconds(seconds);
        App::Pointer().Release(PlaceOf(Cell), 1);
        game.Seconds(0.1);
        App::Pointer().Release(button, 2);
        game.Seconds(1);
        EXPECT_EQ(diamonds - Owned("Diamond"), paid)
            << "down for " << seconds << " s before the price was there";
    }
}

}  // namespace
