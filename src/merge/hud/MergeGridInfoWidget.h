#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "merge/objects/BaseMergeObject.h"

namespace engine {
class Button;
class Image;
class Text;
}  // namespace engine

namespace game {

class AdvertButton;
class OfferButton;

/// The bar below the board: what the selected thing is, and what can be done with it. It follows the
/// selection and the thing by itself; what it says of each is up to `BarContentFor`.
class MergeGridInfoWidget : public Component {
 public:
    void Created() override;

 private:
    void FollowSelection();
    void Refresh();
    void Describe(const BaseMergeObject& thing);
    void OpenInfo();

    Ref<SceneObject> _baseInfoObject, _objectInfoObject;  // with nothing selected, and else
    Ref<Image> _picture;
    Ref<SceneObject> _bubble, _web, _lock;  // over the picture, as on the board
    Ref<Text> _objectInfoHeaderText, _objectInfoText;
    Ref<Button> _buttonInfo;
    Ref<OfferButton> _buttonPrice, _buttonSell, _buttonDelete, _buttonText, _popBubbleButton;
    Ref<AdvertButton> _videoButton, _specialVideoButton;
    BOOST_DESCRIBE_CLASS(MergeGridInfoWidget, (Component), (), (),
                         (_baseInfoObject, _objectInfoObject, _picture, _bubble, _web, _lock,
                          _objectInfoHeaderText, _objectInfoText, _buttonInfo, _buttonPrice, _buttonSell,
                          _buttonDelete, _buttonText, _popBubbleButton, _videoButton, _specialVideoButton))

    Shared<BaseMergeObject> _thing;  // the selected one, or none
    Shared<Owner> _following;        // its signals, until another is selected
    bool _isCarried = false;         // what was selected until now, and soon something is again
};

}  // namespace game
