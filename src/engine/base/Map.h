#pragma once

#include <stdexcept>
#include <unordered_map>
#include <utility>
#include <vector>

namespace engine {

/// A table that is walked, and saved, in the order in which its keys came. Finding a key does not depend on
/// the size, taking one out does.
template <class Key, class Value>
class Map {
 public:
    using Entry = std::pair<Key, Value>;

    Map() = default;
    Map(std::initializer_list<Entry> entries) {
        for (auto& entry : entries) (*this)[entry.first] = entry.second;
    }

    /// The value of the key; a new one is added at the end.
    Value& operator[](const Key& key) {
        auto [place, isNew] = _places.try_emplace(key, _entries.size());
        if (isNew) _entries.emplace_back(key, Value());
        return _entries[place->second].second;
    }
    /// The value of the key, or none.
    Value* Find(const Key& key) {
        auto place = _places.find(key);
        return place == _places.end() ? nullptr : &_entries[place->second].second;
    }
    const Value* Find(const Key& key) const { return const_cast<Map*>(this)->Find(key); }
    /// The value of a key that must be there.
    Value& At(const Key& key) {
        if (Value* value = Find(key)) return *value;
        throw std::out_of_range("The key is not in the map");
    }
    const Value& At(const Key& key) const { return const_cast<Map*>(this)->At(key); }
    bool Contains(const Key& key) const { return _places.contains(key); }

    bool Remove(const Key& key) {
        auto place = _places.find(key);
        if (place == _places.end()) return false;
        std::size_t index = place->second;
        _places.erase(place);
        _entries.erase(_entries.begin() + index);
        for (; index < _entries.size(); ++index) _places[_entries[index].first] = index;
        return true;
    }
    void Clear() {
        _entries.clear();
        _places.clear();
    }

    std::size_t Count() const { return _entries.size(); }
    bool Empty() const { return _entries.empty(); }
    auto begin() { return _entries.begin(); }
    auto end() { return _entries.end(); }
    auto begin() const { return _entries.begin(); }
    auto end() const { return _entries.end(); }
    bool operator==(const Map& o) const { return _entries == o._entries; }

 private:
    std::vector<Entry> _entries;
    std::unordered_map<Key, std::size_t> _places;
};

}  // namespace engine
