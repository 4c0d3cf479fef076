#include "core/net/push/PacketRegistry.h"

#include <charconv>

#include "engine/describe/Json.h"

namespace game {
namespace {

constexpr std::string_view Separator = "-~#";

}  // namespace

void PacketRegistry::RegisterPacket(std::int32_t id, const PacketType& type) {
    if (_idToPacket.Contains(id) || _packetToIds.Contains(type.Name))
        throw std::logic_error("[WebSocket] The packet " + std::string(type.Name) + " or its number " +
                               std::to_string(id) + " is registered already");
    _idToPacket[id] = type;
    _packetToIds[type.Name] = id;
}

std::optional<PacketRegistry::Parsed> PacketRegistry::ParsePacket(std::string_view text) const {
    const std::size_t end = text.find(Separator);
    if (end == std::string_view::npos) return {};
    std::int32_t id = 0;
    const char* endOfId = text.data() + end;
    const auto number = std::from_chars(text.data(), endOfId, id);
    if (number.ec != std::errc() || number.ptr != endOfId) return {};
    const PacketType* type = _idToPacket.Find(id);
    if (!type) throw std::runtime_error("[WebSocket] No package found for id " + std::to_string(id));

    Parsed parsed{type->Name, {}};
    const auto problems =
        ReadText(text.substr(end + Separator.size()), type->Table(), type->Make(parsed.Packet));
    if (!problems.empty()) return {};
    return parsed;
}

std::string PacketRegistry::Write(std::string_view type, const TypeTable& table, const void* packet) const {
    const std::int32_t* id = _packetToIds.Find(type);
    if (!id) throw std::logic_error("[WebSocket] No Id for packet type " + std::string(type) + " found");
    return std::to_string(*id).append(Separator) + WriteText(table, packet);
}

}  // namespace game
