#include "ui/adverts/AdCoinInventoryItem.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER_SAVED(AdCoinInventoryItem,
               "Brisvane.AdMediation.AdCoinInventoryItem, com.brisvane.admediation.runtime");

}  // namespace game
