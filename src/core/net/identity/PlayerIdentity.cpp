#include "core/net/identity/PlayerIdentity.h"

#include <charconv>

#include "core/Engine.h"
#include "engine/app/App.h"
#include "engine/app/Files.h"
#include "engine/app/Preferences.h"
#include "engine/base/Log.h"

namespace game {
namespace {

constexpr const char* USER_ID_PP_KEY = "User_Id";
constexpr const char* SUPPORT_ID_PP_KEY = "Support_Id";
constexpr const char* REFRESH_TOKEN_PP_KEY = "Refresh_Token";

std::filesystem::path TokenFile() { return App::Settings().PersistentFolder / "account.token"; }

std::string UpperCase(std::string text) {
    for (char& c : text) c = static_cast<char>(c >= 'a' && c <= 'z' ? c - 'a' + 'A' : c);
    return text;
}

std::int32_t ReadId(const std::string& text) {
    std::int32_t id = -1;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), id);
    return error == std::errc() && end == text.data() + text.size() ? id : -1;
}

}  // namespace

void PlayerIdentity::Load() {
    Preferences& preferences = App::Preferences();
    UserId = ReadId(preferences.GetText(USER_ID_PP_KEY));
    SupportId = UpperCase(preferences.GetText(SUPPORT_ID_PP_KEY));
    if (!SupportId.empty()) preferences.SetText(SUPPORT_ID_PP_KEY, SupportId);
    RefreshToken = ReadFile(TokenFile()).value_or("");
    // Earlier versions kept it among the preferences.
    if (std::string old = preferences.GetText(REFRESH_TOKEN_PP_KEY); !old.empty()) {
        if (SetRefreshToken(old)) preferences.Remove(REFRESH_TOKEN_PP_KEY);
    }
}

void PlayerIdentity::SetIds(std::int32_t userId, const std::string& supportId) {
    UserId = userId;
    SupportId = supportId;
    App::Preferences().SetNumber(USER_ID_PP_KEY, userId);
    App::Preferences().SetText(SUPPORT_ID_PP_KEY, supportId);
}

bool PlayerIdentity::SetRefreshToken(const std::string& token) {
    RefreshToken = token;
    if (WriteFile(TokenFile(), token)) return true;
    Log::Error("[NetworkService] The account's token could not be kept");
    return false;
}

}  // namespace game
