#pragma once

#include "core/services/Service.h"
#include "merge/hud/IHeaderEntries.h"

namespace game {

BOOST_DESCRIBE_ENUM(HeaderPlace, Offer, Mission, Reward, Event, Ready, Quest, Waiting)

/// A card of a test scene for the row above the board, which does as it is told.
struct TrialHeaderEntry : Component {
    HeaderPlace Place = HeaderPlace::Quest;
    bool WantsAttention = false;  // also that of an idle player
    bool IsOver = false;
    BOOST_DESCRIBE_CLASS(TrialHeaderEntry, (Component), (Place, WantsAttention, IsOver), (), ())
};

/// A feature that shows the cards below it in the row.
class TrialHeaderEntries : public Service, public virtual IHeaderEntries {
 public:
    bool Holds = false;

    std::vector<HeaderEntry> HeaderEntries(SceneObject& row) override;
    bool HoldsHeader() const override { return Holds; }

 private:
    BOOST_DESCRIBE_CLASS(TrialHeaderEntries, (Service), (Holds), (), ())

    std::vector<Ref<TrialHeaderEntry>> _cards;
};

}  // namespace game
