#pragma once

#include <optional>
#include <vector>

#include "engine/base/Color.h"
#include "runner/event/CollectibleItem.h"
#include "runner/run/TrackSectionData.h"
#include "runner/run/TriggerBox.h"

namespace game {

class CollectibleScript;

/// The colours of ground that a section lays over the landscape's. The fog takes them over as it does those.
struct TrackTile {
    Color Light, Dark, Edge;
    BOOST_DESCRIBE_CLASS(TrackTile, (), (Light, Dark, Edge), (), ())
};

/// A piece of the way that lies there, with all that stands on it and beside it. `TrackGenerator` lays one
/// after another. Its prefab says what it looks like besides: the clouds over it, and ground or a way of its
/// own.
class TrackSection : public Component {
 public:
    /// Puts up what its author has drawn. What moves there has done so since that moment of the run.
    void Lay(const TrackSectionData& data, double moment);
    /// Lays finds on its rows, as chance will have it. The Tracker's comes first, if this is the place for
    /// it: then it returns true.
    bool GenerateTile(const Shared<const CollectibleItem>& trackerItem);

    /// Along the way, in world units.
    float Begin() const { return Position().z; }
    float End() const { return Position().z + _length; }
    const std::vector<Ref<TriggerBox>>& Boxes() const { return _boxes; }

    const std::optional<TrackTile>& GroundTile() const { return _groundTile; }
    const std::optional<TrackTile>& PathTile() const { return _pathTile; }
    /// How far its own ground reaches, from one side to the other.
    float Width() const { return _width; }

 private:
    void LayRow(const std::string& letters, double moment, SceneObject& row);
    void SpawnClouds(double moment);

    SceneObject& GetRandomRow() const;
    Vector3 GetRandomPlace(const SceneObject& row) const;
    void SpawnRandomItem(ItemCategory category, ItemRarity rarity);
    void SpawnTrackerItem(const Shared<const CollectibleItem>& item);
    void SpawnItem(const Shared<const CollectibleItem>& item, SceneObject& row, Vector3 place);

    Template<CollectibleScript> _itemPrefab;
    std::vector<Template<SceneObject>> _cloudPrefabs;
    std::int32_t _cloudMinSpawn = 1, _cloudMaxSpawn = 5;
    float _maxHeigthDifference = 5;
    float _cloudMinSize = 0.5f, _cloudMaxSize = 1.5f;
    std::optional<TrackTile> _groundTile, _pathTile;
    float _width = 160;  // as far as one sees
    BOOST_DESCRIBE_CLASS(TrackSection, (Component), (), (),
                         (_itemPrefab, _cloudPrefabs, _cloudMinSpawn, _cloudMaxSpawn, _maxHeigthDifference,
                          _cloudMinSize, _cloudMaxSize, _groundTile, _pathTile, _width))

    float _length = 0;
    std::vector<Ref<SceneObject>> _spawnPoints;  // the rows in which finds may lie
    std::vector<Ref<TriggerBox>> _boxes;
};

}  // namespace game
