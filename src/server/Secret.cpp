#include "server/Secret.h"

#include <unistd.h>

#include <boost/uuid/name_generator.hpp>
#include <boost/uuid/uuid_io.hpp>
#include <stdexcept>

namespace server {

std::string NewSecret() {
    unsigned char bytes[32];
    if (getentropy(bytes, sizeof bytes) != 0) throw std::runtime_error("The system gives no random numbers");
    std::string secret;
    for (unsigned char byte : bytes) {
        secret += "0123456789abcdef"[byte >> 4];
        secret += "0123456789abcdef"[byte & 15];
    }
    return secret;
}

std::string HashOf(std::string_view secret) {
    // Its 122 bits are plenty: secrets are random, so there is no list of likely ones to try.
    boost::uuids::name_generator_latest hash(boost::uuids::ns::oid());
    return to_string(hash(secret.data(), secret.size()));
}

}  // namespace server
