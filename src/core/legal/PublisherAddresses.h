#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/content/Asset.h"

namespace game {

/// Where the publisher of the game can be reached, and what it is obliged to say. An address that is still
/// missing opens nothing.
struct PublisherAddresses : Asset {
    std::string Support;                  // a mailbox: "help@example.com"
    std::string Imprint, Privacy, Terms;  // pages: "https://example.com/terms"

    /// The address that begins a letter to the support; empty while that is missing.
    std::string Letter() const { return Support.empty() ? "" : "mailto:" + Support; }
    void CheckContent() const;
    BOOST_DESCRIBE_CLASS(PublisherAddresses, (Asset), (Support, Imprint, Privacy, Terms), (), ())
};

}  // namespace game
