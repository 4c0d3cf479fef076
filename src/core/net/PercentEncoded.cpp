#include "core/net/PercentEncoded.h"

#include <cctype>

namespace game {

std::string PercentEncoded(std::string_view text) {
    constexpr char Digits[] = "0123456789ABCDEF";
    std::string encoded;
    for (char c : text) {
        auto byte = static_cast<unsigned char>(c);
        if (byte < 0x80 &&
            (std::isalnum(byte) || std::string_view("-._~").find(c) != std::string_view::npos)) {
            encoded += c;
        } else {
            encoded.append({'%', Digits[byte >> 4], Digits[byte & 15]});
        }
    }
    return encoded;
}

}  // namespace game
