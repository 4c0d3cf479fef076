#pragma once

#include <vector>

#include "engine/base/Shared.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "merge/objects/SourceMergeObjectTemplate.h"
#include "tools/funnel/SelectButton.h"

namespace game {

/// The buttons over the funnel's plan: which objects show, and what the sources of the board give.
class UIManager : public Component {
 public:
    /// Once the plan is there.
    void Init();

 private:
    void FillSourceInfo();
    void SetAllActive(bool active);

    Ref<Button> _toggleAreaPanel, _toggleSourceInfoPanel, _selectAll, _deselectAll;
    Ref<SceneObject> _areaPanel, _sourceInfoPanel, _sourceInfoFolder;
    Ref<ScrollView> _areaSelectButtonFolder;
    Template<SelectButton> _selectButtonPrefab;
    Template<SceneObject> _sourceInfoItemPrefab;
    std::vector<Shared<const SourceMergeObjectTemplate>> _sourceMergeObjects;  // those that show; none: all
    BOOST_DESCRIBE_CLASS(UIManager, (Component), (), (),
                         (_toggleAreaPanel, _toggleSourceInfoPanel, _selectAll, _deselectAll, _areaPanel,
                          _sourceInfoPanel, _sourceInfoFolder, _areaSelectButtonFolder, _selectButtonPrefab,
                          _sourceInfoItemPrefab, _sourceMergeObjects))
};

}  // namespace game
