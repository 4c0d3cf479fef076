#pragma once

#include <boost/json/fwd.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/describe/Place.h"
#include "engine/describe/TypeTable.h"

namespace engine {

class Prefab;

/// What went wrong while reading, a line each: where, and why.
using Problems = std::vector<std::string>;

/// Where values that only name something find it. Content is one; saved records name nothing.
class Links {
 public:
    virtual ~Links() = default;
    virtual std::shared_ptr<const Prefab> FindPrefab(std::string_view name) = 0;
    /// The asset of this key, and what type it is; nothing when there is none.
    virtual std::pair<std::shared_ptr<void>, const TypeTable*> FindAsset(const std::type_info& type,
                                                                         std::string_view key) = 0;
};

/// Fills described values from JSON. Whatever does not fit is noted as a problem and keeps its default, and
/// reading goes on. A record may also be written as the list of its members: [10, 20] is a Vector2.
class JsonReader {
 public:
    JsonReader(Problems& problems, Links* links) : _problems(problems), _links(links) {}

    /// Members that the type lacks are a problem, too. They always are in content; answers of the server may
    /// have more than the game needs.
    void TellUnknownMembers() { _tellUnknown = true; }

    void Read(const boost::json::value& json, const TypeTable& type, void* value, const Place& place);
    /// The members of a component; the references that the JSON leaves out are to be filled by their names.
    void ReadComponent(const boost::json::value& json, const TypeTable& type, void* component,
                       const Place& place);
    /// What the component's type has against what an author wrote; to be asked when its references are
    /// filled.
    void CheckComponent(const TypeTable& type, const void* component, const Place& place) {
        Check(type.CheckContent, component, place);
    }

    /// References can be followed only when the whole tree stands.
    struct OpenReference {
        const TypeTable* Type;
        void* Reference;
        std::string Name;
        bool Given;  // by the JSON; else it is the member's own name
        std::string Place;
    };
    std::vector<OpenReference> OpenReferences;
    /// Slots for prefabs, to be tested for the component they ask for when all content is read.
    struct PrefabSlot {
        const TypeTable* Type;
        void* Slot;
        std::string Place;
    };
    std::vector<PrefabSlot> PrefabSlots;

 private:
    void ReadEnumeration(const boost::json::value& json, const TypeTable& type, void* value,
                         const Place& place);
    /// Notes in `leftOut` which members the JSON lacks. Without it the record is complete, and checked.
    void ReadRecord(const boost::json::value& json, const TypeTable& type, void* record, const Place& place,
                    std::vector<std::string_view>* leftOut);
    void ReadElements(const boost::json::value& json, const TypeTable& type, void* value, const Place& place);
    void ReadObject(const boost::json::value& json, const TypeTable& type, void* slot, const Place& place);
    void ReadAsset(const boost::json::value& json, const TypeTable& type, void* slot, const Place& place);
    void ReadPrefab(const boost::json::value& json, const TypeTable& type, void* slot, const Place& place);
    /// Notes when an author has left out what they can't leave out.
    void CheckThere(const TypeTable& type, const void* value, const Place& place);
    /// Notes what the type itself, or a map's key, has against a value that an author wrote.
    template <class Argument>
    void Check(void (*check)(Argument), Argument value, const Place& place) {
        if (!check || !_links) return;
        try {
            check(value);
        } catch (const std::exception& error) {
            Problem(place, error.what());
        }
    }
    void Problem(const Place& place, const std::string& reason) {
        // A long list of the wrong things says no more than its first ones.
        constexpr std::size_t Most = 100;
        if (_problems.size() < Most) _problems.push_back(place.Text() + ": " + reason);
    }

    Problems& _problems;
    Links* _links;
    bool _tellUnknown = false, _inComponent = false;
};

}  // namespace engine
