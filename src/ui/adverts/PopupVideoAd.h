#pragma once

#include <string>

#include "core/items/IAdMediationReward.h"
#include "engine/paint/Picture.h"
#include "ui/adverts/AdPlacement.h"
#include "ui/popup/Popup.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace game {

class VideoButton;

struct VideoAdPopupData {
    PopupType Type = PopupType::Default;
    AdPlacement Placement;
    Shared<IAdMediationReward> AdReward;
    std::string Title, Description;  // without them the popup has words of its own
    Sprite AdditionalImageSprite;
};

/// Offers an item for watching an advert, as often as the player likes. Items of the inventory it gives
/// itself; of any other reward it only tells.
class PopupVideoAd : public Popup<VideoAdPopupData> {
 public:
    Signal<const Shared<IAdMediationReward>&> OnVideoRewarded;

    PopupManner Manner() const override { return {.ClosedBeforeClip = true}; }

 private:
    void Fill() override;
    void Reward();

    Ref<Text> _title, _text;
    Ref<Image> _picture;
    Ref<VideoButton> _videoButton;
    BOOST_DESCRIBE_CLASS(PopupVideoAd, (BasePopup), (), (), (_title, _text, _picture, _videoButton))
};

}  // namespace game
