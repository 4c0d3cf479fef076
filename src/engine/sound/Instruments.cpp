#include "engine/sound/Instruments.h"

#include <cmath>
#include <cstring>

#include "engine/app/Files.h"
#include "engine/describe/NameOf.h"

namespace engine {

std::filesystem::path FileOfNote(const std::filesystem::path& folder, Waveform instrument, int pitch) {
    return folder / (NameOf(instrument) + "_" + std::to_string(pitch) + ".pcm");
}

const RecordedNote& Instruments::Nearest(Waveform instrument, float pitch) {
    constexpr int Farthest = 24;
    const int wanted = static_cast<int>(std::lround(pitch));
    auto [place, isNew] = _notes.try_emplace({instrument, wanted});
    RecordedNote& note = place->second;
    for (int away = 0; isNew && note.Samples.empty() && away <= 2 * Farthest; ++away) {
        // 0, 1 above, 1 below, 2 above ...
        note.Pitch = wanted + (away % 2 ? (away + 1) / 2 : -away / 2);
        const auto file = FileOfNote(_folder, instrument, note.Pitch);
        std::error_code none;
        if (!std::filesystem::exists(file, none)) continue;
        const std::string bytes = ReadFile(file).value_or("");
        note.Samples.resize(bytes.size() / sizeof(std::int16_t));
        std::memcpy(note.Samples.data(), bytes.data(), note.Samples.size() * sizeof(std::int16_t));
    }
    return note;
}

}  // namespace engine
