#pragma once

#include <string>
#include <string_view>

namespace engine {

/// Takes the first letter off a text that is not empty. Malformed bytes become U+FFFD, one for each stretch
/// that could not be read on.
inline char32_t TakeLetter(std::string_view& text) {
    constexpr char32_t Unreadable = 0xFFFD;
    auto first = static_cast<unsigned char>(text.front());
    text.remove_prefix(1);
    if (first < 0x80) return first;
    int more = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : 1;
    if (first < 0xC2 || first > 0xF4) return Unreadable;
    char32_t code = first & (0x3F >> more);
    for (int i = 0; i < more; ++i) {
        auto next = text.empty() ? 0 : static_cast<unsigned char>(text.front());
        if ((next & 0xC0) != 0x80) return Unreadable;
        code = code << 6 | (next & 0x3F);
        text.remove_prefix(1);
    }
    constexpr char32_t smallest[] = {0, 0x80, 0x800, 0x10000};
    bool isLetter = code >= smallest[more] && code <= 0x10FFFF && (code < 0xD800 || code > 0xDFFF);
    return isLetter ? code : Unreadable;
}

inline void AppendLetter(std::string& text, char32_t code) {
    auto byte = [&](char32_t bits) { text += static_cast<char>(bits); };
    if (code < 0x80) return byte(code);
    if (code < 0x800) {
        byte(0xC0 | code >> 6);
    } else if (code < 0x10000) {
        byte(0xE0 | code >> 12);
        byte(0x80 | (code >> 6 & 0x3F));
    } else {
        byte(0xF0 | code >> 18);
        byte(0x80 | (code >> 12 & 0x3F));
        byte(0x80 | (code >> 6 & 0x3F));
    }
    byte(0x80 | (code & 0x3F));
}

inline std::u32string ToCodePoints(std::string_view text) {
    std::u32string letters;
    while (!text.empty()) letters += TakeLetter(text);
    return letters;
}

inline std::string ToUtf8(std::u32string_view letters) {
    std::string text;
    for (char32_t letter : letters) AppendLetter(text, letter);
    return text;
}

/// How long a text is as players and the server count it, in UTF-16: most emoji are two.
inline int Utf16Length(std::string_view text) {
    int length = 0;
    while (!text.empty()) length += TakeLetter(text) > 0xFFFF ? 2 : 1;
    return length;
}

/// Code points that leave no ink: spaces, line breaks, fillers, and marks that only tell how to join or show
/// others.
constexpr bool IsBlank(char32_t code) {
    constexpr struct {
        char32_t From, To;
    } blanks[] = {{0, ' '},           {0x7F, 0xA0},       {0xAD, 0xAD},      {0x34F, 0x34F},
                  {0x61C, 0x61C},     {0x115F, 0x1160},   {0x1680, 0x1680},  {0x17B4, 0x17B5},
                  {0x180B, 0x180F},   {0x2000, 0x200F},   {0x2028, 0x202F},  {0x205F, 0x206F},
                  {0x2800, 0x2800},   {0x3000, 0x3000},   {0x3164, 0x3164},  {0xFE00, 0xFE0F},
                  {0xFEFF, 0xFEFF},   {0xFFA0, 0xFFA0},   {0xFFF0, 0xFFFB},  {0x1BCA0, 0x1BCA3},
                  {0x1D159, 0x1D159}, {0x1D173, 0x1D17A}, {0xE0000, 0xE0FFF}};
    for (auto& [from, to] : blanks)
        if (code <= to) return code >= from;
    return false;
}

/// Somebody who reads it sees nothing.
inline bool IsBlank(std::string_view text) {
    while (!text.empty())
        if (!IsBlank(TakeLetter(text))) return false;
    return true;
}

}  // namespace engine
