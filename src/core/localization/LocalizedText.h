#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// Gives the `Text` on its object the words of a string table, in the player's language. Prefabs use it for
/// what never changes, such as titles and buttons; the tables' tags are read as markup.
class LocalizedText : public Component {
 public:
    void Created() override;
    void CheckContent() const;

 private:
    void Show();

    std::string _table, _key;
    BOOST_DESCRIBE_CLASS(LocalizedText, (Component), (), (), (_table, _key))
};

}  // namespace game
