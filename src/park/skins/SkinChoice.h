#pragma once

#include "core/services/Service.h"

namespace game {

class BeautifyObject;
class BeautifyObjectSkin;

/// Opens the choice of an object's looks: when the player asks for it, and once by itself, after the last of
/// the object's stages has been built.
class SkinChoice : public Service {
 public:
    void AllRegistered() override;

 private:
    void Open(BeautifyObject& object);
    void StageBuilt(BeautifyObject& object);
    Routine Offer(std::string identifier);

    BOOST_DESCRIBE_CLASS(SkinChoice, (Service), (), (), ())
};

}  // namespace game
