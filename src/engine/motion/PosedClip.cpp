#include "engine/motion/PosedClip.h"

#include <stdexcept>

#include "engine/draw/Camera.h"
#include "engine/draw/Visual.h"
#include "engine/motion/FadingOf.h"
#include "engine/motion/Stance.h"

namespace engine {
namespace {

/// The clip's own object, or one below it.
SceneObject* FindTarget(const SceneObject& object, std::string_view name) {
    return name == "." ? const_cast<SceneObject*>(&object) : object.Find(name);
}

/// What the tracks would change and the object lacks; nothing when all is there.
std::string WhatLacks(const SceneObject* target, const std::string& name, const ClipTracks& tracks) {
    if (!target) return "has no \"" + name + "\" for its clip to move";
    const bool fades = tracks.Alpha.empty() || FadingOf(*target);
    const bool takesColor = tracks.Color.empty() || target->Get<Visual>();
    if (!fades || !takesColor) return "has nothing on \"" + name + "\" that can fade or change its colour";
    if (!tracks.CameraSize.empty() && !target->Get<Camera>()) return "has no camera on \"" + name + "\"";
    return {};
}

}  // namespace

PosedClip::PosedClip(SceneObject& object, Shared<const AnimationClip> clip) : _clip(std::move(clip)) {
    for (auto& [name, tracks] : _clip->Tracks) {
        SceneObject* target = FindTarget(object, name);
        std::string lack = WhatLacks(target, name, tracks);
        if (!lack.empty()) Log::Warning("[Animation] ", object.Name(), " ", lack);
        if (!target) continue;
        IFading* fading = FadingOf(*target);
        auto* visual = target->Get<Visual>();
        _parts.push_back({&tracks, Stance::Of(*target), fading, visual, fading ? fading->Alpha() : 1,
                          visual ? visual->Color() : Color(), target->Active()});
    }
}

void PosedClip::Check(const SceneObject& object, const AnimationClip& clip) {
    for (auto& [name, tracks] : clip.Tracks) {
        std::string lack = WhatLacks(FindTarget(object, name), name, tracks);
        if (!lack.empty()) throw std::runtime_error("\"" + object.Name() + "\" " + lack);
    }
}

void PosedClip::Show(const Owner& player, float time) {
    auto clip = _clip;
    for (std::size_t i = 0; i < _parts.size(); ++i) {
        Part part = _parts[i];
        if (!part.Stance) continue;
        const ClipTracks& tracks = *part.Tracks;
        part.Stance->Pose(player, tracks, time);
        if (part.Visual && !tracks.Color.empty()) part.Visual->SetColor(ValueAt(tracks.Color, time));
        if (part.Fading && !tracks.Alpha.empty()) part.Fading->SetAlpha(ValueAt(tracks.Alpha, time));
        std::optional<bool> active;
        for (auto& point : tracks.Active) {
            if (time >= point.Time) active = point.On;
        }
        if (active) part.Stance->SetActive(*active);
        if (_clip != clip) return;
    }
}

void PosedClip::Undo(const Owner& player) {
    auto clip = std::exchange(_clip, {});
    for (const Part& part : std::exchange(_parts, {})) {
        if (!part.Stance) continue;
        part.Stance->Rest(player);
        if (part.Visual && !part.Tracks->Color.empty()) part.Visual->SetColor(part.Color);
        if (part.Fading && !part.Tracks->Alpha.empty()) part.Fading->SetAlpha(part.Alpha);
        if (!part.Tracks->Active.empty()) part.Stance->SetActive(part.Active);
    }
}

}  // namespace engine
