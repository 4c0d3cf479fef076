#pragma once

#include <string>
#include <string_view>

#include "core/services/Service.h"
#include "engine/routine/Routine.h"

namespace game {

class UpdateCurrentUserMetadataRequest;
struct UserData;

/// A change of the profile on its way to the server.
class ProfileUpdate : public Operation {
 public:
    bool IsDone() const override { return _done; }
    bool Succeeded() const { return _succeeded; }

 private:
    friend class PlayerProfile;
    bool _done = false, _succeeded = false;
};

/// Keeps the player's public profile on the server up to date: makes one for a new player, and tells it the
/// level of the park. `NetworkService::UserData` is what the server last had. Without a connection there is
/// none, nothing can be changed, and the next start makes up for the level.
class PlayerProfile : public Service {
 public:
    /// It is known now, or another than before.
    Signal<> OnChanged;

    /// Changes go out one by one, each made from what the server has by then, so that none undoes another,
    /// nor what the player has changed on another device:
    ///
    ///     auto update = profile.Change({this, [name](UserData& own) { own.UserName = name; }});
    Shared<ProfileUpdate> Change(Callback<UserData&> change);
    /// Fails when another player has that name.
    Shared<ProfileUpdate> Rename(std::string name);
    /// What to tell the player about a name that nobody can have; empty when it is fine.
    static std::string ComplaintAbout(std::string_view name);
    /// Of who has not chosen one.
    static std::string DefaultName();

    void AllRegistered() override;

 private:
    Routine ReadProfile();
    void CreateProfile();
    void TellLevel(std::int32_t level);
    Routine Send(Callback<UserData&> change, Shared<ProfileUpdate> update, Shared<ProfileUpdate> before);
    Shared<UpdateCurrentUserMetadataRequest> Send(const UserData& profile);

    BOOST_DESCRIBE_CLASS(PlayerProfile, (Service), (), (), ())

    Shared<ProfileUpdate> _last;
};

}  // namespace game
