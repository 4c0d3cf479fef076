#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "guilds/GuildRecords.h"

namespace engine {
class Text;
}

namespace game {

/// A line of the guild's history, small among the messages of the chat.
class GuildHistoryEntryViewModel : public Component {
 public:
    void CheckContent() const;
    const Shared<HistoryEntry>& Record() const { return _historyEntry; }
    void SetRecord(const Shared<HistoryEntry>& entry);
    /// For names that were not known yet.
    void Refresh();

 private:
    Ref<Text> _textMessage, _textSendDate;
    BOOST_DESCRIBE_CLASS(GuildHistoryEntryViewModel, (Component), (), (), (_textMessage, _textSendDate))

    Shared<HistoryEntry> _historyEntry;
};

}  // namespace game
