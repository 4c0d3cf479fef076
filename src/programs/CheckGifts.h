#pragma once

#include "engine/describe/JsonReader.h"

/// Players see most scenes once: who has seen one by the time that an animal gives it would get nothing.
engine::Problems CheckGifts();
