#include <random>
#include <set>

#include "core/save/SaveService.h"
#include "engine/scene/World.h"
#include "park/map/BiomeService.h"
#include "runner/RaceTest.h"
#include "runner/run/AlpacaRunHelper.h"
#include "ui/input/InputService.h"
#include "ui/UIService.h"

using namespace game;

namespace {

/// What somebody should have, in plain words.
struct Account {
    static constexpr double Refill = 3 * 3600;
    static constexpr int Most = 5;

    int Races = 0;  // that have begun
    int Attempts = 0;
    bool IsRefilling = false;  // also from the start of a race on, when nothing is missing
    double Next = Refill;      // seconds to the next attempt
    int Points = 0;
    std::set<std::string> Album;

    bool IsRunning = false, IsOver = false, Counts = false;
    int Brought = 0;  // by the run that is over
    std::set<std::string> Found;

    DateTime At;  // when it was like this

    void Pass(DateTime now) {
        double seconds = std::max(0.0, (now - At).TotalSeconds());
        for (At = now; IsRefilling && seconds >= Next; Next = Refill) {
            seconds -= Next;
            Attempts += Attempts < Most;
            IsRefilling = Attempts < Most;
        }
        if (IsRefilling) Next -= seconds;
    }
    void ComeBack(DateTime now) {
        Pass(now);
        IsRefilling &= Attempts < Most;
    }
    void BeginRace() {
        ++Races;
        Attempts = Most;
        IsRefilling = true;
        Next = Refill;
        Points = 0;
    }
    void TakeAttempt() {
        --Attempts;
        if (!std::exchange(IsRefilling, true)) Next = Refill;
    }
    /// How far the attempts are, in seconds of waiting.
    double Waited() const { return Attempts * Refill + (IsRefilling ? Refill - Next : 0); }
    void Credit() {
        if (!IsOver || !std::exchange(Counts, false)) return;
        Points += Brought;
        Album.insert(Found.begin(), Found.end());
    }
};

/// Somebody who runs, leaves and comes back for weeks, with a clock that can't be trusted and a battery that
/// ends at any moment.
struct RunWeeksTest : RaceTest {
    double Between(double low, double high) { return std::uniform_real_distribution(low, high)(Chance); }
    TimeSpan SomeTime() {
        return TimeSpan::FromMinutes(Chance() % 6 == 0 ? Between(-600, 0) : std::pow(Between(1, 14), 3.5));
    }

    void Watch() {
        GetService<SaveService>().OnAfterSave.Add(&App::World().Root(), [this](SaveType type) {
            Have.Pass(game.Now);
            if (type != SaveType::Default) Have.Credit();
            Saved = Have;
        });
    }
    void Play(double seconds) {
        for (double passed = 0; passed < seconds; passed += 0.25) {
            game.Frame(0.25);
            // Here chance says what a run brings.
            if (AlpacaRunHelper::Instance) AlpacaRunHelper::Instance->SetActive(false);
        }
        Have.Pass(game.Now);
        GetService<StatisticService>().SetStatistic("OpenTarrowin", 100);
        // Between two races a friend calls, or says goodbye.
        if (IsOpen<PopupAlpacaRunEventStart>() || IsOpen<PopupAlpacaRunEventEnd>())
            GetService<PopupService>().CloseAllPopup();
        game.Frames();
        const int races = GetService<StatisticService>().GetStatisticAmount("EventStarted_AlpacaRun");
        if (races > Have.Races) Have.BeginRace();
    }
    void ComeBack() {
        Have.IsRunning = Have.IsOver = false;
        Have.ComeBack(game.Now);
        Watch();
        Play(2);
    }
    void Kill() {
        const std::string save = SaveText();
        const Account saved = Saved;
        game.Quit();
        engine::WriteFile(SaveFile(), save);
        Have = Saved = saved;
        Restart(SomeTime());
        ComeBack();
    }

    void Run() {
        const bool isTestRun = Chance() % 8 == 0,
                   mayRun = Race().IsRunning() && Owned(Race().AttemptsItemId) > 0;
        const bool isBusy = Have.IsRunning || GetService<BiomeService>().IsLoading();
        const bool runs = Race().StartRun({.Animal = "Otto", .IsTestRun = isTestRun});
        EXPECT_EQ(runs, mayRun && !isBusy);
        if (!runs) return;
        Have.TakeAttempt();
        Have.IsRunning = true;
        Have.Counts = !isTestRun;
    }
    void Stop() {
        if (!Have.IsRunning || Have.IsOver) return;
        std::vector<CollectedItem> finds;
        Have.Brought = 0;
        Have.Found.clear();
        for (int i = Chance() % 5; i > 0; --i) {
            auto& item = Race().CollectibleItems()[Chance() % Race().CollectibleItems().size()];
            if (!Have.Found.insert(item->Identifier()).second) continue;
            finds.push_back({item, static_cast<std::int32_t>(1 + Chance() % 3)});
            Have.Brought += item->GetScore() * finds.back().Count;
        }
        Have.Counts &= Race().IsRunning();
        Have.IsOver = true;
        Race().FinishRun(finds);
    }
    void GoHome() {
        if (!GetService<BiomeService>().IsLoading()) Have.Credit();
        Race().ReturnFromRun();
    }
    void Leave() {
        switch (Chance() % 5) {
            case 0:
                return Kill();
            case 1:
                Restart(SomeTime());
                return ComeBack();
            case 2:
                game.Minimise();
                game.Restore(SomeTime());
                return Have.ComeBack(game.Now);
            case 3:
                game.Now = game.Now - TimeSpan::FromHours(Between(0, 5));
                return Have.Pass(game.Now);
            default:
                GetService<SaveService>().ExternalSave();
        }
    }

    void ExpectThatAllAddsUp() {
        const bool isAtStart = GetService<BiomeService>().IsLoading();
        if (Race().IsInRun() && !isAtStart) EXPECT_FALSE(GetService<PopupService>().IsAnyPopupOpen());
        Have.IsRunning = Race().IsInRun();
        if (!Have.IsRunning) Have.IsOver = false;
        if (Have.Races == 0) return;
        EXPECT_EQ(Owned(Race().ScoreItemId), Have.Points);
        EXPECT_EQ(Owned(Race().UpgradeCurrencyItemId), Have.Points);
        EXPECT_EQ(Race().CountUnlockedItems(), static_cast<int>(Have.Album.size()));
        if (!Race().IsRunning()) return;
        const auto timer = Race().GetCurrentAttemptProcess();
        const double held = Owned(Race().AttemptsItemId);
        const double waited = timer ? Account::Refill - (timer->EndTime - game.Now).TotalSeconds() : 0;
        EXPECT_NEAR(held * Account::Refill + waited, Have.Waited(), 120);
    }

    std::mt19937 Chance{3};
    Account Have, Saved;
};

TEST_F(RunWeeksTest, AttemptsAlbumAndPointsAddUp) {
    game.Now = {2026, 2, 7};
    Have.At = game.Now;
    Watch();
    int finished = 0;
    for (int step = 0; step < 600; ++step) {
        SCOPED_TRACE(testing::Message() << "step " << step << ", " << game.Now.ToText());
        const int what = Chance() % 7;
        if (what < 2) Run();
        if (what == 2 || what == 3) finished += Have.IsRunning, Stop();
        if (what == 4 || what == 5) GoHome();
        if (what == 6) Leave();
        Play(Between(0, 3));
        ExpectThatAllAddsUp();
        ASSERT_FALSE(HasFailure());
    }
    EXPECT_GT(Have.Races, 1);
    EXPECT_GT(finished, 10);
    EXPECT_GT(Have.Album.size(), 10u);

    Race().ReturnFromRun();
    Play(8);
    CloseWindow();
    game.Seconds(1);
    GetService<PopupService>().CloseAllPopup();  // of others, who waited for that
    game.Seconds(2);
    EXPECT_EQ(GetService<BiomeService>().BiomeType(), BiomeType::Starter);
    EXPECT_TRUE(GetService<InputService>().InputAllowed());
    EXPECT_TRUE(GetService<UIService>().GetInactiveCanvasNames().empty());
}

}  // namespace
