#include <gtest/gtest.h>

#include "core/services/ServiceCore.h"
#include "engine/base/ClassName.h"
#include "support/StartedGame.h"

using namespace game;

namespace {

/// Whoever needs another service while it starts relies on that one's stage. Services without one are ready
/// as soon as they are registered.
TEST(AllServicesTest, ThoseThatLoadStartInTheirStages) {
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
    };
    Game game;
    ASSERT_TRUE(game.Until(HasStarted, 1)) << "a start without anything to wait for is short";
    std::map<int, std::set<std::string>> found;
    for (auto& service : ServiceCore::Instance->InitializableServices()) {
        const int stage = static_cast<int>(service->Priority());
        found[stage].insert(ClassName(*service));
        if (stage <= 100) EXPECT_TRUE(service->IsInitialized()) << ClassName(*service);
    }
    EXPECT_EQ(found, expected);
}

}  // namespace
