#include "trials/TrialOfferPopup.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER(TrialOfferPopup);

}  // namespace game
