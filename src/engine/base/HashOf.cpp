#include "engine/base/HashOf.h"

#include <boost/uuid/name_generator.hpp>
#include <boost/uuid/uuid_io.hpp>

namespace engine {

std::string HashOf(std::string_view secret) {
    // Its 122 bits are plenty: secrets are random, so there is no list of likely ones to try.
    boost::uuids::name_generator_latest hash(boost::uuids::ns::oid());
    return to_string(hash(secret.data(), secret.size()));
}

}  // namespace engine
