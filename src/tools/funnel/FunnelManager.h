#pragma once

#include <vector>

#include "core/Engine.h"
#include "engine/base/Color.h"
#include "engine/base/Map.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "park/data/BeautifyObjectData.h"
#include "tools/funnel/FunnelManagerSaveData.h"

namespace game {

class FunnelItem;
class LineBetweenObjects;
class ServiceCore;
class UIManager;

/// The root of the funnel, which lays the park or a place in it out like a plan: a column for each object, a
/// box for each of its stages, and lines from each stage to those that wait for it. `./play Funnel` opens it,
/// and content/tools/funnel.json says which place and which numbers it shows.
///
/// It starts services as the game's root does, but only those below it: no server's, and a save with a name
/// of its own, so that nobody's game changes.
class FunnelManager : public Component {
 public:
    static Ref<FunnelManager> Instance;

    /// What it shows, by identifiers.
    const Map<std::string, Shared<const game::BeautifyObjectData>>& BeautifyObjectData() const {
        return _beautifyObjectData;
    }
    /// A stage of one of these objects, or none.
    const BeautifyObjectVisualData* GetVisualData(const std::string& identifier, std::int32_t level) const;
    const std::vector<Ref<FunnelItem>>& FunnelItems() const { return _funnelItems; }
    const std::vector<Ref<LineBetweenObjects>>& Lines() const { return _lines; }

    /// Shows or hides an object's boxes. A line shows while both its boxes do.
    void SetAreaActive(bool active, const std::string& identifier);

    void Created() override;
    void CheckContent() const;

 private:
    Routine LayOut();
    void AddObject(const Shared<const game::BeautifyObjectData>& object);
    bool IsInPlace(const Shared<const game::BeautifyObjectData>& object) const;
    void AddArea(const std::string& identifier, const game::BeautifyObjectData& object);
    void Connect(FunnelItem& item);
    FunnelItem* GetFunnelItem(const BeautifyObjectVisualData* stage) const;
    void OnSave();

    Ref<ServiceCore> _serviceCore;
    Ref<UIManager> _uiManager;
    Template<SceneObject> _place;  // with everything that stands in it; none: the whole park
    std::string _assetLabelReference;
    Ref<SceneObject> _dynamicCanvasObjects, _lineFolder;  // the plan, and what lies behind its boxes
    float _areaSpacing = 400, _itemSpacing = 60;          // from column to column, and between two boxes
    Map<std::string, Color> _beautifyObjectsColors;
    Template<FunnelItem> _funnelItemPrefab;
    Template<LineBetweenObjects> _lineBetweenObjectsPrefab;
    BOOST_DESCRIBE_CLASS(FunnelManager, (Component), (), (),
                         (_serviceCore, _uiManager, _place, _assetLabelReference, _dynamicCanvasObjects,
                          _lineFolder, _areaSpacing, _itemSpacing, _beautifyObjectsColors, _funnelItemPrefab,
                          _lineBetweenObjectsPrefab))

    Map<std::string, Shared<const game::BeautifyObjectData>> _beautifyObjectData;
    std::vector<Ref<SceneObject>> _funnelAreas;
    std::vector<Ref<FunnelItem>> _funnelItems;
    std::vector<Ref<LineBetweenObjects>> _lines;
    FunnelManagerSaveData _funnelManagerSaveData;
};

}  // namespace game
