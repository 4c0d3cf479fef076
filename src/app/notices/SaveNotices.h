#pragma once

#include "core/services/Service.h"

namespace game {

/// Tells the player that the game can't be saved, as on a device without any room left: who makes some loses
/// nothing.
class SaveNotices : public Service {
 public:
    void AllRegistered() override;

 private:
    void Tell();
    BOOST_DESCRIBE_CLASS(SaveNotices, (Service), (), (), ())
};

}  // namespace game
