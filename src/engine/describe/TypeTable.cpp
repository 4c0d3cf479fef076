#include "engine/describe/TypeTable.h"

#include <deque>
#include <stdexcept>
#include <typeindex>
#include <unordered_map>

namespace engine {
namespace {

/// Filled before main begins and never changed afterwards.
struct Registry {
    std::deque<RegisteredType> Types;
    std::vector<const RegisteredType*> All;
    std::unordered_map<std::string_view, const RegisteredType*> ByName;
    std::unordered_map<std::type_index, const RegisteredType*> ByType;
};

Registry& Known() {
    static Registry registry;
    return registry;
}

std::string_view BeforeComma(std::string_view tag) { return tag.substr(0, tag.find(',')); }

}  // namespace

bool RegisteredType::Add(RegisteredType type) {
    Registry& known = Known();
    const RegisteredType& added = known.Types.emplace_back(std::move(type));
    if (!known.ByName.try_emplace(added.Name, &added).second) {
        throw std::logic_error("Two registered classes are called " + added.Name);
    }
    known.ByName.try_emplace(BeforeComma(added.SavedTag), &added);
    known.ByType.try_emplace(*added.Type, &added);
    known.All.push_back(&added);
    return true;
}

const RegisteredType* RegisteredType::Find(std::string_view nameOrTag) {
    auto found = Known().ByName.find(BeforeComma(nameOrTag));
    return found == Known().ByName.end() ? nullptr : found->second;
}

const RegisteredType* RegisteredType::Find(const std::type_info& type) {
    auto found = Known().ByType.find(type);
    return found == Known().ByType.end() ? nullptr : found->second;
}

const std::vector<const RegisteredType*>& RegisteredType::All() { return Known().All; }

void* CastRecord(const TypeTable& from, void* record, const std::type_info& to) {
    if (*from.Type == to) return record;
    for (auto& base : from.Bases) {
        if (void* found = CastRecord(base.Type(), base.At(record), to)) return found;
    }
    return nullptr;
}

}  // namespace engine
