#pragma once

#include <boost/describe/class.hpp>
#include <string>
#include <vector>

#include "core/Engine.h"
#include "engine/base/Map.h"
#include "engine/base/Owner.h"
#include "engine/motion/AnimatorParameter.h"
#include "engine/scene/Template.h"
#include "story/scenes/CutsceneSpot.h"

namespace game {

class CutsceneObjectData;
using CastMembers = std::vector<Ref<CutsceneObjectData>>;

/// A spot where somebody of the cast stands between the scenes, or several who do something together.
struct CutsceneMarker {
    CutsceneSpot At;
    /// One of them stands there. None: anybody may, but for the last one who has no place yet.
    std::vector<std::string> AllowedCharacters;
    bool OnlyHumans = false;                           // one of the people
    std::vector<AnimatorParameter> AllowedAnimations;  // states of the figure, of which chance picks one

    /// In place of the above: all of them together, or nobody.
    Map<std::string, CutsceneSpot> CharacterPositions;
    Map<std::string, AnimatorParameter> CharacterAnimations;
    /// What they have there with them, in cells from the middle of the place. It goes when they do.
    OrNone<Template<SceneObject>> Things;

    // Not before the first of these counts exists, and no longer than until the second one does.
    std::string StoryStartIdentifier, StoryEndIdentifier;
    std::vector<std::string> ForbiddenCutsceneIdentifier;  // scenes that need the spot
    std::vector<std::string> IncompatibleMarkers;          // while one of them is taken, this one stays free
    BOOST_DESCRIBE_CLASS(CutsceneMarker, (),
                         (At, AllowedCharacters, OnlyHumans, AllowedAnimations, CharacterPositions,
                          CharacterAnimations, Things, StoryStartIdentifier, StoryEndIdentifier,
                          ForbiddenCutsceneIdentifier, IncompatibleMarkers),
                         (), ())

    bool IsActive() const;
    /// Who of them would stand there: one of several, or a whole group. Nobody when it has to stay free.
    CastMembers Choose(const CastMembers& free) const;
    void Place(CutsceneObjectData& character) const;

    /// Throws when there is nobody, or no scene, of a name. Once the place is complete, for some belong to
    /// it.
    void CheckNames() const;

 private:
    bool Allows(const CutsceneObjectData& member) const;
};

}  // namespace game
