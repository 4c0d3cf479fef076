/*
 * Demangles the name of a type and cuts off its namespaces; a name that cannot be demangled is
 * used raw.
 */
#include "engine/base/ClassName.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>

namespace engine {

std::string ClassName(const std::type_info& type) {
    std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                std::free);
    std::string full = name ? name.get() : type.name();
    std::size_t arguments = full.find('<');
    // Searching back from the first '<' turns a::List<b::Item> into List<b::Item>.
    std::size_t scope = full.rfind("::", arguments);
    return scope == std::string::npos ? full : full.substr(scope + 2);
}

}  // namespace engine
