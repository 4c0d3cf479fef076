#pragma once

#include <array>
#include <boost/describe/enumerators.hpp>
#include <string>
#include <type_traits>
#include <utility>

namespace engine {

/// The values of a described enumeration, and their names in the code. Boost's own functions for them compile
/// slowly, since they make a function of each name.
template <class Enumeration>
constexpr auto NamedValues = []<template <class...> class List, class... Each>(List<Each...>) {
    return std::array<std::pair<Enumeration, const char*>, sizeof...(Each)>{{{Each::value, Each::name}...}};
}(boost::describe::describe_enumerators<Enumeration>{});

/// The name of a described enumeration's value, as it stands in the code: "Coin". Empty when it has none.
template <class Enumeration>
requires std::is_enum_v<Enumeration> std::string NameOf(Enumeration value) {
    for (const auto& [known, name] : NamedValues<Enumeration>) {
        if (known == value) return name;
    }
    return "";
}

}  // namespace engine
