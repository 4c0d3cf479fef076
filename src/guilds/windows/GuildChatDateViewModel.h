#pragma once

#include "core/Engine.h"
#include "engine/base/DateTime.h"
#include "engine/scene/Component.h"

namespace engine {
class Text;
}

namespace game {

/// Stands in the chat before the first line of a day.
class GuildChatDateViewModel : public Component {
 public:
    /// As the device's clock has it.
    void SetDay(DateTime day);

 private:
    Ref<Text> _textDate;
    BOOST_DESCRIBE_CLASS(GuildChatDateViewModel, (Component), (), (), (_textDate))
};

}  // namespace game
