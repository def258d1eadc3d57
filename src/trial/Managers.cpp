#include "trial/Managers.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <string>
#include <vector>

#include "core/Tables.h"
#include "core/TypedText.h"
#include "libs/Text.h"
#include "rules/TableConstants.h"
#include "sides/LineUps.h"
#include "trial/GameServer.h"
#include "trial/Matches.h"
#include "trial/arena/Arena.h"
#include "trial/honours/Honours.h"
#include "trial/lineup/LineUps.h"

namespace club {
namespace {

constexpr int otherServerInterval = 5;
constexpr const char* nameSuffixes[] = {"FC", "Town", "SC", "City", "Utd"};

// This is above `maxPlayerLevel`, so that strong players still find strong opponents.
constexpr double topTeamLevel = 72;

constexpr std::string_view pidPrefix = "manager";

// Returns 0 for the player's id.
int indexOfManager(const Value& pid) {
  const std::string id = pid.text();
  return id.starts_with(pidPrefix) ? Value(id.substr(pidPrefix.size())).toint() : 0;
}

// An index above `managerCount` belongs to a peer.
std::string pidAt(int index) { return std::string(pidPrefix) + std::to_string(index); }

int indexWithoutPeers(int index) { return 1 + (index + managerCount - 1) % managerCount; }

double secondsSinceLastVisit(const Value& pid) {
  const double index = indexOfManager(pid) > 0 ? indexWithoutPeers(indexOfManager(pid)) : 0;
  return 100 * index * index;  // stronger managers have visited more recently
}

int uncappedLevelOf(int index) {
  const double rankFraction = 1 - (index - 1.0) / managerCount;
  return std::max(1, static_cast<int>(topTeamLevel * std::pow(rankFraction, 1.3)));
}

// The album, for which there is a ranking, contains all players who have ever been in the club.
void signFormerPlayers(const TrialClub& club, int index) {
  const auto cards = tables()["Card"].entriesView();
  const size_t count = static_cast<size_t>(2 * uncappedLevelOf(indexWithoutPeers(index)) + 3 * index % 11),
               step = 7;
  for (size_t i = 0; i < count; ++i)
    club.cidsEverOwned().set(cards[(static_cast<size_t>(index) + i * step) % cards.size()].key, true);
}

std::string nameOf(int index) {
  const Value towns = tables()["ClubNameGenerate"]["cityName"]["7"];  // with seven letters
  const auto number = static_cast<size_t>(index);
  const size_t round = number / towns.size();
  return towns[number * 7 % towns.size()].text() + ' ' +
         nameSuffixes[(number + round) % std::size(nameSuffixes)];
}

TrialClub createClub(int index) {
  const TrialClub club(uncappedLevelOf(indexWithoutPeers(index)), index);
  std::vector<Value> crests;
  for (const auto& [crest, row] : tables()["InitTeam"].entries()) crests.push_back(crest);
  const auto number = static_cast<size_t>(index);
  club.info.set("_id", pidAt(index));
  club.info.set("sid", index % otherServerInterval == 0 ? 2 : 1);
  club.info.set("c_t", club.info["c_t"].num() - secondsSinceLastVisit(club.info["_id"]));
  club.info.set("name", nameOf(index));
  club.info.set("logo", crests[number % crests.size()]);
  club.info.set("lvl", managerLevelOf(pidAt(index)));
  club.info["vip"].set("lvl", club.info["lvl"].toint() / 10);
  signFormerPlayers(club, index);
  return club;
}

struct ManagerCache {
  std::map<std::string, TrialClub> clubs;  // the peers' clubs aren't kept, to save memory
  std::map<std::string, Value> rows;
};

Value cardsById(const Value& cards) {
  const Value byId = Value::record();
  for (const Value& card : cards.items()) byId.set(card["pcid"].text(), card);
  return byId;
}

}  // namespace

std::string managerPid(int index, int peer) { return pidAt(indexWithoutPeers(index) + peer * managerCount); }

int managerLevelOf(const Value& pid) {
  return std::min(uncappedLevelOf(indexWithoutPeers(indexOfManager(pid))), maxPlayerLevel);
}

bool isClubNameTaken(const std::string& name) {
  const std::string wantedName = toLowerCase(trimInvisibleCharacters(name));
  for (int index = 1; index <= (1 + peersPerManager) * managerCount; ++index)
    if (toLowerCase(nameOf(index)) == wantedName) return true;
  return false;
}

void requireExistingManager(const Value& pid) {
  const int index = indexOfManager(pid);
  if (index < 1 || index > (1 + peersPerManager) * managerCount || pid != pidAt(index))
    throw Refused{"This manager doesn't exist."};
}

void saveOfferedOpponents(const Value& state, const Value& opponents) {
  const Value offeredPids = Value::record();
  for (const auto& [slot, opponent] : opponents.entries()) offeredPids.set(opponent["pid"], true);
  state.set("offered", offeredPids);
}

void requireOfferedOpponent(const Value& state, const Value& pid) {
  if (!state["offered"].has(pid)) throw Refused{"This manager is no longer among your opponents."};
}

TrialClub clubOf(const Value& pid) {
  auto& clubs = service<ManagerCache>().clubs;
  if (const auto found = clubs.find(pid.text()); found != clubs.end()) return found->second;
  requireExistingManager(pid);
  const TrialClub club = createClub(indexOfManager(pid));
  if (indexOfManager(pid) <= managerCount) clubs.emplace(pid.text(), club);
  return club;
}

TrialClub clubWithId(const TrialClub& ownClub, const Value& pid) {
  return pid == ownClub.info["_id"] ? ownClub : clubOf(pid);
}

double relativePowerDifference(double power, double otherPower) {
  return std::abs(std::log(std::max(power, 1.0) / std::max(otherPower, 1.0)));
}

Value managers(int count) {
  const Value rows = Value::list();
  for (int index = 1; index <= count; ++index) rows.push(managerRow(Value(managerPid(index))));
  return rows;
}

Value managerRow(const Value& pid) {
  auto& rows = service<ManagerCache>().rows;
  auto found = rows.find(pid.text());
  if (found == rows.end()) found = rows.emplace(pid.text(), managerRow(clubOf(pid))).first;
  return found->second.clone();
}

std::string serverName(const Value& id) { return "Server " + id.text(); }

Value managerRow(const TrialClub& club) {
  const Value info = club.info;
  return {{"pid", info["_id"]},
          {"sid", info["sid"]},
          {"serverName", serverName(info["sid"])},
          {"name", info["name"]},
          {"lvl", info["lvl"]},
          {"logo", info["logo"].clone()},
          {"vip", info["vip"].clone()},
          {"l_t", secondsSinceLastVisit(info["_id"])},
          {"power",
           displayedPowerOf(sides::makeAccountSide(tables(), activeLineUp(club), club.player["cards"]))}};
}

Value managerRow(const TrialClub& ownClub, const Value& pid) {
  return pid == ownClub.info["_id"] ? managerRow(ownClub) : managerRow(pid);
}

Value profileOf(const TrialClub& club) {
  const Value row = managerRow(club), manager = row.clone();
  for (const char* field : {"fp", "c_t", "exp"}) manager.set(field, club.info[field]);
  for (const auto& [field, value] : honoursOf(club).entries()) manager.set(field, value);
  const Value next = tables().row("PlayerLevel", club.info["lvl"].num() + 1);
  if (next.isRecord()) manager.set("playerExp", next["playerExp"]);
  return {{"player", manager},
          {"card", cardsById(club.player["cards"])},
          {"team", activeLineUp(club)},
          {"cidChemical", sides::bonusesToPartners(club.player["cards"])},
          {"isFriend", false},
          {"friendsCount", club.info["friendsCount"]},
          {"arena", arenaStateOf(club)["zones"].clone()},
          {"serverName", row["serverName"]},
          {"displayId", row["sid"]}};
}

}  // namespace club
