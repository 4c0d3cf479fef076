#pragma once

#include "ui/widgets/TabPage.h"

namespace game {

/// The present of the day, and what is sold for the race.
class AlpacaRunTabOffer : public TabPage {
 public:
    void Created() override;

 private:
    BOOST_DESCRIBE_CLASS(AlpacaRunTabOffer, (TabPage), (), (), ())
};

}  // namespace game
