#pragma once

#include <string>
#include <vector>

#include "core/Engine.h"
#include "core/items/CountedItem.h"
#include "core/items/Price.h"
#include "core/statistics/StatisticCondition.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Template.h"
#include "ui/adverts/AdPlacement.h"

namespace game {

struct BeautifyObjectData;

/// Another premium object that wakes along with one, so many seconds after it and those named before.
struct BeautifyObjectPreviewConnected {
    std::string BeautifyObjectIdentifier;
    double WaitingTime = 0;
    BOOST_DESCRIBE_CLASS(BeautifyObjectPreviewConnected, (), (BeautifyObjectIdentifier, WaitingTime), (), ())
};

enum class BeautifyObjectPreviewPriceType : std::int32_t { IAP = 0, Video = 1, InventoryItem = 2 };
BOOST_DESCRIBE_ENUM(BeautifyObjectPreviewPriceType, IAP, Video, InventoryItem)

/// One way to pay for a premium object: with an item that the player has, or with adverts, which count in an
/// item of their own until there are enough. What costs real money has no item.
struct BeautifyObjectPreviewPriceData : Price {
    BeautifyObjectPreviewPriceType PriceType = BeautifyObjectPreviewPriceType::InventoryItem;
    AdPlacement VideoPlacementName;
    std::string ProductId;  // of what costs real money, in the store
    BOOST_DESCRIBE_CLASS(BeautifyObjectPreviewPriceData, (Price), (PriceType, VideoPlacementName, ProductId),
                         (), ())

    void CheckContent() const;
};

/// What makes a park object a premium one: it sleeps until the player buys its package. That holds the items
/// that its second stage costs, which nothing else gives, so it is built by itself then.
struct BeautifyObjectPreviewData {
    StatisticCondition UnlockedBy;      // from then on it is offered
    OrNone<Sprite> PreviewDisplayIcon;  // of its marker; without one it has none, and somebody else offers it
    /// Sells it in place of `PopupBeautifyObjectPreview`, and gets the same data.
    OrNone<Template<SceneObject>> PreviewPopupPrefab;
    std::vector<BeautifyObjectPreviewConnected> BeautifyObjectPreviewConnected;
    std::vector<BeautifyItem> BeautifyObjectPreviewRewardData;  // the package
    std::vector<BeautifyObjectPreviewPriceData> BeautifyObjectPreviewPriceData;
    BOOST_DESCRIBE_CLASS(BeautifyObjectPreviewData, (),
                         (UnlockedBy, PreviewDisplayIcon, PreviewPopupPrefab, BeautifyObjectPreviewConnected,
                          BeautifyObjectPreviewRewardData, BeautifyObjectPreviewPriceData),
                         (), ())

    /// What counts the purchases of an object.
    static std::string BoughtStatistic(const std::string& identifier) { return "Preview_Buy_" + identifier; }
    /// Throws where it is such an object, and everybody needs it, whether they buy something or not.
    static void CheckNeeded(const std::string& identifier);
    /// Throws where a purchase would not build the object.
    void CheckObject(const BeautifyObjectData& object) const;
};

}  // namespace game
