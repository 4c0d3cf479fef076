#include "core/save/SaveService.h"

#include <stdexcept>

#include "core/net/NetworkService.h"
#include "core/save/CloudsaveRequests.h"
#include "core/save/Crypt.h"
#include "core/services/GetService.h"
#include "engine/app/App.h"
#include "engine/app/Preferences.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Version.h"
#include "engine/describe/ParseJson.h"
#include "engine/describe/Register.h"

namespace game {
namespace {

constexpr const char* SERVICE_SAVE_ID = "SaveServiceData";
/// Stands in the preferences from a game's beginning until the server has said whether it had an older one,
/// and what came of that is saved.
constexpr const char* BEGUN_UNANSWERED = "Game_Begun_Unanswered";

ServiceSaveData SignatureOf(const SaveRecords& records) {
    return records.Has(SERVICE_SAVE_ID) ? records.Get<ServiceSaveData>(SERVICE_SAVE_ID) : ServiceSaveData();
}

DateTime WrittenAt(const SaveRecords& records) { return SignatureOf(records).Quistel; }

/// Whether a save has all that was done until an earlier one.
bool GoesOnFrom(const SaveRecords& earlier, const SaveRecords& save) {
    const ServiceSaveData before = SignatureOf(earlier), now = SignatureOf(save);
    if (before.Quistel == now.Quistel) return true;
    return !before.Games.empty() && std::ranges::any_of(now.Games, [&](auto& game) {
        return game.Begun == before.Games.back().Begun && game.LastSaved >= before.Quistel;
    });
}

}  // namespace

REGISTER(SaveService);

void SaveService::CheckContent() const {
    if (_minimumCompatibleVersion.empty()) return;
    const std::string& own = App::Settings().Version;
    const auto oldest = ReadVersion(_minimumCompatibleVersion);
    if (!oldest || oldest > ReadVersion(own))
        throw std::runtime_error("its minimumCompatibleVersion must be a version up to " + own +
                                 ": with a later one each start would throw away what players have done");
}

void SaveService::AllRegistered() {
    if (auto* network = TryGetService<NetworkService>())
        network->OnInitializeFailed.Add(this, [this] { _networkFailed = true; });
}

Routine SaveService::Load() {
    _file = SaveFile(App::Settings().PersistentFolder / (_saveFilePrefix + "saveData.game"));
    if (TryGetService<NetworkService>()) {
        _serverCopy = MakeShared<ServerCopy>();
        co_await Until{[this] { return _networkFailed || GetService<NetworkService>().IsInitialized(); }};
        co_await _serverCopy->Download();
    }
    Choose(LoadLocalSave(), LoadCloudSave());
    _autoSave.Stop();
    _autoSave = StartRoutine(AutoSave());
}

std::optional<SaveRecords> SaveService::LoadLocalSave() {
    auto text = _file.Read();
    if (!text) return {};
    try {
        std::string readable = text->starts_with('{') ? *text : Crypt(*text);
        Log::Info("[SaveService] local save data: json = ", Shortened(readable));
        return SaveRecords::FromText(readable);
    } catch (const JsonError& error) {
        Log::Error("[SaveService] Error while loading local save: ", error.what());
        _file.KeepCopy(*text, "unreadable");
        return {};
    }
}

std::optional<SaveRecords> SaveService::LoadCloudSave() {
    if (!_serverCopy || !_serverCopy->Text()) return {};
    try {
        return SaveRecords::FromText(*_serverCopy->Text());
    } catch (const JsonError& error) {
        Log::Error("[SaveService] The server's copy cannot be read: ", error.what());
        _file.KeepCopy(*_serverCopy->Text(), "server-unreadable");  // the next upload replaces it there
        return {};
    }
}

/// The later one wins, the server's also when they are but a second apart. One that is too old for this
/// version never wins against one that is not.
void SaveService::Choose(std::optional<SaveRecords> local, std::optional<SaveRecords> cloud) {
    if (local && cloud && IsCompatible(*local) != IsCompatible(*cloud)) {
        const bool isLocalOld = !IsCompatible(*local);
        Log::Warning("[SaveService] The ", isLocalOld ? "LocalSave" : "CloudSave", " is too old");
        if (isLocalOld) _file.KeepCopy(local->ToText(), "replaced");
        (isLocalOld ? local : cloud).reset();
    }
    if (!local && !cloud) {
        if (_serverCopy && !_serverCopy->Answered()) App::Preferences().SetNumber(BEGUN_UNANSWERED, 1);
        Log::Info("[SaveService] No Save found! Creating new Save");
        return BeginAnew();
    }
    if (!local) {
        Log::Info("[SaveService] LocalSave not found! CloudSave loaded");
        _saveData = std::move(*cloud);
    } else if (!cloud) {
        Log::Info("[SaveService] CloudSave not found! LocalSave loaded");
        _saveData = std::move(*local);
    } else {
        const double later = (WrittenAt(*local) - WrittenAt(*cloud)).TotalSeconds();
        Log::Info("[SaveService], localSave: ", WrittenAt(*local).ToText(),
                  " cloudSave: ", WrittenAt(*cloud).ToText(), ", diff = ", later, " seconds");
        // One that was begun without knowing of the server's never wins.
        const bool isLocalBest = later > 1 && !App::Preferences().Has(BEGUN_UNANSWERED);
        Log::Info("[SaveService] ", isLocalBest ? "LocalSave" : "CloudSave", " preferred");
        SaveRecords &best = isLocalBest ? *local : *cloud, &other = isLocalBest ? *cloud : *local;
        if (!GoesOnFrom(other, best)) _file.KeepCopy(other.ToText(), "replaced");
        _saveData = std::move(best);
    }
    Accept();
}

void SaveService::Accept() {
    if (_saveData.Has(SERVICE_SAVE_ID)) {
        _previousSaveVersion = SignatureOf(_saveData).AppVersion;
        if (!IsCompatible(_saveData)) {
            _saveData = {};
            OnOldSaveIncompatible.Raise();
            _file.Delete();
            return BeginAnew();
        }
    }
    _savedAt = WrittenAt(_saveData);
    BeginGame(SignatureOf(_saveData).Games);
    Sign({});
    // A service that could not read its record, or not all of it, may soon replace it by an emptier one.
    const bool keptRead = _readKept.TryRaise(), restRead = OnSaveDataReady.TryRaise();
    if (!keptRead || !restRead || !_saveData.AllFitted()) _file.KeepCopy(_saveData.ToText(), "as-loaded");
}

void SaveService::BeginGame(std::vector<PlayedGame> before) {
    constexpr std::size_t Most = 100;
    if (before.size() >= Most) before.erase(before.begin());
    _games = std::move(before);
    _games.push_back({App::Clock().UtcNow()});
}

void SaveService::BeginAnew() {
    BeginGame({});
    Sign(App::Clock().UtcNow());
    OnNoSaveFound.Raise();
}

bool SaveService::IsCompatible(const SaveRecords& records) const {
    if (_minimumCompatibleVersion.empty()) return true;
    std::string version = SignatureOf(records).AppVersion;
    auto saved = ReadVersion(version), oldest = ReadVersion(_minimumCompatibleVersion);
    if (saved && oldest) return *saved >= *oldest;
    Log::Warning("[SaveService] \"", version, "\" cannot be compared with \"", _minimumCompatibleVersion,
                 "\"");
    return true;
}

void SaveService::Sign(DateTime moment) {
    SetSaveData(SERVICE_SAVE_ID, ServiceSaveData{App::Settings().Version, moment, _games});
}

Shared<NetworkRequest> SaveService::Save(SaveType type) {
    if (!IsInitialized() || !_savingAllowed) return {};
    OnBeforeSave.Raise(type);
    _writeKept.Raise();
    // Always clearly after the one before, also when the clock was put back: the next start takes the later.
    _savedAt = std::max(App::Clock().UtcNow(), _savedAt + TimeSpan::FromSeconds(2));
    _games.back().LastSaved = _savedAt;
    Sign(_savedAt);
    std::string text = _saveData.ToText();
    auto upload = _serverCopy ? _serverCopy->Upload(text) : nullptr;
    const bool couldSave = !std::exchange(_cannotSave, !_file.Write(text));
    if (_cannotSave) {
        Log::Error("[SaveService] The save could not be written; the old one stays");
        if (couldSave) OnCannotSave.Raise();
        return upload;
    }
    if (_serverCopy && _serverCopy->Answered()) App::Preferences().Remove(BEGUN_UNANSWERED);
    OnAfterSave.Raise(type);
    return upload;
}

Routine SaveService::AutoSave() {
    for (;;) {
        co_await Seconds(_saveIntervalInMinutes * 60);
        Save(SaveType::Default);
    }
}

void SaveService::AppPaused(bool paused) {
    if (paused) Save(SaveType::Pause);
}

void SaveService::AppFocused(bool focused) {
    if (!focused) Save(SaveType::Pause);
}

void SaveService::GetCloudSaveByPlayerId(std::int32_t playerId) {
    auto request = MakeShared<CloudsaveRecordUserIdRequest>(playerId);
    request->OnNoRecordFound.Add(this, [this] {
        Log::Warning("[SaveService] RecordUserId Error 404 - Record not found");
        OnPlayerCloudSaveNotFound.Raise();
    });
    request->OnError.Add(this, [this](const NetworkResponse& response) {
        Log::Warning("[SaveService] RecordUserId Error ", response.StatusCode);
        OnPlayerCloudSaveError.Raise();
    });
    request->OnSuccess.Add(this, [this](const NetworkResponse& response) {
        try {
            _saveDataPlayer = SaveRecords::FromText(response.Text);
        } catch (const JsonError& error) {
            Log::Warning("[SaveService] RecordUserId ", error.what());
            return OnPlayerCloudSaveError.Raise();
        }
        OnPlayerCloudSaveReceived.Raise();
    });
    GetService<NetworkService>().SendRequest(request);
}

}  // namespace game
