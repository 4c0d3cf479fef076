#pragma once

#include "ui/widgets/TabPage.h"

namespace game {

/// Where a run is set up: the animal, what it can do, and what goes along.
class AlpacaRunTabStart : public TabPage {
 public:
    void Created() override;

 private:
    BOOST_DESCRIBE_CLASS(AlpacaRunTabStart, (TabPage), (), (), ())
};

}  // namespace game
