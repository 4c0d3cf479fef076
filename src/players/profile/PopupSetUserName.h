#pragma once

#include <string>

#include "ui/popup/Popup.h"

namespace engine {
class Group;
class TextField;
}  // namespace engine

namespace game {

/// Asks the player for the name under which others meet them.
class PopupSetUserName : public Popup<> {
    void Fill() override;

    void NameEdited(const std::string& name);
    Routine SetName();

    Ref<Group> _content;
    Ref<Button> _setUserNameButton;
    Ref<TextField> _userNameInputField;
    BOOST_DESCRIBE_CLASS(PopupSetUserName, (BasePopup), (), (),
                         (_content, _setUserNameButton, _userNameInputField))
};

}  // namespace game
