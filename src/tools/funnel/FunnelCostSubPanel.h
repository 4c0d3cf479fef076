#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "park/data/BeautifyObjectData.h"

namespace game {

/// A thing that a stage costs, and the energy that it takes to merge one of them, whatever the amount. What
/// doesn't lie on the board, such as coins, takes none.
class FunnelCostItem : public Component {
 public:
    void Init(const BeautifyCost& cost);
    std::int32_t Energy() const { return _energy; }

 private:
    Ref<Text> _mergeObject, _energyText;
    Ref<Image> _icon;
    BOOST_DESCRIBE_CLASS(FunnelCostItem, (Component), (), (), (_mergeObject, _energyText, _icon))

    std::int32_t _energy = 0;
};

/// What one character asks for.
class FunnelCost : public Component {
 public:
    void Init(const BeautifyCosts& costs);
    std::int32_t Energy() const { return _energy; }

 private:
    Ref<SceneObject> _head;  // with these two; nobody asks for coins
    Ref<Text> _titleName, _totalEnergy;
    Template<FunnelCostItem> _funnelCostItemPrefab;
    BOOST_DESCRIBE_CLASS(FunnelCost, (Component), (), (),
                         (_head, _titleName, _totalEnergy, _funnelCostItemPrefab))

    std::int32_t _energy = 0;
};

/// The part of a box that says what its stage costs.
class FunnelCostSubPanel : public Component {
 public:
    void Init(const std::vector<BeautifyCosts>& costs);

 private:
    Ref<Text> _totalEnergy;
    Template<FunnelCost> _funnelCostPrefab;
    BOOST_DESCRIBE_CLASS(FunnelCostSubPanel, (Component), (), (), (_totalEnergy, _funnelCostPrefab))
};

}  // namespace game
