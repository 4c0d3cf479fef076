#include "runner/run/TrackGenerator.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/app/App.h"
#include "engine/base/Contains.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Instantiate.h"
#include "runner/run/AlpacaRunHelper.h"
#include "runner/run/PlayerController.h"

namespace game {

REGISTER(TrackGenerator);

void TrackGenerator::Setup() {
    _run = AlpacaRunHelper::Instance;
    _chance.Seed(App::Random().Source()());
    Perspective eye = _camera->Perspective();
    eye.Bend += _bendStep * static_cast<float>(_chance.Between(-3, 4));
    _camera->SetPerspective(eye);
    _behind = eye.Distance / std::cos(eye.Turn * std::numbers::pi_v<float> / 180);
    ChooseTheme();
    for (auto& section : App::Content().All<TrackSectionData>()) {
        if (IsFor(section->Tracks, {_theme->Track}) && IsFor(section->Events, _run->Conditions().Events))
            _activeSectionPrefabs.push_back(section);
    }
    GenerateStartTrack();
    SpawnFinishLine();
}

/// One for the whole run, of those that its window of the event has.
void TrackGenerator::ChooseTheme() {
    auto themes = App::Content().All<RunTheme>();
    std::erase_if(themes, [&](auto& theme) { return !Contains(_run->Conditions().Tracks, theme->Track); });
    if (themes.empty()) throw std::runtime_error("There is no landscape for this run");
    _theme = themes[_chance.Index(themes.size())];
    if (_theme->Air) Instantiate(_theme->Air, _camera->Object());  // which goes along
}

void TrackGenerator::GenerateStartTrack() {
    const float metres =
        static_cast<float>(_run->Player().PlayerDistanceMax() - _run->Conditions().FirstMetre);
    _finish = Position().z + metres / _run->WorldUnitInMeters();
    _currentTrackLength = static_cast<float>(_run->Conditions().FirstMetre);
    _runnerAt = _run->Player().Position().z;
    for (int i = 0; i < _sectionsToPrespawn; ++i) LaySection(0);
}

void TrackGenerator::Advance() {
    if (!_run->IsGameRunning() || _currentSections.empty()) return;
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
    const TrackSectionData& data = GetRandomSectionPrefab();
    auto& section = Instantiate(_section, Object());
    const float begin = _currentSections.empty() ? _startPoint->Position().z : _currentSections.back()->End();
    section.Object().SetPosition({_startPoint->Position().x, _startPoint->Position().y, begin});
    section.Object().SetName(data.Name());
    section.Lay(data, *_theme, moment);
    _currentSections.emplace_back(section);  // its finds look for room in it, too
    const bool isTracked = _run->Has(BoosterItem::Tracker) && !_trackerItemSpawnDone;
    if (section.GenerateTile(isTracked ? _run->Conditions().TrackerItem : nullptr))
        _trackerItemSpawnDone = true;
    _currentTrackLength += data.Length() * _run->WorldUnitInMeters();
}

const TrackSectionData& TrackGenerator::GetRandomSectionPrefab() {
    std::vector<std::size_t> candidates;
    for (std::size_t i = 0; i < _activeSectionPrefabs.size(); ++i) {
        if (_activeSectionPrefabs[i]->MayBeginAt(_currentTrackLength)) candidates.push_back(i);
    }
    if (_activeSectionPrefabs.empty()) throw std::runtime_error("There is no section for this run");
    const std::size_t drawn = candidates.empty() ? _chance.Index(_activeSectionPrefabs.size())
                                                 : candidates[_chance.Index(candidates.size())];
    const TrackSectionData& section = *_activeSectionPrefabs[drawn];  // the content keeps it
    if (section.SpawnOnlyOnce) _activeSectionPrefabs.erase(_activeSectionPrefabs.begin() + drawn);
    return section;
}

void TrackGenerator::SpawnFinishLine() {
    Instantiate(_trackFinishLine, Object()).SetPosition({Position().x, Position().y, _finish});
}

bool TrackGenerator::IsOnCourse(float z) const {
    return Position().z + _firstThings <= z && z <= _finish - _lastThings;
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
