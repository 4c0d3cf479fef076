#include "server/Secret.h"

#include <unistd.h>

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

}  // namespace server
