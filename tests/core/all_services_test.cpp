#include <gtest/gtest.h>

#include "core/services/ServiceCore.h"
#include "engine/base/ClassName.h"
#include "support/StartedGame.h"

using namespace game;

namespace {

/// Whoever asks for a service that is missing fails, so all of them are there from the start, also those with
/// nothing to do yet.
TEST(AllServicesTest, EveryServiceIsThereAndStartsInItsStage) {
    const std::map<int, std::set<std::string>> expected{
        {-100, {"NetworkService", "SaveService", "LocalizationService"}},
        {0,
         {"AppRatingService", "AppsFlyerService", "BeautifyService", "ComicService", "CustomizationService",
          "DisplayService", "InventoryService", "LeaderboardService", "MergeGridService",
          "MergeInventoryService", "NotificationService", "PopupService", "StoryService",
          "RandomMergeBubbleSpawnService", "UnlockService", "SpawnRandomPayBlockedObjectService",
          "WebSocketService"}},
        {100, {"AdMediationService", "AnimalService",       "AnnounceService",     "AvatarService",
               "CutsceneService",    "EffectService",       "EventService",        "CalendarMissionService",
               "FirebaseService",    "GuildService",        "IAPService",          "InputService",
               "OfferService",       "ProcessService",      "QuestService",        "ShopService",
               "SoundService",       "TutorialService",     "SpecialQuestService", "TarrowinMergeShopService",
               "VisitorService",     "WateringPlantService"}},
        {110, {"HapticService"}},
        {1000,
         {"UIService",
          "SpriteService",
          "StatisticService",
          "MergeCameraService",
          "BiomeService",
          "GarbageService",
          "EnergyRegeneration",
          "EventPopups",
          "EventCards",
          "OfferPopups",
          "ParkNotices",
          "PremiumObjects",
          "NextBuildGuide",
          "StageMarkers",
          "NextBuildGuide",
          "ParkWishEntry",
          "StageQuests",
          "SkinChoice",
          "PlayerProfile",
          "PopupGate",
          "PurchaseNotices",
          "TrialStore",
          "ParkPackages",
          "Reminders",
          "RewardFlights",
          "SaveNotices",
          "ServerNotices",
          "Celebrations",
          "CastService",
          "Bubbles",
          "Locks",
          "QuestEntries",
          "WaitingRewards",
          "IdleHint",
          "ParkWishEntry",
          "CalendarMissionEntry"}},
    };
    Game game;
    ASSERT_TRUE(game.Until(HasStarted, 1)) << "a start without anything to wait for is short";
    std::map<int, std::set<std::string>> found;
    for (auto& service : ServiceCore::Instance->Services()) {
        auto* initializable = dynamic_cast<IInitializableService*>(service.Get());
        int stage = initializable ? static_cast<int>(initializable->Priority()) : 1000;
        found[stage].insert(ClassName(*service));
        if (stage <= 100) EXPECT_TRUE(initializable->IsInitialized()) << ClassName(*service);
    }
    EXPECT_EQ(found, expected);
}

}  // namespace
