#include "core/save/Crypt.h"

#include "core/Engine.h"
#include "engine/base/Utf8.h"

namespace game {

std::string Crypt(std::string_view text) {
    constexpr char32_t Key = 0x5A;           // players' files depend on it
    constexpr char32_t FirstPair = 0x10000;  // letters from here on are two units of ten bits each
    std::string result;
    result.reserve(text.size() * 2);
    while (!text.empty()) {
        if (static_cast<unsigned char>(text.front()) < 0x80) {  // nearly all of a save
            result += static_cast<char>(text.front() ^ Key);
            text.remove_prefix(1);
            continue;
        }
        char32_t letter = TakeLetter(text);
        AppendLetter(result, letter < FirstPair ? letter ^ Key
                                                : FirstPair + ((letter - FirstPair) ^ (Key << 10 | Key)));
    }
    return result;
}

}  // namespace game
