#include <charconv>
#include <limits>

#include "server/TrialPeople.h"

namespace server {
namespace {

/// A player's row of a leaderboard.
struct Entry {
    std::string MemberId;
    std::int32_t Score, Ranking;
    static constexpr std::string_view JsonNames[] = {"memberId", "score", "ranking"};
};
BOOST_DESCRIBE_STRUCT(Entry, (), (MemberId, Score, Ranking))

constexpr std::int64_t HighestScore = std::numeric_limits<std::int32_t>::max();

/// Players compare themselves with those of their pool. A plain leaderboard is one pool with room for all.
struct Leaderboard {
    explicit Leaderboard(const Request& request)
        : HasPools(request.Path.size() > 2 && request.Path[1] == "pools"),
          Name(request.Path[HasPools ? 2 : 1]) {}

    std::int64_t Room() const { return HasPools ? 100 : std::numeric_limits<std::int64_t>::max(); }

    bool HasPools;
    std::string Name;
};

/// What a player has reached in the pool that they once joined.
struct Standing {
    std::int64_t Pool, Score, Reached;
};

std::optional<Standing> Find(std::int32_t player, const Leaderboard& board, Desk& desk) {
    Query query(desk.Database,
                "SELECT pool, score, reached FROM scores JOIN pools ON id = pool"
                " WHERE account = ? AND leaderboard = ? AND pooled = ?",
                player, board.Name, board.HasPools);
    if (!query.Next()) return {};
    return Standing{query.Number(0), query.Number(1), query.Number(2)};
}

Standing Own(std::int32_t player, const Leaderboard& board, Desk& desk) {
    auto own = Find(player, board, desk);
    if (!own) throw Refusal{404, "This player has no points here"};
    return *own;
}

/// Who reached a score first is ahead.
std::int64_t PlaceOf(const Standing& own, Desk& desk) {
    Query ahead(desk.Database,
                "SELECT (SELECT count(*) FROM scores WHERE pool = ?1 AND score > ?2)"
                " + (SELECT count(*) FROM scores WHERE pool = ?1 AND score = ?2 AND reached < ?3)",
                own.Pool, own.Score, own.Reached);
    ahead.Next();
    return ahead.Number(0) + 1;
}

void AddPool(const Leaderboard& board, Desk& desk) {
    desk.Database.Run("INSERT INTO pools (leaderboard, pooled) VALUES (?, ?)", board.Name, board.HasPools);
}

/// Somebody who tries a new leaderboard alone has others to see there.
void AddTrialPeople(const Leaderboard& board, Desk& desk) {
    constexpr std::int32_t Players = 30;
    if (Query(desk.Database, "SELECT 1 FROM pools WHERE leaderboard = ?", board.Name).Next()) return;
    AddPool(board, desk);
    const auto people = TrialPeople(desk);
    for (std::int32_t i = 0; i < Players; ++i) {
        desk.Database.Run(
            "INSERT INTO scores (account, pool, score, reached) SELECT ?, max(id), ?, ? FROM pools",
            people[i * 7 % people.size()], (i + 1) * (i + 3) * 5, i);
    }
    desk.Database.Run("UPDATE pools SET players = ?1, changes = ?1 WHERE leaderboard = ?2", Players,
                      board.Name);
}

/// The fullest pool with room, so that few players are alone.
std::optional<std::int64_t> PoolToJoin(const Leaderboard& board, Desk& desk) {
    if (desk.Options.TrialRankings && board.HasPools) AddTrialPeople(board, desk);
    Query query(desk.Database,
                "SELECT id FROM pools WHERE leaderboard = ? AND pooled = ? AND players < ?"
                " ORDER BY players DESC LIMIT 1",
                board.Name, board.HasPools, board.Room());
    if (!query.Next()) return {};
    return query.Number(0);
}

std::int64_t Join(const Leaderboard& board, Desk& desk) {
    auto pool = PoolToJoin(board, desk);
    if (!pool) {
        AddPool(board, desk);
        pool = PoolToJoin(board, desk);
    }
    desk.Database.Run("UPDATE pools SET players = players + 1 WHERE id = ?", *pool);
    return *pool;
}

std::int32_t ReadIncrease(std::string_view text) {
    std::int32_t points = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), points);
    if (error != std::errc() || end != text.data() + text.size() || points <= 0)
        throw Refusal{400, "Points are a whole number above 0"};
    return points;
}

Answer Increase(const Request& request, Desk& desk) {
    const std::int32_t player = desk.Accounts.Of(request), points = ReadIncrease(request.Body);
    const Leaderboard board(request);
    auto own = Find(player, board, desk);
    const std::int64_t pool = own ? own->Pool : Join(board, desk);
    desk.Database.Run("UPDATE pools SET changes = changes + 1 WHERE id = ?", pool);
    desk.Database.Run(
        "INSERT INTO scores (account, pool, score, reached)"
        " VALUES (?1, ?2, ?3, (SELECT changes FROM pools WHERE id = ?2))"
        " ON CONFLICT DO UPDATE SET score = min(score + excluded.score, ?4), reached = excluded.reached"
        " WHERE score < ?4",
        player, pool, points, HighestScore);
    return {};
}

Answer OwnScore(const Request& request, Desk& desk) {
    const std::int32_t player = desk.Accounts.Of(request);
    const Standing own = Own(player, Leaderboard(request), desk);
    return Json(Entry{std::to_string(player), static_cast<std::int32_t>(own.Score),
                      static_cast<std::int32_t>(PlaceOf(own, desk))});
}

Answer Places(std::int64_t pool, std::int64_t first, std::int64_t last, Desk& desk) {
    std::vector<Entry> entries;
    Query query(desk.Database,
                "SELECT account, score FROM scores WHERE pool = ? ORDER BY score DESC, reached"
                " LIMIT ? OFFSET ?",
                pool, last - first + 1, first - 1);
    while (query.Next()) {
        entries.push_back({query.Text(0), static_cast<std::int32_t>(query.Number(1)),
                           static_cast<std::int32_t>(first + std::ssize(entries))});
    }
    return Json(entries);
}

/// Who has no points yet sees those whom they would join.
Answer Top100(const Request& request, Desk& desk) {
    const Leaderboard board(request);
    auto own = Find(desk.Accounts.Of(request), board, desk);
    auto pool = own ? own->Pool : PoolToJoin(board, desk);
    if (!pool) throw Refusal{404, "Nobody has points here"};
    return Places(*pool, 1, 100, desk);
}

Answer Around(const Request& request, Desk& desk) {
    constexpr std::int64_t Neighbours = 5;  // on either side
    const Standing own = Own(desk.Accounts.Of(request), Leaderboard(request), desk);
    const std::int64_t place = PlaceOf(own, desk);
    return Places(own.Pool, std::max<std::int64_t>(place - Neighbours, 1), place + Neighbours, desk);
}

const Route Routes[] = {
    {"GET", "users/pools/*", OwnScore},
    {"POST", "users/pools/*", Increase},
    {"GET", "users/pools/*/top100", Top100},
    {"GET", "users/pools/*/around", Around},
    {"GET", "users/*", OwnScore},
    {"POST", "users/*", Increase},
    {"GET", "users/*/top100", Top100},
    {"GET", "users/*/around", Around},
};

}  // namespace

const std::span<const Route> RankingApi = Routes;

}  // namespace server
