#include <ctime>

#include "server/guilds/Guild.h"

namespace server {
namespace {

struct ChatMessage {
    std::int32_t MessageId, SenderId;
    std::int32_t ChannelId;  // each guild has one, with the guild's number
    bool Pinned;
    engine::DateTime SendDateTime;
    std::string Text;
    static constexpr std::string_view JsonNames[] = {"messageId", "senderId", "channelId",
                                                     "pinned",    "sendAt",   "text"};
};
BOOST_DESCRIBE_STRUCT(ChatMessage, (), (MessageId, SenderId, ChannelId, Pinned, SendDateTime, Text))

/// Every query for messages asks for these, and `Read` reads its rows.
const std::string Columns = "id, sender, guild, pinned, moment, text";

ChatMessage Read(const Query& query) {
    return {static_cast<std::int32_t>(query.Number(0)),         static_cast<std::int32_t>(query.Number(1)),
            static_cast<std::int32_t>(query.Number(2)),         query.Number(3) != 0,
            engine::DateTime::FromUnixSeconds(query.Number(4)), query.Text(5)};
}

ChatMessage Add(const Membership& sender, const std::string& text, Desk& desk) {
    Query query(
        desk.Database,
        "INSERT INTO guildMessages (guild, sender, moment, text) VALUES (?, ?, ?, ?) RETURNING " + Columns,
        sender.Guild, sender.Player, std::time(nullptr), text);
    query.Next();
    return Read(query);
}

Answer Say(const Request& request, Desk& desk) {
    const Membership own = OwnMembership(request, desk);
    if (!IsMessage(request.Body)) throw Refusal{400, "This is no message"};
    const ChatMessage message = Add(own, request.Body, desk);
    // The last 200 stay, and what is pinned.
    desk.Database.Run(
        "DELETE FROM guildMessages WHERE guild = ?1 AND pinned = 0 AND id <="
        " (SELECT id FROM guildMessages WHERE guild = ?1 ORDER BY id DESC LIMIT 1 OFFSET 200)",
        own.Guild);
    TellMembers(own.Guild,
                GuildGotNewMessagePacket{message.MessageId, message.SenderId, message.ChannelId,
                                         message.Pinned, message.Text},
                desk);
    return Json(message);
}

Answer Chat(const Request& request, Desk& desk) {
    std::vector<ChatMessage> messages;
    Query query(desk.Database, "SELECT " + Columns + " FROM guildMessages WHERE guild = ? ORDER BY id",
                OwnMembership(request, desk).Guild);
    while (query.Next()) messages.push_back(Read(query));
    return Json(messages);
}

/// Changes whether a message is pinned; false when it already was so.
bool SetPinned(const Membership& own, std::int32_t message, bool pinned, Desk& desk) {
    Query known(desk.Database, "SELECT pinned FROM guildMessages WHERE id = ? AND guild = ?", message,
                own.Guild);
    if (!known.Next()) throw Refusal{404, "This guild has no such message"};
    if ((known.Number(0) != 0) == pinned) return false;
    desk.Database.Run("UPDATE guildMessages SET pinned = ? WHERE id = ?", pinned, message);
    return true;
}

Answer Pin(const Request& request, Desk& desk) {
    constexpr int MostPinned = 5;
    const Membership own = OwnMembership(request, desk, MemberRole::MODERATOR);
    const std::int32_t message = ToNumber(request.Path[2]);
    if (!SetPinned(own, message, true, desk)) return {};
    Query pinned(desk.Database, "SELECT count(*) FROM guildMessages WHERE guild = ? AND pinned", own.Guild);
    pinned.Next();
    if (pinned.Number(0) > MostPinned) throw Refusal{409, "No more messages can be pinned"};
    TellMembers(own.Guild, GuildChatPinMessagePacket{message, own.Guild}, desk);
    return {};
}

Answer Unpin(const Request& request, Desk& desk) {
    const Membership own = OwnMembership(request, desk, MemberRole::MODERATOR);
    const std::int32_t message = ToNumber(request.Path[2]);
    if (SetPinned(own, message, false, desk))
        TellMembers(own.Guild, GuildChatUnPinMessagePacket{message, own.Guild}, desk);
    return {};
}

const Route Routes[] = {
    {"GET", "chat", Chat},
    {"POST", "chat", Say},
    {"PUT", "chat/pin/*", Pin},
    {"PUT", "chat/unpin/*", Unpin},
};

}  // namespace

const std::span<const Route> GuildChatApi = Routes;

}  // namespace server
