#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/content/Asset.h"

namespace game {

/// Where the publisher of the game can be reached, and what it is obliged to say. An address that is still
/// missing opens nothing.
struct PublisherAddresses : Asset {
    std::string Support;  // for letters
    std::string Imprint, Privacy, Terms;
    BOOST_DESCRIBE_CLASS(PublisherAddresses, (Asset), (Support, Imprint, Privacy, Terms), (), ())
};

}  // namespace game
