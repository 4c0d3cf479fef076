#include "engine/content/Content.h"

#include <boost/json.hpp>
#include <chrono>
#include <deque>

#include "engine/app/Files.h"
#include "engine/base/ClassName.h"
#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "engine/content/Asset.h"
#include "engine/content/PrefabSource.h"
#include "engine/content/TreeReader.h"
#include "engine/describe/Json.h"

namespace engine {

namespace json = boost::json;

/// One asset: as its author wrote it, and, from its first use on, as the game sees it.
struct Content::Entry : Prefab {
    Content* Home = nullptr;
    std::string File, Type, Key;
    std::vector<std::string> Labels;
    json::value Source;

    const RegisteredType* Class = nullptr;  // none for prefabs and scenes
    std::shared_ptr<void> Record;
    mutable std::unique_ptr<SceneObject> Made;
    mutable std::vector<JsonReader::PrefabSlot> PrefabSlots;

    const std::string& Name() const override { return Key; }
    const SceneObject& Tree() const override;
    std::string Place() const { return File + ": " + Key; }
};

struct Content::Data {
    std::deque<Entry> Entries;
    std::unordered_map<std::string, Entry*> ByTypeAndKey;
    Problems Problems;

    struct Job {
        Shared<Loading> State;
        std::vector<AssetLocation> Locations;
        std::function<void(const AssetLocation&)> Load;
    };
    std::vector<Job> Jobs;
    std::vector<std::function<void()>> NextFrame;

    Entry* Find(std::string_view type, std::string_view key) const {
        auto found = ByTypeAndKey.find(_asked.assign(type).append("/").append(key));
        return found == ByTypeAndKey.end() ? nullptr : found->second;
    }

    void ReadFile(Content& home, const std::filesystem::path& path, const std::string& name);
    void ReadAssets(Content& home, const json::object& file, const std::string& name);
    void LogNewProblems() {
        for (; _logged < Problems.size(); ++_logged) Log::Error("[Content] ", Problems[_logged]);
    }

 private:
    std::size_t _logged = 0;
    mutable std::string _asked;  // kept, because clips are asked for while the game runs
};

Content::Content(const std::filesystem::path& folder) : _data(std::make_unique<Data>()) {
    std::vector<std::filesystem::path> files;
    std::error_code error;
    for (auto& file : std::filesystem::recursive_directory_iterator(folder, error)) {
        if (file.path().extension() == ".json") files.push_back(file.path());
    }
    if (error)
        throw std::runtime_error("The game's content is missing: there is no folder " + folder.string());
    std::sort(files.begin(), files.end());
    for (auto& file : files) _data->ReadFile(*this, file, file.lexically_relative(folder).string());
    _data->LogNewProblems();
}

Content::~Content() = default;

void Content::Data::ReadFile(Content& home, const std::filesystem::path& path, const std::string& name) {
    auto text = engine::ReadFile(path);
    if (!text) return Problems.push_back(name + ": the file cannot be read");
    try {
        json::value file = ParseContent(*text);
        if (file.is_object() && file.get_object().contains("assets")) {
            ReadAssets(home, file.get_object(), name);
        } else {
            Problems.push_back(name + ": needs \"type\" and \"assets\"");
        }
    } catch (const JsonError& error) {
        Problems.push_back(name + ": " + error.what());
    }
}

void Content::Data::ReadAssets(Content& home, const json::object& file, const std::string& name) {
    std::string type;
    std::vector<std::string> labels;
    JsonReader reader(Problems, nullptr);
    if (file.contains("type")) reader.Read(file.at("type"), TableOf<std::string>(), &type, name + ": type");
    if (file.contains("labels"))
        reader.Read(file.at("labels"), TableOf<std::vector<std::string>>(), &labels, name + ": labels");
    const RegisteredType* known = RegisteredType::Find(type);
    bool isTree = type == "Prefab" || type == "Scene";
    if (!isTree && (!known || !known->MakeRecord)) {
        return Problems.push_back(name + ": there is no type of content \"" + type + "\"");
    }
    if (!file.at("assets").is_object())
        return Problems.push_back(name + ": \"assets\" needs an object in braces");
    for (auto& [key, source] : file.at("assets").get_object()) {
        Entry& entry = Entries.emplace_back();
        entry.Home = &home;
        entry.File = name;
        entry.Type = type;
        entry.Key = std::string_view(key.data(), key.size());
        entry.Labels = labels;
        entry.Source = source;
        entry.Class = isTree ? nullptr : known;
        if (!ByTypeAndKey.try_emplace(type + "/" + entry.Key, &entry).second) {
            Problems.push_back(entry.Place() + ": there is another " + type + " of this name");
        }
    }
}

const SceneObject& Content::Entry::Tree() const {
    if (Made) return *Made;
    Data& data = *Home->_data;
    PrefabSource source([&](std::string_view name) -> const json::value* {
        Entry* found = data.Find("Prefab", name);
        return found ? &found->Source : nullptr;
    });
    TreeReader reader(data.Problems, *Home);
    try {
        json::object complete = source.Complete(Source);
        complete["name"] = Key;
        Made = reader.Read(complete, Place());
        PrefabSlots = reader.PrefabSlots();
        reader.CheckComponents();
    } catch (const std::exception& error) {
        data.Problems.push_back(Place() + ": " + error.what());
        Made = std::make_unique<SceneObject>(Key);
    }
    data.LogNewProblems();
    return *Made;
}

std::shared_ptr<const Prefab> Content::FindPrefab(std::string_view name) {
    Entry* entry = _data->Find("Prefab", name);
    return entry ? std::shared_ptr<const Prefab>(std::shared_ptr<void>(), entry) : nullptr;
}

std::shared_ptr<const Prefab> Content::MustFindPrefab(std::string_view name) {
    if (auto prefab = FindPrefab(name)) return prefab;
    throw std::runtime_error("There is no prefab \"" + std::string(name) + "\"");
}

const SceneObject& Content::GetScene(std::string_view name) {
    if (Entry* entry = _data->Find("Scene", name)) return entry->Tree();
    std::string names;
    for (auto& entry : _data->Entries) {
        if (entry.Type == "Scene") names += (names.empty() ? "" : ", ") + entry.Key;
    }
    throw std::runtime_error("There is no scene \"" + std::string(name) + "\"; there are " + names);
}

std::pair<std::shared_ptr<void>, const TypeTable*> Content::FindAsset(const std::type_info& type,
                                                                      std::string_view key) {
    // Named by a base or an interface, an asset may be of any type that has it.
    Entry* entry = nullptr;
    if (const RegisteredType* exact = RegisteredType::Find(type)) entry = _data->Find(exact->Name, key);
    for (std::size_t i = 0; !entry && i < _data->Entries.size(); ++i) {
        Entry& other = _data->Entries[i];
        if (other.Key != key || !other.Class) continue;
        std::shared_ptr<void> probe = other.Record ? other.Record : other.Class->MakeRecord();
        if (CastRecord(other.Class->Table(), probe.get(), type)) entry = &other;
    }
    if (!entry) return {nullptr, nullptr};
    if (!entry->Record) {
        // In its place first: assets may name each other in a circle.
        entry->Record = entry->Class->MakeRecord();
        if (void* named = CastRecord(entry->Class->Table(), entry->Record.get(), typeid(Asset))) {
            static_cast<Asset*>(named)->_name = entry->Key;
        }
        JsonReader reader(_data->Problems, this);
        reader.Read(entry->Source, entry->Class->Table(), entry->Record.get(), entry->Place());
        entry->PrefabSlots = reader.PrefabSlots;
        _data->LogNewProblems();
    }
    return {entry->Record, &entry->Class->Table()};
}

Content::Found Content::MustFind(const std::type_info& type, std::string_view key) {
    auto [record, table] = FindAsset(type, key);
    if (!record) throw std::runtime_error("There is no " + ClassName(type) + " \"" + std::string(key) + "\"");
    return {record, CastRecord(*table, record.get(), type)};
}

std::vector<AssetLocation> Content::Locations(const std::vector<std::string>& labels,
                                              const std::type_info& type) const {
    const RegisteredType* known = RegisteredType::Find(type);
    std::string wanted = type == typeid(SceneObject) ? "Prefab" : known ? known->Name : ClassName(type);
    std::vector<AssetLocation> found;
    auto collect = [&](const std::string* label) {
        for (auto& entry : _data->Entries) {
            if (entry.Type != wanted) continue;
            if (label && !Contains(entry.Labels, *label)) continue;
            found.push_back({entry.Type, entry.Key});
        }
    };
    if (labels.empty()) collect(nullptr);
    for (auto& label : labels) collect(&label);
    return found;
}

Shared<Content::Lookup> Content::StartLookup(std::vector<std::string> labels, const std::type_info& type) {
    auto lookup = MakeShared<Lookup>();
    _data->NextFrame.push_back([this, lookup, labels = std::move(labels), &type] {
        // Asking for no label at all finds nothing here: a forgotten setting must not load everything.
        if (!labels.empty()) lookup->Found = Locations(labels, type);
        lookup->Done = true;
    });
    return lookup;
}

Shared<Content::Sizing> Content::DownloadSize(const std::vector<AssetLocation>&) {
    auto sizing = MakeShared<Sizing>();
    _data->NextFrame.push_back([sizing] { sizing->Done = true; });
    return sizing;
}

Shared<Content::Loading> Content::StartLoading(std::vector<AssetLocation> locations,
                                               std::function<void(const AssetLocation&)> load) {
    auto loading = MakeShared<Loading>();
    loading->Total = locations.size();
    _data->Jobs.push_back({loading, std::move(locations), std::move(load)});
    return loading;
}

Shared<Content::Loading> Content::LoadPrefabs(std::vector<AssetLocation> locations,
                                              Callback<Template<SceneObject>> loaded) {
    return StartLoading(std::move(locations), [this, loaded](const AssetLocation& at) {
        auto prefab = GetPrefab(at.Key);
        prefab.Prefab().Tree();
        loaded(prefab);
    });
}

void Content::EveryFrame(std::chrono::milliseconds longest) {
    for (auto& step : std::exchange(_data->NextFrame, {})) step();

    using Clock = std::chrono::steady_clock;
    auto start = Clock::now();
    for (std::size_t i = 0; i < _data->Jobs.size(); ++i) {
        auto state = _data->Jobs[i].State;
        state->Started = true;
        while (!state->IsDone() && Clock::now() - start < longest) {
            // Copies: what is called may start further jobs.
            auto load = _data->Jobs[i].Load;
            AssetLocation location = _data->Jobs[i].Locations[state->Loaded++];
            try {
                load(location);
            } catch (...) {
                LogCurrentException("Content");
            }
        }
    }
    std::erase_if(_data->Jobs, [](auto& job) { return job.State->IsDone(); });
}

Problems Content::CheckAll() {
    // What a broken file leaves out is missing everywhere else; those lines would hide the ones that matter.
    if (!_data->Problems.empty()) return _data->Problems;
    for (auto& entry : _data->Entries) {
        if (entry.Class) {
            FindAsset(*entry.Class->Type, entry.Key);
        } else {
            entry.Tree();
        }
    }
    for (auto& entry : _data->Entries) {
        for (auto& slot : entry.PrefabSlots) {
            if (slot.Type->FitsPrefab(slot.Slot)) continue;
            _data->Problems.push_back(slot.Place + ": the prefab has no " +
                                      std::string(slot.Type->PrefabType) + " at its root");
        }
    }
    return _data->Problems;
}

}  // namespace engine
