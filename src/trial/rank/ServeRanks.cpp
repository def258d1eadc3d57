// Rankings of clubs, guilds, card collections and footballers
#include <algorithm>
#include <vector>

#include "core/Tables.h"
#include "host/Session.h"
#include "libs/Order.h"
#include "sides/LineUps.h"
#include "trial/Serve.h"
#include "trial/guild/Guilds.h"
#include "trial/lineup/LineUps.h"

namespace club {
namespace {

constexpr const char* entryKeys[] = {"", "playerF", "playerM", "playerD", "playerG"};  // by `positionType`

// ---- A club's entries ----

// Returns the best starter in attack, midfield, defence and goal: {playerF: {pcid, cid, power}, ...}
Value bestOf(const TrialClub& club) {
  const Value lineUp = activeLineUp(club), best = Value::record();
  const Value side = sides::makeAccountSide(tables(), lineUp, club.player["cards"]);
  for (const Value& athlete : side["athletes"].items()) {
    const Value pcid = lineUp["init"][athlete["role"].text()];
    if (pcid.isAbsent()) continue;  // on the bench
    const Value position = tables()["Card"][athlete["cid"]]["position"][0];
    const char* entryKey = entryKeys[tables()["Letter2NumPos"][position]["positionType"].toint()];
    const double power = displayedPowerOf(athlete, 0);
    if (power > best[entryKey]["power"].num())
      best.set(entryKey, {{"pcid", pcid}, {"cid", athlete["cid"]}, {"power", power}});
  }
  return best;
}

Value entriesOf(const TrialClub& club) {
  const Value row = managerRow(club), entries = {{"teamPower", row}};
  for (const auto& [key, best] : bestOf(club).entries()) {
    const Value manager = row.clone();
    manager.take("power");
    entries.set(key, Value::joinDisjointRecords(manager, best));
  }
  entries.set("pokedex", Value::joinDisjointRecords(row, {{"album", club.cidsEverOwned().size()}}));
  return entries;
}

// ---- The lists ----

Value ranked(const Value& entries, const char* field) {
  const Value rows = Value::list();
  for (const Value& entry : entries.items()) rows.push(entry.clone());
  std::ranges::stable_sort(rows.mutableElements(), std::greater(), numericField(field));
  for (size_t i = 0; i < rows.size(); ++i) rows[i].set("rank", i + 1);
  return rows;
}

Value listsOf(const std::vector<Value>& clubs) {
  const Value lists = Value::record();
  for (const Value& club : clubs)
    for (const auto& [key, entry] : club.entries()) lists.ensureListAt(key).push(entry);
  for (const auto& [key, entries] : lists.entries())
    lists.set(key, ranked(entries, key == "pokedex" ? "album" : "power"));
  return lists;
}

// The entries of the computer's clubs. Only their guilds change, so `entriesOfAllClubs` sets these again.
struct ManagerEntries {
  std::vector<Value> entries;
};

std::vector<Value> entriesOfAllClubs(const TrialClub& club) {
  std::vector<Value>& managerEntries = service<ManagerEntries>().entries;
  if (managerEntries.empty())
    for (int index = 1; index <= managerCount; ++index)
      managerEntries.push_back(entriesOf(clubOf(managerPid(index))));
  std::vector<Value> clubs = managerEntries;
  clubs.push_back(entriesOf(club));
  for (const Value& entries : clubs) {
    const Value guild = guildProfileOfManager(club, entries["teamPower"]["pid"]);
    for (const auto& [key, entry] : entries.entries()) entry.set("guild", {{"name", guild["name"]}});
  }
  return clubs;
}

SERVE([](const TrialClub& club, GameServer& server) {
  server.on("rank/multiRanksInfo", [club](const Value&) -> Value {
    const std::vector<Value> clubs = entriesOfAllClubs(club);
    std::vector<Value> clubsOnThisServer = clubs;
    std::erase_if(clubsOnThisServer,
                  [&](const Value& entries) { return entries["teamPower"]["sid"] != club.info["sid"]; });
    const Value guilds = {{"guildPower", ranked(guildProfiles(club, allGuilds(club)), "power")}};
    return {{"selfServer", Value::joinDisjointRecords(listsOf(clubsOnThisServer), guilds)},
            {"allServer", Value::joinDisjointRecords(listsOf(clubs), guilds)}};
  });
});

}  // namespace
}  // namespace club
