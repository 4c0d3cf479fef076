#pragma once

#include "core/save/SaveRecords.h"
#include "core/save/SaveType.h"
#include "core/services/InitializableService.h"

namespace game {

/// Keeps what must outlast the game: records of other services, each under a key of its own. Those subscribe
/// in `AllRegistered`, read their record at `OnSaveDataReady` or later, and write it at `OnBeforeSave`:
///
///     void StoryService::AllRegistered() {
///         GetService<SaveService>().OnBeforeSave.Add(this, [this] {
///             GetService<SaveService>().SetSaveData("StoryServiceSaveData", _seen);
///         });
///     }
///
/// It saves every few minutes, on every pause and at the end, into a file and as a copy on the server; when
/// the game starts, the later of the two wins.
class SaveService : public InitializableService {
 public:
    /// One of these two comes in every start, before the later stages begin.
    Signal<> OnSaveDataReady;
    Signal<> OnNoSaveFound;
    /// The save was made by a version too old to be read; `OnNoSaveFound` follows.
    Signal<> OnOldSaveIncompatible;
    Signal<SaveType> OnBeforeSave;
    Signal<SaveType> OnAfterSave;

    InitializePriority Priority() const override { return InitializePriority::PreInit; }

    bool HasSaveData(std::string_view key) const { return _saveData.Has(key); }
    /// A fresh copy of the record, which must be there.
    template <class T>
    T GetSaveData(std::string_view key) const {
        return _saveData.Get<T>(key);
    }
    template <class T>
    void SetSaveData(std::string_view key, const T& record) {
        _saveData.Set(key, record);
    }

    /// Until this is called nothing is ever saved: a game that has only half started must not replace a
    /// player's progress.
    void AllowSaving() { _savingAllowed = true; }
    bool SavingAllowed() const { return _savingAllowed; }
    void Save(SaveType type);
    void ExternalSave() { Save(SaveType::Default); }

 private:
    SaveRecords _saveData;
    bool _savingAllowed = false;

    BOOST_DESCRIBE_CLASS(SaveService, (InitializableService), (), (), ())
};

}  // namespace game
