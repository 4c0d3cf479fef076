#include "engine/sound/Notes.h"

#include <charconv>
#include <cmath>
#include <stdexcept>
#include <string>

namespace engine {
namespace {

[[noreturn]] void Refuse(std::string_view word, std::string_view why) {
    throw std::invalid_argument("\"" + std::string(word) + "\" " + std::string(why));
}

/// Takes the text up to the mark, or all of it, off the front.
std::string_view Take(std::string_view& text, std::string_view marks) {
    std::size_t end = std::min(text.find_first_of(marks), text.size());
    std::string_view taken = text.substr(0, end);
    text.remove_prefix(std::min(end + 1, text.size()));
    return taken;
}

/// "C5", "F#4", "Bb3"
float Pitch(std::string_view name) {
    constexpr int steps[] = {9, 11, 0, 2, 4, 5, 7};  // from A to G
    std::string_view rest = name;
    if (rest.empty() || rest[0] < 'A' || rest[0] > 'G') Refuse(name, "is no note");
    int pitch = steps[rest[0] - 'A'];
    rest.remove_prefix(1);
    if (rest.starts_with('#')) ++pitch, rest.remove_prefix(1);
    if (rest.starts_with('b')) --pitch, rest.remove_prefix(1);
    if (rest.size() != 1 || rest[0] < '0' || rest[0] > '9') Refuse(name, "is no note");
    return static_cast<float>(pitch + 12 * (rest[0] - '0' + 1));
}

float Length(std::string_view word, std::string_view text) {
    float length = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), length);
    if (error != std::errc() || end != text.data() + text.size() || !(length >= 0.01f && length <= 1000)) {
        Refuse(word, "has no length from 0.01 to 1000");
    }
    return length;
}

/// "C4+E4:2" lasts two steps.
void ReadChord(std::string_view word, Melody& melody) {
    std::string_view length = word;
    std::string_view names = Take(length, ":");
    float steps = length.empty() ? 1 : Length(word, length);
    while (!names.empty() && names != ".") {
        melody.Notes.push_back({melody.Length, steps, Pitch(Take(names, "+"))});
    }
    melody.Length += steps;
}

}  // namespace

Melody Melody::Read(const std::vector<std::string>& lines) {
    Melody melody;
    float barStart = 0, barLength = 0;
    int bars = 0;
    auto endBar = [&] {
        float length = melody.Length - barStart;
        if (length == 0) return;
        if (++bars == 1) barLength = length;
        if (std::abs(length - barLength) > 0.001f) {
            Refuse("bar " + std::to_string(bars), "is not as long as the first");
        }
        barStart = melody.Length;
    };
    for (std::string_view line : lines) {
        bool hasBars = line.find('|') != line.npos;
        while (!line.empty()) {
            std::string_view word = Take(line, " ");
            if (word == "|") {
                endBar();
            } else if (!word.empty()) {
                ReadChord(word, melody);
            }
        }
        if (hasBars) endBar();
    }
    return melody;
}

}  // namespace engine
