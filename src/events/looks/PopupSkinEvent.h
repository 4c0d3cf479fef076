#pragma once

#include "engine/base/Map.h"
#include "events/looks/EventBaseSkinEvent.h"
#include "ui/popup/PageManner.h"
#include "ui/popup/Popup.h"

namespace engine {
class Animation;
class Image;
class ScrollView;
class Slider;
class Text;
}  // namespace engine

namespace game {

class PopupSkinEventElement;

struct SkinEventShopData {
    PopupType Type = PopupType::NonStackable;
    Ref<EventBaseSkinEvent> SkinEvent;
};

/// The landmarks that can dress up for the season, the cheapest first, and what lies at the end of it. As
/// soon as one is bought the popup closes and leads to it.
class PopupSkinEvent : public Popup<SkinEventShopData> {
 public:
    PopupManner Manner() const override { return PageManner(); }

 private:
    void Fill() override;
    void AddElements();
    void AddRewards();
    void ShowTimeLeft();
    void ClickOnBuy(const SkinElementTemplate& element, PopupSkinEventElement& card);
    Routine ShowPurchase(float progressBefore, std::int32_t price);
    Routine ShowGift(std::int32_t step);
    void Play();

    Ref<Text> _titleText, _timerText, _resourceText;
    Ref<Image> _resourceIcon;
    Ref<Slider> _progressBar;
    Ref<SceneObject> _timer, _scenery, _petals, _rewardContainer, _finalReward;
    Ref<ScrollView> _looks;
    Template<PopupSkinEventElement> _elementPrefab;
    Template<Animation> _rewardPrefab;  // which plays when the gift is reached
    Ref<Button> _playButton;
    float _progressTimePerStep = 0.7f;  // in which the bar fills and the price goes, in seconds
    BOOST_DESCRIBE_CLASS(PopupSkinEvent, (BasePopup), (), (),
                         (_timer, _titleText, _timerText, _resourceText, _resourceIcon, _progressBar,
                          _scenery, _petals, _rewardContainer, _finalReward, _looks, _elementPrefab,
                          _rewardPrefab, _playButton, _progressTimePerStep))

    Map<std::int32_t, Ref<Animation>> _gifts;  // on the bar, by the steps that bring them
};

}  // namespace game
