#pragma once

#include <string>
#include <typeinfo>

namespace engine {

/// The name of a class without its namespaces, for log lines and for finding templates by class.
std::string ClassName(const std::type_info& type);

template <class T>
std::string ClassName(const T& object) {
    return ClassName(typeid(object));
}
template <class T>
std::string ClassName() {
    return ClassName(typeid(T));
}

}  // namespace engine
