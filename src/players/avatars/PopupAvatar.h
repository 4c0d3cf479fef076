#pragma once

#include <vector>

#include "engine/scene/Template.h"
#include "players/avatars/AvatarTemplate.h"
#include "ui/popup/Popup.h"

namespace game {

class AvatarChoice;

/// Where the player chooses a face and a frame for it. Each face is seen in the chosen frame, and each frame
/// around the chosen face. What was touched last is marked at once; without a connection that is taken back,
/// and the player told why.
class PopupAvatar : public Popup<> {
    void Fill() override;

    void AddFaces();
    void AddFrames();
    void ChooseFace(const Shared<const AvatarTemplate>& face);
    void ChooseFrame(const Shared<const FrameTemplate>& frame);
    void FaceAnswered(std::int32_t identifier, bool succeeded);
    void FrameAnswered(std::int32_t identifier, bool succeeded);
    void SayWhy();
    void ShowOwn();
    void ShowChoice();

    Template<AvatarChoice> _faceChoice, _frameChoice;
    Ref<SceneObject> _containerAvatars, _containerFrames;
    BOOST_DESCRIBE_CLASS(PopupAvatar, (BasePopup), (), (),
                         (_faceChoice, _frameChoice, _containerAvatars, _containerFrames))

    Shared<const AvatarTemplate> _face;  // chosen, as is the frame
    Shared<const FrameTemplate> _frame;
    Ref<AvatarChoice> _touched;  // last
    std::vector<std::pair<Shared<const AvatarTemplate>, Ref<AvatarChoice>>> _faces;
    std::vector<std::pair<Shared<const FrameTemplate>, Ref<AvatarChoice>>> _frames;
};

}  // namespace game
