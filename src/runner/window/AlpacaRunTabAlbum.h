#pragma once

#include <vector>

#include "engine/scene/Template.h"
#include "ui/widgets/TabPage.h"

namespace engine {
class Area;
class ScrollView;
class Slider;
class Text;
}  // namespace engine

namespace game {

class AlpacaRunAlbumButton;
class AlpacaRunAlbumPage;
class AlpacaRunAlbumReward;
class EventAlpacaRun;
class TabControl;

/// All that was ever found: how many things that are, on a bar that pays every now and then, and below it a
/// page for each category on a tab of its own. The pages are made anew whenever the album is shown again.
class AlpacaRunTabAlbum : public TabPage {
 public:
    void Started() override;
    void Refresh() override;

 private:
    void ShowProgress();
    void MakePages();
    void RefreshRewardIndicators();
    /// The first on the bar that the player hasn't got yet, or none.
    Area* NextReward() const;

    Ref<Slider> _albumProgressBar;
    Ref<Text> _albumScore;
    Ref<ScrollView> _albumRewardsView;
    Ref<SceneObject> _albumRewardsContainer, _albumButtonContainer, _albumPageContainer;
    Ref<TabControl> _albumTabControl;
    Template<AlpacaRunAlbumReward> _albumRewardPrefab;
    Template<AlpacaRunAlbumButton> _albumButtonPrefab;
    Template<AlpacaRunAlbumPage> _albumPagePrefab;
    BOOST_DESCRIBE_CLASS(AlpacaRunTabAlbum, (TabPage), (), (),
                         (_albumProgressBar, _albumScore, _albumRewardsView, _albumRewardsContainer,
                          _albumButtonContainer, _albumPageContainer, _albumTabControl, _albumRewardPrefab,
                          _albumButtonPrefab, _albumPagePrefab))

    Ref<EventAlpacaRun> _event;
    std::vector<Ref<AlpacaRunAlbumReward>> _albumRewards;
    std::vector<Ref<AlpacaRunAlbumButton>> _albumButtons;
};

}  // namespace game
