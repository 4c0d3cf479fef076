#pragma once

#include <vector>

#include "engine/base/Random.h"
#include "runner/run/Landscapes.h"
#include "runner/run/TrackSection.h"

namespace engine {
class Burst;
class Camera;
}  // namespace engine

namespace game {

class AlpacaRunHelper;

/// Lays the way of a run, section after section, ahead of the runner, and takes away those that it has left
/// behind. It has a chance of its own, so that the same seed brings the same way, whatever else sparkles.
class TrackGenerator : public Component {
 public:
    /// Lays what is seen from the start.
    void Setup();
    /// Once a frame, when the runner has moved.
    void Advance();

    /// Metres that have been laid before the section that is being laid, or so far.
    float CurrentTrackLength() const { return _currentTrackLength; }
    const game::Landscapes& Landscapes() const { return _landscapes; }
    Random& Chance() { return _chance; }
    /// Things may lie and stand on the way there: nobody stumbles at the start, nor over the finish.
    bool IsOnCourse(float z) const;
    /// How far ahead of the runner that is, at the moment of laying.
    float FromRunner(float z) const { return z - _runnerAt; }

    /// What may lie at a metre.
    std::vector<Shared<const CollectibleItem>> Candidates(ItemCategory category, ItemRarity rarity,
                                                          float metre) const;
    /// The first rarity at which the weights add up to more than that, of 100.
    static ItemRarity GetRandomRarity(int drawn);
    /// How much room is there around a point of the way: up to the next obstacle, or also the next find.
    float FreeAround(Vector3 place, bool obstaclesOnly) const;

    /// All boxes that the runner could touch there.
    template <class Call>
    void ForBoxesNear(float z, const Call& call) const {
        constexpr float Reach = 20;  // surprises wait some way before their section
        for (auto& section : _currentSections) {
            if (z < section->Begin() - Reach || section->End() + Reach < z) continue;
            for (auto& box : section->Boxes()) {
                if (box && box->TakesPart()) call(*box);
            }
        }
    }
    const std::vector<Ref<TrackSection>>& CurrentSections() const { return _currentSections; }

 private:
    void ChangeAir();
    void GenerateStartTrack();
    void LaySection(double moment);
    const TrackSectionData& GetRandomSectionPrefab(TrackType track);
    void SpawnFinishLine();

    Ref<Camera> _camera;
    Ref<SceneObject> _startPoint;
    Template<TrackSection> _section;  // what all of them have that name no other
    Template<SceneObject> _trackFinishLine;
    std::int32_t _sectionsToPrespawn = 4;
    BOOST_DESCRIBE_CLASS(TrackGenerator, (Component), (), (),
                         (_camera, _startPoint, _section, _trackFinishLine, _sectionsToPrespawn))

    Ref<AlpacaRunHelper> _run;
    Random _chance;
    game::Landscapes _landscapes;
    Ref<Burst> _air;  // what floats down there
    const RunTheme* _airOf = nullptr;
    std::vector<Shared<const TrackSectionData>> _activeSectionPrefabs;
    std::vector<Ref<TrackSection>> _currentSections;  // from the nearest to the farthest
    float _currentTrackLength = 0;
    float _finish = 0;    // in the world
    double _laidAt = 0;   // the moment when the last section was due,
    float _runnerAt = 0;  // and where the runner was then
    float _behind = 0;    // so far behind the runner nothing is seen
    bool _trackerItemSpawnDone = false;
};

}  // namespace game
