#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "guilds/GuildRecords.h"

namespace engine {
class Button;
class Text;
}  // namespace engine

namespace game {

class PlayerCard;

/// A player who would like to join the guild, and what can be answered. Who is declined leaves the service's
/// list, and with that the screen.
class GuildRecruitmentOfGuildViewModel : public Component {
 public:
    void SetData(const Shared<Recruitment>& recruitment);
    std::int32_t Applicant() const { return _recruitment->UserId; }

    void Created() override;

 private:
    void OnClickBlock();

    Ref<PlayerCard> _player;
    Ref<Text> _textLevel, _textTime, _textRecruitment;
    Ref<Button> _buttonAccept, _buttonDecline, _buttonBlock;
    BOOST_DESCRIBE_CLASS(GuildRecruitmentOfGuildViewModel, (Component), (), (),
                         (_player, _textLevel, _textTime, _textRecruitment, _buttonAccept, _buttonDecline,
                          _buttonBlock))

    Shared<Recruitment> _recruitment;
};

}  // namespace game
