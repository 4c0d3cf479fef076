#pragma once

#include <any>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "core/Engine.h"
#include "engine/base/Callback.h"
#include "engine/base/Map.h"
#include "engine/describe/TypeTable.h"

namespace game {

/// A record that the open line carries, as its ends need to know it.
struct PacketType {
    /// The files that call this include "engine/describe/Register.h".
    template <class Packet>
    static PacketType Of() {
        return {TypeName<Packet>(), TableOf<Packet>,
                [](std::any& packet) -> void* { return &packet.emplace<Packet>(); }};
    }

    std::string_view Name;
    TypeOf Table = nullptr;
    void* (*Make)(std::any& packet) = nullptr;
};

/// A service to which the server speaks on the open line.
class IWebSocketPacketProvider {
 public:
    virtual ~IWebSocketPacketProvider() = default;
    /// The service's packets, each with the number by which the server knows it:
    /// `{{100, PacketType::Of<GuildJoinedPacket>()}}`
    virtual Map<std::int32_t, PacketType> GetPacketRegistry() const = 0;
};

/// Knows the packets of the open line, and how they are written: `1-~#{"UserJWT":"…"}`.
class PacketRegistry {
 public:
    /// Throws when the number or the type is taken.
    void RegisterPacket(std::int32_t id, const PacketType& type);

    struct Parsed {
        std::string_view Name;
        std::any Packet;
    };
    /// None when the text is no packet. Throws when it is one that nobody has registered.
    std::optional<Parsed> ParsePacket(std::string_view text) const;
    /// Throws when nobody has registered the type.
    template <class Packet>
    std::string Serialize(const Packet& packet) const {
        return Write(TypeName<Packet>(), TableOf<Packet>(), &packet);
    }

    /// A handler for `WebSocketService::OnReceivePacket` that passes over all packets but those of one type:
    /// `CreateHandler<GuildJoinedPacket>(this, &GuildService::Joined)`.
    template <class Packet, class Object, class Function>
    static Callback<const std::any&> CreateHandler(Object* owner, Function function) {
        return {owner, [handler = Callback<const Packet&>(owner, function)](const std::any& packet) {
                    if (auto* known = std::any_cast<Packet>(&packet)) handler(*known);
                }};
    }

 private:
    std::string Write(std::string_view type, const TypeTable& table, const void* packet) const;

    Map<std::int32_t, PacketType> _idToPacket;
    Map<std::string_view, std::int32_t> _packetToIds;
};

}  // namespace game
