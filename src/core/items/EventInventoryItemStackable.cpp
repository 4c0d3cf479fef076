#include "core/items/EventInventoryItemStackable.h"

#include "engine/describe/Register.h"

namespace game {

REGISTER_SAVED(EventInventoryItemStackable,
               "Brisvane.Service.Event.EventInventoryItemStackable, com.brisvane.eventservice.runtime");

}  // namespace game
