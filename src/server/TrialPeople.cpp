#include "server/TrialPeople.h"

namespace server {
namespace {

using Texts = const std::string_view[];

Texts FirstNames = {"Ada",  "Ben",  "Cleo", "Dina",  "Emil", "Fritz", "Gus",  "Ida",  "Juno",  "Karl",
                    "Lina", "Milo", "Nora", "Oskar", "Pia",  "Quin",  "Rosa", "Sami", "Tilda", "Uli"};
Texts LastNames = {"Acorn",  "Birch", "Clover", "Daisy", "Fern",   "Hazel", "Ivy",   "Juniper",
                   "Linden", "Maple", "Nettle", "Olive", "Quince", "Rowan", "Willow"};

std::vector<std::int32_t> AddPeople(Desk& desk) {
    std::vector<std::int32_t> people;
    for (auto& last : LastNames) {
        for (auto& first : FirstNames) {
            const std::int32_t person = desk.Accounts.Create(TrialDevice).Id;
            desk.Profiles.Save({.UserId = person,
                                .Name = std::string(first) + " " + std::string(last),
                                .Level = person * 7 % 40 + 1,
                                .CountryCode = "en",
                                .Metadata = "{\"a\":" + std::to_string(person % 24) + "}"});
            people.push_back(person);
        }
    }
    // They were last here up to a week ago.
    desk.Database.Run("UPDATE accounts SET lastActive = lastActive - id * 7919 % 600000 WHERE device = ?",
                      TrialDevice);
    return people;
}

}  // namespace

std::vector<std::int32_t> TrialPeople(Desk& desk) {
    std::vector<std::int32_t> people;
    Query known(desk.Database, "SELECT id FROM accounts WHERE device = ? ORDER BY id", TrialDevice);
    while (known.Next()) people.push_back(static_cast<std::int32_t>(known.Number(0)));
    return people.empty() ? AddPeople(desk) : people;
}

}  // namespace server
