#pragma once

#include "engine/describe/JsonReader.h"

/// What must be right between offers. What one of them says, it checks itself.
engine::Problems CheckOffers();
