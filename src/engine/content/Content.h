#pragma once

#include <chrono>
#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/base/Callback.h"
#include "engine/base/Shared.h"
#include "engine/describe/JsonReader.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Template.h"

namespace engine {

/// Where an asset is to be found: what it is, and its key among those of its type.
struct AssetLocation {
    std::string Type;  // a registered class, "Prefab" or "Scene"
    std::string Key;
};

/// Everything that the authors made, read from JSON files that all have one form:
///
///     { "type": "StoryCharacter", "labels": ["characters"], "assets": { "Momo": { ... }, ... } }
///
/// Assets of the type "Prefab" and "Scene" are trees of scene objects (see PrefabSource.h), all others are
/// described records. An asset is made at its first use and then kept, unchanged, for as long as the
/// application runs. What is wrong in a file is logged with its place, and the game goes on without that
/// part.
class Content : private Links {
 public:
    explicit Content(const std::filesystem::path& folder);
    ~Content() override;

    /// The asset of that key; throws when there is none.
    template <class T>
    Shared<const T> Get(std::string_view key) {
        return Typed<T>(MustFind(typeid(T), key));
    }
    /// The same, but none when there is none.
    template <class T>
    Shared<const T> TryGet(std::string_view key) {
        auto [record, table] = FindAsset(typeid(T), key);
        return record ? Typed<T>({record, CastRecord(*table, record.get(), typeid(T))}) : nullptr;
    }
    /// The prefab of that name; throws when there is none.
    template <class T = SceneObject>
    Template<T> GetPrefab(std::string_view name) {
        return Template<T>(MustFindPrefab(name));
    }
    /// All assets of the type, in the order of their files and of their places in them.
    template <class T>
    std::vector<Shared<const T>> All() {
        std::vector<Shared<const T>> all;
        for (auto& location : Locations({}, typeid(T))) all.push_back(Get<T>(location.Key));
        return all;
    }

    // The catalogue: looking up, sizing and loading take a frame at least, as if the content came from afar.
    struct Lookup : Operation {
        std::vector<AssetLocation> Found;
        bool Done = false;
        bool IsDone() const override { return Done; }
    };
    struct Sizing : Operation {
        std::int64_t Bytes = 0;
        bool Done = false;
        bool IsDone() const override { return Done; }
    };
    struct Loading : Operation {
        std::size_t Total = 0, Loaded = 0;
        bool Started = false;
        bool IsDone() const override { return Started && Loaded == Total; }
        float Progress() const override {
            return Total ? static_cast<float>(Loaded) / static_cast<float>(Total) : 1;
        }
    };

    /// The assets of type T that bear one of the labels. An asset found under several is listed for each.
    template <class T>
    Shared<Lookup> Find(std::vector<std::string> labels) {
        return StartLookup(std::move(labels), typeid(T));
    }
    /// What is still to be downloaded: nothing, since all content comes with the game.
    Shared<Sizing> DownloadSize(const std::vector<AssetLocation>& locations);
    /// Calls back once for each asset, some of them a frame.
    template <class T>
    Shared<Loading> Load(std::vector<AssetLocation> locations, Callback<Shared<const T>> loaded) {
        return StartLoading(locations, [this, loaded](const AssetLocation& at) { loaded(Get<T>(at.Key)); });
    }
    Shared<Loading> LoadPrefabs(std::vector<AssetLocation> locations, Callback<Template<SceneObject>> loaded);

    /// Reads every asset, and everything that is wrong with them, a line each.
    Problems CheckAll();

    /// Goes on with what is being loaded, for so long at most. Called by the application.
    void EveryFrame(std::chrono::milliseconds longest = std::chrono::hours(1));

    /// A scene's tree, to be copied where it shall run; throws when there is no such scene, and names those
    /// there are.
    const SceneObject& GetScene(std::string_view name);

 private:
    struct Data;
    struct Entry;
    /// What holds the asset, and the asset as the type that was asked for.
    using Found = std::pair<std::shared_ptr<void>, void*>;

    template <class T>
    static Shared<const T> Typed(Found found) {
        return Shared<const T>(
            std::shared_ptr<const T>(std::move(found.first), static_cast<const T*>(found.second)));
    }

    Found MustFind(const std::type_info& type, std::string_view key);
    std::shared_ptr<const Prefab> MustFindPrefab(std::string_view name);
    std::vector<AssetLocation> Locations(const std::vector<std::string>& labels,
                                         const std::type_info& type) const;
    Shared<Lookup> StartLookup(std::vector<std::string> labels, const std::type_info& type);
    Shared<Loading> StartLoading(std::vector<AssetLocation> locations,
                                 std::function<void(const AssetLocation&)> load);

    std::shared_ptr<const Prefab> FindPrefab(std::string_view name) override;
    std::pair<std::shared_ptr<void>, const TypeTable*> FindAsset(const std::type_info& type,
                                                                 std::string_view key) override;

    std::unique_ptr<Data> _data;
};

}  // namespace engine
