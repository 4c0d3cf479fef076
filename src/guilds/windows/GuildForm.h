#pragma once

#include <optional>

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "guilds/GuildRecords.h"

namespace engine {
class TextField;
class Toggle;
}  // namespace engine

namespace game {

class LanguageChoice;

/// What a founder decides, and what can be changed later. The prefab "GuildForm" has the fields, with the
/// server's limits.
class GuildForm : public Component {
 public:
    /// While it is being written.
    Signal<const std::string&> OnTagChanged;

    void Show(const GuildMetadata& guild);
    /// Somebody else has changed the guild meanwhile. What the player has not written over shows it, so that
    /// it isn't undone with their own change.
    void Follow(const GuildMetadata& guild);
    /// What is written there; none while a field is empty, which it says.
    std::optional<GuildPostData> Read() const;
    /// Says why the server has refused it. The field that is to blame gets its value in `present`, which for
    /// a founder is none.
    void Refuse(std::int64_t code, const GuildMetadata& present = {});

    void Created() override;

 private:
    void Refuse(TextField& field, const std::string& present, const std::string& reason);

    Ref<TextField> _inputTag, _inputName, _inputDesc;
    Ref<LanguageChoice> _dropdownLanguage;
    Ref<Toggle> _allowInstantJoin;
    BOOST_DESCRIBE_CLASS(GuildForm, (Component), (), (),
                         (_inputTag, _inputName, _inputDesc, _dropdownLanguage, _allowInstantJoin))

    GuildMetadata _known;  // what the fields showed before the player wrote there
};

}  // namespace game
