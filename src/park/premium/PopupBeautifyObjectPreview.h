#pragma once

#include "engine/scene/Template.h"
#include "park/premium/BeautifyObjectPreviewData.h"
#include "ui/popup/Popup.h"

namespace engine {
class Text;
}

namespace game {

class BeautifyObject;
class PackageContentEntry;
class PriceDisplay;
struct BeautifyObjectData;
class VideoButton;

struct BeautifyObjectPreviewPopupData {
    Ref<game::BeautifyObject> BeautifyObject;  // one that is for sale
};

/// Sells a premium object. Night falls over the park, the object wakes, and those that belong to it do, too;
/// then a sheet comes up with what is in the package, and the ways to pay for it. While a payment waits for
/// somebody's permission, the sheet says so, and has no other. However the popup goes, all of them sleep
/// again, but for one that has been bought: that builds itself.
class PopupBeautifyObjectPreview : public Popup<BeautifyObjectPreviewPopupData> {
 public:
    PopupManner Manner() const override { return {.OpenClip = "Sheet_Open", .Melts = true}; }

 private:
    void Fill() override;
    void Offer(const BeautifyObjectPreviewPriceData& price);
    void OfferPurchase(const BeautifyObjectPreviewPriceData& price);
    void ShowMoneyPrice(const BeautifyObjectPreviewPriceData& price);
    void OfferVideo(const BeautifyObjectPreviewPriceData& price);
    void ShowVideoPrice(const BeautifyObjectPreviewPriceData& price);
    void VideoWatched(const BeautifyObjectPreviewPriceData& price);
    void Buy(const BeautifyObjectPreviewPriceData& price);
    void ShowWaiting();
    void PackageGiven(const BeautifyObjectData& object);
    Routine Leave();

    Routine Opening() override;
    Routine Closing() override;
    void LetNightFall();
    void Wake(const std::string& identifier);
    Routine ShowContents();

    const BeautifyObjectPreviewData& Package() const;

    Ref<Text> _titleText, _buyButtonTextVideo, _buyButtonTextIAP;
    Ref<SceneObject> _panel, _productEntryParent, _buttonParent, _closeParent;
    Ref<SceneObject> _buttons, _waiting;  // only one of the two is seen
    Ref<Button> _buyButtonInventory, _buyButtonIAP;
    Ref<PriceDisplay> _priceInventory;
    Ref<VideoButton> _buyButtonVideo;
    Template<PackageContentEntry> _productEntryPrefab;
    BOOST_DESCRIBE_CLASS(PopupBeautifyObjectPreview, (BasePopup), (), (),
                         (_titleText, _buyButtonTextVideo, _buyButtonTextIAP, _panel, _productEntryParent,
                          _buttonParent, _closeParent, _buttons, _waiting, _buyButtonInventory, _buyButtonIAP,
                          _priceInventory, _buyButtonVideo, _productEntryPrefab))

    Shared<const BeautifyObjectData> _sold;
    RoutineHandle _contents;
};

}  // namespace game
