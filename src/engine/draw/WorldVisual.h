#pragma once

#include "engine/draw/Visual.h"

namespace engine {

/// Something that is seen in the world, where the sorting order decides before nearness what covers what.
class WorldVisual : public Visual {
 public:
    /// Later orders lie over earlier ones, equal ones by how near they are.
    int SortingOrder() const { return _sortingOrder; }
    void SetSortingOrder(int order) {
        if (order == _sortingOrder) return;
        _sortingOrder = order;
        Changed();
    }

 private:
    int _sortingOrder = 0;
    BOOST_DESCRIBE_CLASS(WorldVisual, (Visual), (), (), (_sortingOrder))
};

}  // namespace engine
