#include "core/services/PreloadingService.h"

#include "core/localization/StringTable.h"
#include "support/StartedGame.h"

using namespace game;

namespace {

class Librarian : public PreloadingService {
 public:
    std::vector<std::string> Tables, Prefabs;
    std::vector<std::pair<std::int64_t, std::int64_t>> Reports;

    InitializePriority Priority() const override { return InitializePriority::Init; }

 private:
    Routine Load() override {
        OnDownloadProgressUpdated.Add(
            this, [this](std::int64_t total, std::int64_t done) { Reports.emplace_back(total, done); });
        co_await PreloadData<StringTable>(
            {"xx"}, {this, [this](Shared<const StringTable> table) { Tables.push_back(table->Name()); }});
        co_await PreloadPrefabs(
            {"trials"}, {this, [this](Template<SceneObject> prefab) { Prefabs.push_back(prefab.Name()); }});
    }
};

TEST_F(StartedGame, AServiceIsReadyWhenItsContentIsLoaded) {
    auto& librarian = ServiceCore::Instance->RegisterService<Librarian>();
    ServiceCore::Instance->Initialize();
    ASSERT_TRUE(game.Until([&] { return librarian.IsInitialized(); }));
    EXPECT_EQ(librarian.Tables, (std::vector<std::string>{"xx/General", "xx/Notifications"}));
    EXPECT_EQ(librarian.Prefabs, (std::vector<std::string>{"TrialStone", "TrialLeaf"}));
    ASSERT_GE(librarian.Reports.size(), 2u);
    EXPECT_EQ(librarian.Reports[0], (std::pair<std::int64_t, std::int64_t>(0, 0))) << "all content is here";
}

}  // namespace
