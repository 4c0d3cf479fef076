#pragma once

#include "core/save/SaveFile.h"
#include "core/save/SaveRecords.h"
#include "core/save/SaveType.h"
#include "core/save/ServerCopy.h"
#include "core/services/InitializableService.h"
#include "engine/base/DateTime.h"

namespace game {

/// From one start to the end.
struct PlayedGame {
    DateTime Begun, LastSaved;
    BOOST_DESCRIBE_CLASS(PlayedGame, (), (Begun, LastSaved), (), ())
};

/// The save's record of itself.
struct ServiceSaveData {
    std::string AppVersion;  // that wrote it
    DateTime Quistel;        // when
    /// The latest games that led to it. They tell whether another save is a part of its past.
    std::vector<PlayedGame> Games;
    BOOST_DESCRIBE_CLASS(ServiceSaveData, (), (AppVersion, Quistel, Games), (), ())
};

/// Keeps what must outlast the game: records of other services, each under a key of its own. Most of them are
/// a member, a described struct or a `Map`, that the service names once:
///
///     void StoryService::AllRegistered() {
///         GetService<SaveService>().Keep(this, "StoryServiceSaveData", &StoryService::_seen);
///     }
///
/// The .cpp file includes "engine/describe/Register.h" for that. What depends on the record is done at
/// `OnSaveDataReady`, which a new game doesn't raise. Players have old saves: add members, but keep the names
/// of those that are there.
///
/// It saves every few minutes, on every pause and at the end, into a file and as a copy on the server; when
/// the game starts, the later of the two wins. When the player has gone on from one save on two devices, that
/// costs what was done on one of them: its save is kept beside the other. Without a `NetworkService`, as in
/// the authors' tools, there is only the file.
class SaveService : public InitializableService {
 public:
    /// One of these two comes in every start, before the later stages begin.
    Signal<> OnSaveDataReady;
    Signal<> OnNoSaveFound;
    /// The save was made by a version too old to be read; `OnNoSaveFound` follows.
    Signal<> OnOldSaveIncompatible;
    Signal<SaveType> OnBeforeSave;
    Signal<SaveType> OnAfterSave;  // the file is written
    /// It could not be written, for the first time since one was.
    Signal<> OnCannotSave;
    /// The answers to `GetCloudSaveByPlayerId`.
    Signal<> OnPlayerCloudSaveReceived;
    Signal<> OnPlayerCloudSaveNotFound;
    Signal<> OnPlayerCloudSaveError;

    InitializePriority Priority() const override { return InitializePriority::PreInit; }
    void AllRegistered() override;
    void CheckContent() const;
    static constexpr std::string_view Needed[] = {"saveIntervalInMinutes"};

    /// The member goes into every save as it is when everybody has heard `OnBeforeSave`, and all such members
    /// have their saved values again when anybody hears `OnSaveDataReady`. Where nothing was saved it stays
    /// as it is.
    template <class Service, class T>
    void Keep(Service* service, std::string key, T Service::*record) {
        _readKept.Add(service, [this, service, key, record] {
            if (HasSaveData(key)) service->*record = GetSaveData<T>(key);
        });
        _writeKept.Add(service, [this, service, key, record] { SetSaveData(key, service->*record); });
    }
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
    /// Tells the request that brings the save to the server, too; none where that can't be reached.
    Shared<NetworkRequest> Save(SaveType type);
    void ExternalSave() { Save(SaveType::Default); }
    /// Which version of the game wrote the save that this game began with; "0.0" when it does not say.
    const std::string& PreviousSaveVersion() const { return _previousSaveVersion; }

    /// Another player's save, for tools.
    void GetCloudSaveByPlayerId(std::int32_t playerId);
    template <class T>
    T GetPlayerSaveData(std::string_view key) const {
        return _saveDataPlayer.Get<T>(key);
    }

    void AppPaused(bool paused) override;
    void AppFocused(bool focused) override;
    void AppQuitting() override { Save(SaveType::Quit); }

 private:
    Routine Load() override;
    std::optional<SaveRecords> LoadLocalSave();
    std::optional<SaveRecords> LoadCloudSave();
    void Choose(std::optional<SaveRecords> local, std::optional<SaveRecords> cloud);
    void Accept();
    void BeginAnew();
    void BeginGame(std::vector<PlayedGame> before);
    bool IsCompatible(const SaveRecords& records) const;
    void Sign(DateTime moment);
    Routine AutoSave();

    std::string _saveFilePrefix, _minimumCompatibleVersion;
    float _saveIntervalInMinutes = 5;

    Signal<> _readKept, _writeKept;
    SaveFile _file{""};
    Shared<ServerCopy> _serverCopy;  // none without a server's service
    SaveRecords _saveData, _saveDataPlayer;
    std::string _previousSaveVersion = "0.0";
    DateTime _savedAt;               // the latest save, in this game or before it
    std::vector<PlayedGame> _games;  // that led here; the last one is this
    RoutineHandle _autoSave;
    bool _networkFailed = false, _savingAllowed = false, _cannotSave = false;

    BOOST_DESCRIBE_CLASS(SaveService, (InitializableService), (), (),
                         (_saveFilePrefix, _saveIntervalInMinutes, _minimumCompatibleVersion))
};

}  // namespace game
