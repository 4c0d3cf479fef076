#include "runner/run/TrackSection.h"

#include <cmath>
#include <utility>

#include "engine/describe/Register.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Group.h"
#include "runner/run/AlpacaRunHelper.h"
#include "runner/run/CollectibleScript.h"
#include "runner/run/ObstacleScript.h"
#include "runner/run/PlayerController.h"
#include "runner/run/RunScanner.h"
#include "runner/run/TrackGenerator.h"
#include "runner/run/WayShade.h"

namespace game {

REGISTER(TrackSection);

namespace {

constexpr int Tries = 20;  // for a free place, before a find stays away
constexpr float Room = 2;  // around a find, in world units

AlpacaRunHelper& Run() { return *AlpacaRunHelper::Instance; }
Random& Chance() { return Run().Track().Chance(); }

constexpr int LastCell = TrackSectionData::Cells + 1;
/// The outer letters of a row are for what grows there.
bool IsBesideWay(int cell) { return cell == 0 || cell == LastCell; }

void PutIntoCell(SceneObject& thing, int cell) {
    if (IsBesideWay(cell)) {  // its prefab says how far from the way it grows
        const float aside = thing.LocalPosition().x + Chance().Between(-0.7f, 0.7f);
        thing.SetLocalPosition({cell == 0 ? -aside : aside, 0, Chance().Between(-1.0f, 1.0f)});
    } else {
        constexpr int Middle = LastCell / 2;
        thing.SetLocalPosition({TrackSectionData::CellWidth * static_cast<float>(cell - Middle), 0, 0});
    }
}

}  // namespace

void TrackSection::Lay(const TrackSectionData& data, double moment) {
    _length = data.Length();
    float ahead = TrackSectionData::RowLength / 2;
    for (auto& letters : data.Rows) {
        SceneObject& row = Object().AddChild("row");
        row.SetLocalPosition({0, 0, ahead});
        LayRow(letters, moment, row);
        ahead += TrackSectionData::RowLength;
    }
    SpawnClouds(moment);
}

void TrackSection::LayRow(const std::string& letters, double moment, SceneObject& row) {
    SceneObject& way = row.AddChild("way");
    SceneObject& beside = row.AddChild("beside");
    way.Add<WayShade>();
    beside.Add<WayShade>().IsBesideWay = true;
    const bool isOnCourse = Run().Track().IsOnCourse(row.Position().z);
    if (isOnCourse && TrackSectionData::HasFinds(letters)) _spawnPoints.emplace_back(way);
    // Where two landscapes mix, obstacles of both in one section might leave no way through.
    const RunTheme& onWay = Run().Track().Landscapes().At(Begin()).Main();
    const auto mix = Run().Track().Landscapes().At(row.Position().z);
    for (int cell = 0; cell <= LastCell; ++cell) {
        const bool isBeside = IsBesideWay(cell);
        const RunTheme& theme = !isBeside                                  ? onWay
                                : Chance().Between(0.0f, 1.0f) < mix.Share ? *mix.Next
                                                                           : *mix.First;
        const auto* kinds = theme.Letters.Find(letters.substr(cell, 1));
        if (!kinds || kinds->empty() || !(isBeside || isOnCourse)) continue;
        SceneObject& thing = Instantiate(kinds->at(Chance().Index(kinds->size())), isBeside ? beside : way);
        PutIntoCell(thing, cell);
        for (auto* obstacle : thing.AllInChildren<ObstacleScript>()) obstacle->SetOff(moment);
        for (auto* box : thing.AllInChildren<TriggerBox>()) _boxes.emplace_back(box);
    }
}

/// No hill hides them: those that come during the run fade in, or they would pop up in the open sky.
void TrackSection::SpawnClouds(double moment) {
    constexpr float Lowest = 24;
    if (_cloudPrefabs.empty()) return;
    auto& sky = Object().AddChild("clouds").Add<Group>();
    if (moment > 0) {
        sky.SetAlpha(0);
        Tween(sky).Alpha(1, 2, Ease::Linear);
    }
    // Their number is drawn anew before each, so that a sky full of them is rare.
    for (int made = 0; made < Chance().Between(2 * _cloudMinSpawn, 2 * _cloudMaxSpawn + 1); ++made) {
        SceneObject& cloud = Instantiate(_cloudPrefabs[Chance().Index(_cloudPrefabs.size())], sky.Object());
        cloud.SetLocalPosition({Chance().Between(-30.0f, 30.0f),
                                Lowest + Chance().Between(0.0f, _maxHeigthDifference),
                                Chance().Between(0.0f, _length)});
        cloud.SetLocalScale(Chance().Between(_cloudMinSize, _cloudMaxSize));
    }
}

bool TrackSection::GenerateTile(const Shared<const CollectibleItem>& trackerItem) {
    const int rows = static_cast<int>(_spawnPoints.size());
    const float metre = Run().Track().CurrentTrackLength();
    bool isTrackerItemDue =
        trackerItem && trackerItem->MinDistance <= metre && metre <= trackerItem->GetMaxDistance();
    bool isPlaced = false;
    for (int slots = Chance().Between(rows / 2, rows); slots > 0; --slots) {
        if (std::exchange(isTrackerItemDue, false)) {
            SpawnTrackerItem(trackerItem);
            isPlaced = true;
            continue;
        }
        const auto& categories = Run().Conditions().Items;
        if (categories.Empty()) return isPlaced;
        const auto category = (categories.begin() + Chance().Index(categories.Count()))->first;
        SpawnRandomItem(category, TrackGenerator::GetRandomRarity(Chance().Between(0, 100)));
    }
    return isPlaced;
}

SceneObject& TrackSection::GetRandomRow() const { return *_spawnPoints[Chance().Index(_spawnPoints.size())]; }

Vector3 TrackSection::GetRandomPlace(const SceneObject& row) const {
    return row.Position() + Vector3{Chance().Between(Run().ClampLeft(), Run().ClampRight()), 0, 0};
}

/// Where there is nothing so rare, something plainer lies.
void TrackSection::SpawnRandomItem(ItemCategory category, ItemRarity rarity) {
    for (int tries = 0; tries < Tries;) {
        SceneObject& row = GetRandomRow();
        // The way ahead counts twice: things come up to 40 metres before their first one.
        const float ahead =
            std::trunc(Run().Track().FromRunner(row.Position().z) * Run().WorldUnitInMeters());
        const float metre = ahead + Run().Track().CurrentTrackLength();
        const auto candidates = Run().Track().Candidates(category, rarity, metre);
        if (candidates.empty()) {
            if (rarity == ItemRarity::Star1) return;
            rarity = GetPreviousRarity(rarity);
            continue;
        }
        const auto& item = candidates[Chance().Index(candidates.size())];
        const Vector3 place = GetRandomPlace(row);
        if (Run().Track().FreeAround(place, false) >= Room) return SpawnItem(item, row, place);
        ++tries;
    }
}

/// It comes for sure: where there is no room, to the freest place.
void TrackSection::SpawnTrackerItem(const Shared<const CollectibleItem>& item) {
    SceneObject& row = GetRandomRow();
    Vector3 best;
    float freest = -1;
    for (int tries = 0; tries < Tries && freest < Room; ++tries) {
        const Vector3 place = GetRandomPlace(row);
        const float free = Run().Track().FreeAround(place, true);
        if (free > freest) best = place, freest = free;
    }
    SpawnItem(item, row, best);
}

void TrackSection::SpawnItem(const Shared<const CollectibleItem>& item, SceneObject& row, Vector3 place) {
    auto& made = Instantiate(item->ItemPrefab ? Template(item->ItemPrefab) : _itemPrefab, row);
    made.Object().SetPosition(place);
    made.SetItemData(item);
    _boxes.emplace_back(made);
    if (Run().Has(BoosterItem::Scanner) && Run().Scanner().IsRarityScannerRarity(item->Rarity))
        Run().Scanner().AddScannerItem(made);
}

}  // namespace game
