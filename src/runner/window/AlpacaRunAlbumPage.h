#pragma once

#include <string>
#include <vector>

#include "engine/scene/Template.h"
#include "runner/event/AlbumReward.h"
#include "ui/widgets/TabPage.h"

namespace engine {
class Button;
class Image;
class Slider;
class Text;
}  // namespace engine

namespace game {

class AlpacaRunAlbumItem;
class AlpacaRunAlbumItemGroup;
class EventAlpacaRun;

/// A category of the album: its finds, those that can be found now first, and below them what the complete
/// page is rewarded with, until the player has it. It is filled when it is seen for the first time.
class AlpacaRunAlbumPage : public TabPage {
 public:
    void Setup(EventAlpacaRun& event, const CollectibleItemCategory& category);
    void Started() override;

 private:
    using Items = std::vector<Shared<const CollectibleItem>>;

    void AddGroups();
    void AddGroup(const std::string& name, const Items& items);
    void RefreshItemRewardIndicators();
    void OnAlbumItemClicked(const AlpacaRunAlbumItem& clicked);
    void ShowReward();
    void HideReward();
    void ClaimReward();

    Ref<Area> _albumScrollViewport;
    Ref<SceneObject> _albumItemGroupContainer, _rewardContainer;
    Template<AlpacaRunAlbumItemGroup> _albumItemGroupPrefab;
    Ref<Button> _rewardClaimButton;
    Ref<Text> _rewardName, _rewardProgressLabel;
    Ref<Image> _rewardImage;
    Ref<Slider> _rewardProgress;
    BOOST_DESCRIBE_CLASS(AlpacaRunAlbumPage, (TabPage), (), (),
                         (_albumScrollViewport, _albumItemGroupContainer, _rewardContainer,
                          _albumItemGroupPrefab, _rewardClaimButton, _rewardName, _rewardProgressLabel,
                          _rewardImage, _rewardProgress))

    Ref<EventAlpacaRun> _event;
    CollectibleItemCategory _categoryData;
    Items _categoryItems;  // the plain ones first
    std::vector<Ref<AlpacaRunAlbumItem>> _unlockedItems;
};

}  // namespace game
