#include <set>

#include "server/Api.h"
#include "server/Text.h"

namespace server {

BOOST_DESCRIBE_STRUCT(Profile, (), (UserId, Name, Level, LastActive, CountryCode, Metadata))

namespace {

struct KnownAccount {
    std::int32_t Id;
    std::string SupportId;
    static constexpr std::string_view JsonNames[] = {"userId", "supportId"};
};
BOOST_DESCRIBE_STRUCT(KnownAccount, (), (Id, SupportId))

struct NewAccount {
    std::int32_t Id;
    std::string SupportId, RefreshToken;
    static constexpr std::string_view JsonNames[] = {"id", "supportId", "refreshToken"};
};
BOOST_DESCRIBE_STRUCT(NewAccount, (), (Id, SupportId, RefreshToken))

struct BearerToken {
    std::string Token;
    std::int64_t Expires;
    static constexpr std::string_view JsonNames[] = {"jwt", "expiresAt"};
};
BOOST_DESCRIBE_STRUCT(BearerToken, (), (Token, Expires))

struct ProfileChange {
    std::string Name;
    std::int32_t Level = 0;
    std::string CountryCode;
    std::optional<std::string> Metadata;
    static constexpr std::string_view JsonNames[] = {"name", "level", "countryCode", "metadata"};
};
BOOST_DESCRIBE_STRUCT(ProfileChange, (), (Name, Level, CountryCode, Metadata))

// The device names itself in the path, behind the operation.

Answer Create(const Request& request, Desk& desk) {
    auto [id, supportId] = desk.Accounts.Create(request.Path[1]);
    return Json(NewAccount{id, supportId, desk.Accounts.NewRefreshToken(id)}, 201);
}

Answer Discover(const Request& request, Desk& desk) {
    auto account = desk.Accounts.Find(request.Path[1]);
    return account ? Json(KnownAccount{account->Id, account->SupportId}) : Create(request, desk);
}

Answer Fetch(const Request& request, Desk& desk) {
    auto account = desk.Accounts.Find(request.Path[1]);
    if (!account) throw Refusal{404, "This device has no account"};
    return {201, desk.Accounts.NewRefreshToken(account->Id)};
}

Answer Refresh(const Request& request, Desk& desk) {
    auto bearer = desk.Accounts.Refresh(request.Body);
    if (!bearer) throw Refusal{404, "No account has this refresh token"};
    return Json(BearerToken{bearer->Token, bearer->Expires});
}

Answer HasAcceptedTerms(const Request& request, Desk& desk) {
    Query query(desk.Database, "SELECT acceptedTerms FROM accounts WHERE id = ?", desk.Accounts.Of(request));
    return {200, query.Next() && query.Number(0) ? "true" : "false"};
}

Answer AcceptTerms(const Request& request, Desk& desk) {
    desk.Database.Run("UPDATE accounts SET acceptedTerms = 1 WHERE id = ?", desk.Accounts.Of(request));
    return {};
}

Answer Status(const Request&, Desk&) { return {200, "ok"}; }

Answer OwnProfile(const Request& request, Desk& desk) {
    auto profile = desk.Profiles.Find(desk.Accounts.Of(request));
    if (!profile) throw Refusal{404, "This player has no profile yet"};
    return Json(*profile);
}

/// Other players' games show these texts.
void CheckText(std::string_view text, std::size_t longest) {
    if (text.size() > longest) throw Refusal{400, "A text of the profile is too long"};
    if (!CanBeShown(text)) throw Refusal{400, "A text of the profile cannot be read"};
}

Answer ChangeProfile(const Request& request, Desk& desk) {
    std::int32_t player = desk.Accounts.Of(request);
    auto change = ReadBody<ProfileChange>(request);
    if (engine::IsBlank(change.Name)) throw Refusal{400, "The profile has no name that can be seen"};
    CheckText(change.Name, 100);
    const auto before = desk.Profiles.Find(player);
    if (!before || before->Name != change.Name) {  // who has such a name keeps it
        change.Name = Tidied(change.Name);
        if (HidesLetters(change.Name)) throw Refusal{400, "The name has letters that nobody sees"};
    }
    CheckText(change.CountryCode, 10);
    CheckText(change.Metadata.value_or(""), 10'000);
    if (!desk.Profiles.Save({.UserId = player,
                             .Name = change.Name,
                             .Level = change.Level,
                             .CountryCode = change.CountryCode,
                             .Metadata = change.Metadata}))
        throw Refusal{409, "Another player has this name"};
    return OwnProfile(request, desk);
}

Answer ProfilesOf(const Request& request, Desk& desk) {
    desk.Accounts.Of(request);  // only players may look
    std::vector<Profile> profiles;
    std::set<int> asked;  // each only once: some profiles are long
    for (auto& [key, value] : request.Parameters) {
        if (key != "ids[]" || !asked.insert(ToNumber(value)).second) continue;
        if (auto profile = desk.Profiles.Find(ToNumber(value))) profiles.push_back(*profile);
    }
    return Json(profiles);
}

Answer Search(const Request& request, Desk& desk) {
    desk.Accounts.Of(request);
    return Json(desk.Profiles.Search(request.Parameter("query"), ToNumber(request.Parameter("page"))));
}

const Route Routes[] = {
    {"POST", "discover/*/*", Discover},  // the second one is the API's version
    {"GET", "create/*", Create},
    {"GET", "fetch/*", Fetch},
    {"POST", "refresh/*", Refresh},
    {"GET", "termsOfService", HasAcceptedTerms},
    {"POST", "termsOfService", AcceptTerms},
    {"GET", "status", Status},
    {"GET", "metadata", OwnProfile},
    {"POST", "metadata", ChangeProfile},
    {"GET", "metadata/users", ProfilesOf},
    {"GET", "search", Search},
};

}  // namespace

const std::span<const Route> IdentityApi = Routes;

}  // namespace server
