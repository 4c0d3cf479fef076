#pragma once

#include "ui/widgets/TabPage.h"

namespace game {

/// All that was ever found, chapter by chapter, and what that gives.
class AlpacaRunTabAlbum : public TabPage {
 public:
    void Created() override;

 private:
    BOOST_DESCRIBE_CLASS(AlpacaRunTabAlbum, (TabPage), (), (), ())
};

}  // namespace game
