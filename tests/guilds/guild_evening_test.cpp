#include <gtest/gtest.h>

#include <memory>
#include <random>
#include <stdexcept>

#include "core/net/NetworkService.h"
#include "core/net/push/WebSocketService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/app/Files.h"
#include "engine/web/Web.h"
#include "guilds/GuildService.h"
#include "guilds/GuildWindowTest.h"
#include "server/Database.h"
#include "support/DistantGame.h"
#include "support/Server.h"
#include "support/StartedGame.h"

using namespace game;

namespace {

constexpr int Players = 6;

/// Somebody who taps on whatever the windows offer.
class Guest {
 public:
    explicit Guest(unsigned seed) : _random(seed) {}

    void Come(Game& game) {
        WaitForStart(game);
        GetService<StatisticService>().IncreaseStatistic("OpenTarrowin", 4);
    }
    void Act(Game& game) {
        if (Dice(50) == 0) game.Restart();  // whatever is under way
        if (HasStarted()) Guilds().UserInGuild() ? ActAsMember() : ActAlone();
        for (int i = Dice(8); i > 0; --i) game.Frame(Dice(5) ? Game::FrameSeconds : 30);
    }
    /// Waits until nothing moves, and looks once more where something went wrong.
    void Rest(Game& game) {
        WaitForStart(game);
        while (!GetService<NetworkService>().IsConnectedToServer()) {  // who has begun offline stays so
            game.Restart();
            WaitForStart(game);
        }
        for (bool isQuiet = false; !isQuiet;) {
            if (Guilds().IsOutdated()) Guilds().GetCurrentUsersGuild();
            // Its answer comes behind all that the server has said on the line before.
            auto question = MakeShared<SearchUserRequest>("nobody", 1);
            GetService<NetworkService>().SendRequest(question);
            // Who has waited for an answer goes on a frame later, perhaps with the next question.
            for (int still = 0; still < 3;) {
                game.Frames();
                still = question->IsDone() && !engine::App::Web().Busy() ? still + 1 : 0;
            }
            const bool isConnected = GetService<WebSocketService>().IsConnected();
            isQuiet = isConnected && !Guilds().IsOutdated();
            if (isConnected) continue;
            game.SetFocused(false);
            game.SetFocused(true);  // who comes back to the game gets a line, if there is one
            game.Frame(30);
        }
    }
    /// The lines of some who have rested are cut by now.
    void SayGoodNight(Game& game) {
        Guilds().SendGuildChatMessage("Good night!");
        do game.Frames();
        while (engine::App::Web().Busy());
    }

 private:
    static void WaitForStart(Game& game) {
        if (!game.Until(HasStarted, 60)) throw std::runtime_error("The game doesn't start");
    }
    int Dice(std::size_t sides) { return static_cast<int>(_random() % sides); }
    template <class List>
    auto& AnyOf(const List& list) {
        return *list[Dice(list.size())];
    }
    GuildPostData Idea() {
        const std::string number = std::to_string(Dice(100));
        return {"G" + number, "Guild " + number, "", "We merge", Dice(2) == 0};
    }

    void ActAlone() {
        Guilds().GetPaginatedGuildSuggestion(1);
        const auto& found = Guilds().CurrentPaginatedGuildSuggestions();
        if (!found) return;
        if (!Guilds().UserRecruitments().empty() && Dice(2)) {
            const Recruitment& question = AnyOf(Guilds().UserRecruitments());
            if (!question.Guild) return;  // the answer that names it was lost
            Dice(3) ? void(Guilds().AcceptInvitationToGuild(question.Guild->Id))
                    : Guilds().DeclineInvitationToGuild(question.Guild->Id, Dice(5) == 0);
        } else if (found->Guilds.size() < 2) {
            // The window of the new guild opens, and asks for it.
            Guilds().OnCreateGuild.Add(&Guilds(), &GuildService::GetCurrentUsersGuild);
            Guilds().CreateGuild(Idea());
        } else {
            Guilds().ApplyToGuild(found->Guilds[Dice(found->Guilds.size())], "May I?");
        }
    }

    void ActAsMember() {
        const GuildMember& member = AnyOf(Guilds().OwnGuildMetadata()->Members);
        const auto& chat = Guilds().GuildChat();
        switch (Dice(16)) {
            case 0:
                return Guilds().LeaveGuild();
            case 1:
                return Guilds().KickMemberFromGuild(member.UserId);
            case 2:
            case 3:
                return Guilds().SetMemberRole(member.UserId, static_cast<MemberRole>(Dice(3)));
            case 4:
                return void(Guilds().UpdateGuildMetadata(Idea()));
            case 5:
            case 6:
            case 7:
                return void(Guilds().InviteToGuild(1 + Dice(Players), "Come!"));
            case 8:
                if (chat && !chat->empty()) Guilds().PinGuildChatMessage(AnyOf(*chat).MessageId);
                return;
            case 9:
                if (chat && !chat->empty()) Guilds().UnPinGuildChatMessage(AnyOf(*chat).MessageId);
                return;
            case 10:
            case 11:
            case 12:
            case 13:
                if (Guilds().GuildRecruitments().empty()) return;
                if (const std::int32_t player = AnyOf(Guilds().GuildRecruitments()).UserId; Dice(3)) {
                    Guilds().AcceptUserApplicationToGuild(player);
                } else {
                    Guilds().DeclineUserApplicationToGuild(player, Dice(5) == 0);
                }
                return;
            default:
                Guilds().SendGuildChatMessage("Hello " + std::to_string(Dice(1000)));
        }
    }

    std::mt19937 _random;
};

/// What a player sees of their guild, a line for each member and message.
std::string View() {
    if (!Guilds().UserInGuild()) return "";
    const GuildMetadata& guild = *Guilds().OwnGuildMetadata();
    std::string view = guild.Tag + " " + guild.Name + "\n";
    for (auto& member : guild.Members)
        view += std::to_string(member->UserId) + " " + std::to_string(static_cast<int>(member->Role)) + "\n";
    if (!Guilds().GuildChat()) return view + "no chat";
    for (auto& message : *Guilds().GuildChat())
        view += std::to_string(message->SenderId) + ": " + message->Text + (message->Pinned ? "!\n" : "\n");
    return view;
}

/// The same, as the server has it.
std::string ViewOf(int player, server::Database& database) {
    server::Query query(
        database,
        "WITH own(guild) AS (SELECT guild FROM guildMembers WHERE account = ?)"
        " SELECT * FROM (SELECT tag || ' ' || name FROM guilds JOIN own ON guild = id)"
        " UNION ALL SELECT * FROM (SELECT account || ' ' || role FROM guildMembers JOIN own USING (guild)"
        " ORDER BY number)"
        " UNION ALL SELECT * FROM (SELECT sender || ': ' || text || iif(pinned, '!', '')"
        " FROM guildMessages JOIN own USING (guild) ORDER BY id)",
        player);
    std::string view;
    while (query.Next()) view += query.Text(0) + "\n";
    return view;
}

int Number(server::Database& database, const std::string& question) {
    server::Query query(database, "SELECT " + question);
    query.Next();
    return static_cast<int>(query.Number(0));
}

TEST(GuildEveningTest, WhenItIsQuietEverybodySeesTheSame) {
    Server server({"--guild-cooldown", "0", "--line-lifetime", "1", "--lose", "guilds/create=1", "--lose",
                   "guilds/leave=1", "--lose", "guilds/apply=2", "--lose", "guilds/metadata=3", "--lose",
                   "guilds/chat=3", "--lose", "guilds/recruitments=2", "--lose", "identity/metadata=3"});
    const auto viewFile = server.File().parent_path() / "view";
    enum Step { Come, Act, Rest, SayGoodNight, Show };
    std::vector<std::unique_ptr<DistantGame>> games;
    for (int seed = 1; seed <= Players; ++seed) {
        auto guest = std::make_shared<Guest>(seed);
        const std::vector<DistantGame::Step> steps{[=](Game& game) { return guest->Come(game), 0; },
                                                   [=](Game& game) { return guest->Act(game), 0; },
                                                   [=](Game& game) { return guest->Rest(game), 0; },
                                                   [=](Game& game) { return guest->SayGoodNight(game), 0; },
                                                   [=](Game&) {
                                                       engine::WriteFile(viewFile, View());
                                                       return GetService<NetworkService>().UserId();
                                                   }};
        games.push_back(std::make_unique<DistantGame>(steps, server.Uri()));
    }
    for (auto& game : games) game->Do(Come);

    std::mt19937 random(1);
    server::Database database(server.File());
    auto count = [&](const std::string& what) {  // of all that there have ever been
        return Number(database, "seq FROM sqlite_sequence WHERE name = '" + what + "'");
    };
    auto isLively = [&] { return count("guildMembers") > 5 && count("guildMessages") > 5; };
    for (int pause = 0; pause < 3 || (!isLively() && pause < 20); ++pause) {
        for (int i = 0; i < 60; ++i) games[random() % Players]->Do(Act);
        for (auto& game : games) {  // some still do what they wanted
            game->Do(Rest);
            game->Do(SayGoodNight);
        }
        for (auto& game : games) game->Do(Rest);
        for (auto& game : games) {
            const int player = game->Do(Show);
            EXPECT_EQ(engine::ReadFile(viewFile), ViewOf(player, database)) << player;
        }
        EXPECT_EQ(Number(database,
                         "count(*) FROM guilds WHERE 1 <> (SELECT count(*) FROM guildMembers"
                         " WHERE guild = guilds.id AND role = 0)"),
                  0)
            << "each has one owner";
    }
    EXPECT_TRUE(isLively());
}

}  // namespace
