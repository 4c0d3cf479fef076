// Plays single notes of a few instruments and writes each to a file of its own, from which the game's sounds
// and music are made: `make_instruments SOUND_FONT FOLDER`. Part of the build; src/engine/sound/Instruments.h
// reads the files.

#include <fluidsynth.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <memory>
#include <stdexcept>

#include "engine/app/Files.h"
#include "engine/sound/Instruments.h"
#include "engine/sound/Sound.h"

namespace {

using namespace engine;

struct Recording {
    Waveform Wave;
    int Program;  // among those that all sound fonts have
    int Lowest, Highest;
    float Seconds;
};
constexpr Recording Recordings[] = {
    {Waveform::Kalimba, 108, 60, 96, 2}, {Waveform::Marimba, 12, 54, 96, 1},
    {Waveform::Vibes, 11, 53, 89, 2.2f}, {Waveform::Guitar, 24, 40, 76, 1.8f},
    {Waveform::Bass, 32, 28, 52, 2.2f},  {Waveform::Flute, 73, 60, 96, 2.4f},
};
constexpr int Apart = 6;  // semitones; a note played so much higher or lower still sounds like itself

class Player {
 public:
    explicit Player(const char* soundFont) {
        fluid_settings_setnum(_settings.get(), "synth.sample-rate", Sound::Rate);
        fluid_settings_setint(_settings.get(), "synth.reverb.active", 0);
        fluid_settings_setint(_settings.get(), "synth.chorus.active", 0);
        fluid_settings_setnum(_settings.get(), "synth.gain", 0.8);
        _synth.reset(new_fluid_synth(_settings.get()));
        if (fluid_synth_sfload(_synth.get(), soundFont, 1) < 0)
            throw std::runtime_error(std::string(soundFont) + " cannot be read");
    }

    /// From where it is first heard, as loud as it can be.
    std::vector<std::int16_t> Play(const Recording& instrument, int pitch) {
        fluid_synth_all_sounds_off(_synth.get(), 0);
        fluid_synth_program_change(_synth.get(), 0, instrument.Program);
        fluid_synth_noteon(_synth.get(), 0, pitch, 100);
        std::vector<float> left(static_cast<std::size_t>((instrument.Seconds + 0.1f) * Sound::Rate)),
            right = left;
        fluid_synth_write_float(_synth.get(), static_cast<int>(left.size()), left.data(), 0, 1, right.data(),
                                0, 1);
        fluid_synth_noteoff(_synth.get(), 0, pitch);

        float peak = 0;
        for (float sample : left) peak = std::max(peak, std::abs(sample));
        if (peak == 0) throw std::runtime_error("An instrument is silent");
        auto begin =
            std::find_if(left.begin(), left.end(), [&](float s) { return std::abs(s) > peak / 200; });
        std::vector<std::int16_t> note;
        for (; begin != left.end() && note.size() < instrument.Seconds * Sound::Rate; ++begin) {
            note.push_back(static_cast<std::int16_t>(*begin / peak * 32'000));
        }
        return note;
    }

 private:
    std::unique_ptr<fluid_settings_t, void (*)(fluid_settings_t*)> _settings{new_fluid_settings(),
                                                                             delete_fluid_settings};
    std::unique_ptr<fluid_synth_t, void (*)(fluid_synth_t*)> _synth{nullptr, delete_fluid_synth};
};

}  // namespace

/// Newer versions of the synthesizer's libraries keep a little memory to the end.
extern "C" const char* __lsan_default_suppressions() { return "leak:libglib-2.0"; }

int main(int count, char** arguments) {
    if (count != 3) return std::fprintf(stderr, "Usage: make_instruments SOUND_FONT FOLDER\n"), 2;
    try {
        Player player(arguments[1]);
        for (auto& instrument : Recordings) {
            for (int pitch = instrument.Lowest; pitch <= instrument.Highest; pitch += Apart) {
                auto note = player.Play(instrument, pitch);
                std::string_view bytes(reinterpret_cast<const char*>(note.data()), note.size() * 2);
                if (!WriteFile(FileOfNote(arguments[2], instrument.Wave, pitch), bytes))
                    throw std::runtime_error("The notes cannot be written");
            }
        }
        return 0;
    } catch (const std::exception& error) {
        return std::fprintf(stderr, "problem: %s\n", error.what()), 1;
    }
}
