#pragma once

#include <boost/describe.hpp>
#include <filesystem>
#include <string>
#include <vector>

#include "engine/sound/Sound.h"

namespace engine {

/// What a note is made of: a wave, or, from Kalimba on, a recorded instrument. Noise has a pitch too: C9
/// hisses, C4 rumbles.
enum class Waveform {
    Sine,
    Triangle,
    Square,
    Saw,
    Pluck,
    Bell,
    Wood,
    Noise,
    Kalimba,
    Marimba,
    Vibes,
    Guitar,
    Bass,
    Flute
};
BOOST_DESCRIBE_ENUM(Waveform, Sine, Triangle, Square, Saw, Pluck, Bell, Wood, Noise, Kalimba, Marimba, Vibes,
                    Guitar, Bass, Flute)
constexpr bool IsRecorded(Waveform wave) { return wave >= Waveform::Kalimba; }

/// One instrument and what it plays. Times are in seconds, lengths of notes in steps.
struct SoundLayer {
    /// "C5 E5 . G5:2 | C4+E4+G4:4": notes, a pause, a longer note and a chord, in as many lines as it takes.
    /// Bars must be equally long.
    std::vector<std::string> Notes;
    float Step = 1;   // in beats: how long a note is that does not say so
    float Start = 0;  // in beats
    Waveform Wave = Waveform::Sine;
    float Volume = 1;  // among the layers
    float Pan = 0;

    float Attack = 0.003f;
    float Decay = 0.5f;    // until the note has faded to the part of it that sustains
    float Sustain = 0;     // at 0 each note rings out, however short it is written
    float Release = 0.1f;  // for notes that sustain

    float Glide = 0;  // in semitones: how far from its pitch a note begins
    float GlideTime = 0.1f;
    float Vibrato = 0;  // in semitones
    float LowPass = 0;  // in hertz; 0 lets everything through
    float Echo = 0;     // how much of it echoes, after three quarters of a beat
    float Reverb = 0;
    float Looseness = 0;  // 1 plays like a relaxed human: a little early or late, louder or softer
};
BOOST_DESCRIBE_STRUCT(SoundLayer, (),
                      (Notes, Step, Start, Wave, Volume, Pan, Attack, Decay, Sustain, Release, Glide,
                       GlideTime, Vibrato, LowPass, Echo, Reverb, Looseness))

/// A sound or a piece of music as its author writes it.
struct SoundRecipe {
    std::vector<SoundLayer> Layers;
    float Tempo = 120;  // beats a minute
    /// Makes it music: a loop of so many beats without a seam. Layers that are shorter repeat until then.
    float LoopBeats = 0;
    /// In decibels. All sounds come out equally loud but for this, whatever their layers' volumes. Music is
    /// heard while it is made, before anybody can know how loud it will get: its layers are only turned up by
    /// this.
    float Loudness = 0;
    /// What is heard often gets several takes, of which never the same plays twice running. The lines of a
    /// layer's notes are then one for each of them, or one for all.
    std::int32_t Takes = 1;

    bool IsMusic() const { return LoopBeats > 0; }
    float Gain() const;  // that `Loudness` means
};
BOOST_DESCRIBE_STRUCT(SoundRecipe, (), (Layers, Tempo, LoopBeats, Loudness, Takes))

/// How long the recipe plays; all its takes are equally long. Throws std::invalid_argument, saying what and
/// where, when it can't be played.
std::size_t FramesOf(const SoundRecipe& recipe);
/// Its takes, one after another. Recorded instruments are read from the folder; without it they are silent.
Sound Render(const SoundRecipe& recipe, const std::filesystem::path& instruments = {});

}  // namespace engine
