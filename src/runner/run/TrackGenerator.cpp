#include "runner/run/TrackGenerator.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "engine/draw/Burst.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Instantiate.h"
#include "runner/run/AlpacaRunHelper.h"
#include "runner/run/PlayerController.h"

namespace game {

REGISTER(TrackGenerator);

void TrackGenerator::Setup() {
    _run = AlpacaRunHelper::Instance;
    _chance.Seed(App::Random().Source()());
    constexpr float BendStep = 0.4f;  // how much more the way bends for each step
    Perspective eye = _camera->Perspective();
    eye.Bend += BendStep * static_cast<float>(_chance.Between(-3, 4));
    _camera->SetPerspective(eye);
    _behind = eye.Distance / std::cos(eye.Turn * std::numbers::pi_v<float> / 180);
    const auto at = [&](std::int32_t metre) {
        return Position().z +
               static_cast<float>(metre - _run->Conditions().FirstMetre) / _run->WorldUnitInMeters();
    };
    _finish = at(_run->Player().PlayerDistanceMax());
    _landscapes = {_run->Conditions().Tracks, at(0), _finish};
    for (auto& section : App::Content().All<TrackSectionData>()) {
        if (IsFor(section->Events, _run->Conditions().Events)) _activeSectionPrefabs.push_back(section);
    }
    GenerateStartTrack();
    SpawnFinishLine();
    ChangeAir();
}

void TrackGenerator::ChangeAir() {
    const RunTheme& here = _landscapes.At(_run->Player().Position().z).Main();
    if (std::exchange(_airOf, &here) == &here) return;
    if (_air) _air->Stop();
    _air = here.Air ? Ref<Burst>(Instantiate(here.Air, _camera->Object())) : nullptr;  // which goes along
}

void TrackGenerator::GenerateStartTrack() {
    _currentTrackLength = static_cast<float>(_run->Conditions().FirstMetre);
    _runnerAt = _run->Player().Position().z;
    for (int i = 0; i < _sectionsToPrespawn; ++i) LaySection(0);
}

void TrackGenerator::Advance() {
    if (!_run->IsGameRunning() || _currentSections.empty()) return;
    ChangeAir();
    TrackSection& passed = *_currentSections.front();
    const float due = passed.End() + _behind;
    if (_run->Player().Position().z < due) return;
    _runnerAt = due;
    passed.Object().Destroy();
    _currentSections.erase(_currentSections.begin());
    LaySection(_run->Player().MomentAt(due - Position().z));
}

void TrackGenerator::LaySection(double moment) {
    _laidAt = moment;
    const float begin = _currentSections.empty() ? _startPoint->Position().z : _currentSections.back()->End();
    const TrackSectionData& data = GetRandomSectionPrefab(_landscapes.At(begin).Main().Track);
    auto& section = Instantiate(data.Prefab ? Template(data.Prefab) : _section, Object());
    section.Object().SetPosition({_startPoint->Position().x, _startPoint->Position().y, begin});
    section.Object().SetName(data.Name());
    section.Lay(data, moment);
    _currentSections.emplace_back(section);  // its finds look for room in it, too
    const bool isTracked = _run->Has(BoosterItem::Tracker) && !_trackerItemSpawnDone;
    if (section.GenerateTile(isTracked ? _run->Conditions().TrackerItem : nullptr))
        _trackerItemSpawnDone = true;
    _currentTrackLength += data.Length() * _run->WorldUnitInMeters();
}

const TrackSectionData& TrackGenerator::GetRandomSectionPrefab(TrackType track) {
    std::vector<std::size_t> there, candidates;
    for (std::size_t i = 0; i < _activeSectionPrefabs.size(); ++i) {
        const TrackSectionData& section = *_activeSectionPrefabs[i];
        if (!IsFor(section.Tracks, {track})) continue;
        there.push_back(i);
        if (section.MayBeginAt(_currentTrackLength)) candidates.push_back(i);
    }
    if (there.empty()) throw std::runtime_error("There is no section for this run");
    if (candidates.empty()) candidates = std::move(there);
    const std::size_t drawn = candidates[_chance.Index(candidates.size())];
    const TrackSectionData& section = *_activeSectionPrefabs[drawn];  // the content keeps it
    if (section.SpawnOnlyOnce) _activeSectionPrefabs.erase(_activeSectionPrefabs.begin() + drawn);
    return section;
}

void TrackGenerator::SpawnFinishLine() {
    Instantiate(_trackFinishLine, Object()).SetPosition({Position().x, Position().y, _finish});
}

bool TrackGenerator::IsOnCourse(float z) const {
    constexpr float FirstThings = 18, LastThings = 6;  // so far from the start, and before the finish
    return Position().z + FirstThings <= z && z <= _finish - LastThings;
}

std::vector<Shared<const CollectibleItem>> TrackGenerator::Candidates(ItemCategory category,
                                                                      ItemRarity rarity, float metre) const {
    std::vector<Shared<const CollectibleItem>> candidates;
    const auto* items = _run->Conditions().Items.Find(category);
    if (!items) return candidates;
    for (auto& item : *items) {
        const bool isHere = item->MinDistance <= metre && metre <= item->GetMaxDistance();
        const bool isForAll = category != ItemCategory::Animals;
        if (isHere && item->Rarity == rarity && (isForAll || item->FavouriteOf == _run->Conditions().Animal))
            candidates.push_back(item);
    }
    return candidates;
}

ItemRarity TrackGenerator::GetRandomRarity(int drawn) {
    int sum = 0;
    for (auto rarity : {ItemRarity::Star1, ItemRarity::Star2, ItemRarity::Star3, ItemRarity::Star4}) {
        sum += GetSpawnWeight(rarity);
        if (sum > drawn) return rarity;
    }
    return ItemRarity::Star5;
}

float TrackGenerator::FreeAround(Vector3 place, bool obstaclesOnly) const {
    float nearest = 100;
    ForBoxesNear(place.z, [&](const TriggerBox& box) {
        const auto kind = box.Is();
        if (kind == TriggerBox::Kind::Surprise) return;
        if (obstaclesOnly && kind == TriggerBox::Kind::CollectibleItem) return;
        const Vector2 at = box.PlaceAt(_laidAt);
        const Vector2 apart{std::max(0.0f, std::abs(place.x - at.x) - box.Half().x),
                            std::max(0.0f, std::abs(place.z - at.y) - box.Half().y)};
        nearest = std::min(nearest, apart.Length());
    });
    return nearest;
}

}  // namespace game
