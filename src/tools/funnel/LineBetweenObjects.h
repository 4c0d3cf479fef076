#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

class FunnelItem;

/// Leads from a stage of the funnel to one that waits for it, and follows both boxes.
class LineBetweenObjects : public Component {
 public:
    void Init(FunnelItem& from, FunnelItem& to);
    const FunnelItem& From() const { return *_from; }
    const FunnelItem& To() const { return *_to; }
    bool JoinsWhatShows() const;

    void LateInFrame() override;

 private:
    BOOST_DESCRIBE_CLASS(LineBetweenObjects, (Component), (), (), ())

    Ref<FunnelItem> _from, _to;
};

}  // namespace game
