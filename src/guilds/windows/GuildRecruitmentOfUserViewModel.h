#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "guilds/GuildRecords.h"

namespace engine {
class Button;
class Text;
}  // namespace engine

namespace game {

class GuildLine;

/// A guild's invitation, with what the player can answer, or the player's own application. One whose guild is
/// unknown shows its words, and can't be answered. What is declined, or can't be accepted any more, leaves
/// the service's list, and with that the screen.
class GuildRecruitmentOfUserViewModel : public Component {
 public:
    void SetData(const Shared<Recruitment>& recruitment);
    std::int32_t GuildId() const { return _recruitment->Guild->Id; }

    void Created() override;

 private:
    void OnClickAccept();
    void OnClickDecline();
    void OnClickBlock();

    Ref<GuildLine> _guildLine;
    Ref<Text> _textTime, _textRecruitment;
    Ref<SceneObject> _containerButtons;
    Ref<Button> _buttonAccept, _buttonDecline, _buttonBlock;
    BOOST_DESCRIBE_CLASS(GuildRecruitmentOfUserViewModel, (Component), (), (),
                         (_guildLine, _textTime, _textRecruitment, _containerButtons, _buttonAccept,
                          _buttonDecline, _buttonBlock))

    Shared<Recruitment> _recruitment;
    RoutineHandle _accepting;
};

}  // namespace game
