#include "trial/Managers.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <string>
#include <vector>

#include "core/TableConstants.h"
#include "core/Tables.h"
#include "sides/Lineups.h"
#include "trial/Arena.h"
#include "trial/GameServer.h"
#include "trial/Honours.h"
#include "trial/LineUps.h"
#include "trial/Matches.h"

namespace club {
namespace {

constexpr int abroadEvery = 5;  // plays on the other server
constexpr const char* ends[] = {"FC", "Town", "SC", "City", "Utd"};

// The level that the first would have if levels went on: so even at the last one somebody is stronger.
constexpr double strongest = 72;

constexpr std::string_view prefix = "manager";

// 1 for the first of the forty. Their peers follow. Nobody stands at 0.
int placeOf(const Value& pid) {
  const std::string id = pid.text();
  return id.starts_with(prefix) ? Value(id.substr(prefix.size())).toint() : 0;
}

int placeAmongForty(int place) { return 1 + (place + managersThere - 1) % managersThere; }

// Seconds since he was last there. The player himself is there now.
double awayFor(const Value& pid) {
  const double place = placeOf(pid) > 0 ? placeAmongForty(placeOf(pid)) : 0;
  return 600 * place * place;
}

// There are more who have begun lately than others.
int ageOf(int place) {
  const double way = 1 - (place - 1.0) / managersThere;
  return std::max(1, static_cast<int>(strongest * std::pow(way, 1.3)));
}

SampleAccount founded(int place) {
  const int age = ageOf(placeAmongForty(place)), level = std::min(age, highestLevel);
  const SampleAccount club(age, place);
  const Value towns = tables()["ClubNameGenerate"]["cityName"]["7"];
  std::vector<Value> crests;
  for (const auto& [crest, row] : tables()["InitTeam"].entries()) crests.push_back(crest);
  const auto at = static_cast<size_t>(place);
  club.info.set("_id", peerOf(place, 0));
  club.info.set("sid", place % abroadEvery == 0 ? 2 : 1);
  const size_t round = at / towns.size();  // in which a town has another club
  club.info.set("name", towns[at * 7 % towns.size()].text() + ' ' + ends[(at + round) % std::size(ends)]);
  club.info.set("logo", crests[at % crests.size()]);
  club.info.set("lvl", level);
  club.info["vip"].set("lvl", level / 10);
  return club;
}

struct Known {
  // The forty only, whom each ranking reads. All their peers would take 20 MB, and are met one at a time.
  std::map<std::string, SampleAccount> clubs;
  std::map<std::string, Value> lines;  // working out how strong a club is takes a while
};

Value mapOfCards(const Value& cards) {
  const Value byId = Value::record();
  for (const Value& card : cards.items()) byId.set(card["pcid"].text(), card);
  return byId;
}

}  // namespace

std::string pidOf(int place, int peer) { return peerOf(placeAmongForty(place), peer); }

std::string peerOf(int place, int number) {
  return std::string(prefix) + std::to_string(place + number * managersThere);
}

void expectThere(const Value& pid) {
  const int place = placeOf(pid);
  if (place < 1 || place > (1 + peersOfEach) * managersThere || pid != peerOf(place, 0))
    throw Refused{"There is no such manager."};
}

void offerRivals(const Value& state, const Value& rivals) {
  const Value offered = Value::record();
  for (const auto& [place, rival] : rivals.entries()) offered.set(rival["pid"], true);
  state.set("offered", offered);
}

void expectOffered(const Value& state, const Value& pid) {
  if (!state["offered"].has(pid)) throw Refused{"He isn't among your opponents any more."};
}

SampleAccount clubOf(const Value& pid) {
  auto& clubs = service<Known>().clubs;
  if (const auto known = clubs.find(pid.text()); known != clubs.end()) return known->second;
  expectThere(pid);
  const SampleAccount club = founded(placeOf(pid));
  if (placeOf(pid) <= managersThere) clubs.emplace(pid.text(), club);
  return club;
}

SampleAccount clubIn(const SampleAccount& own, const Value& pid) {
  return pid == own.info["_id"] ? own : clubOf(pid);
}

double powerGap(double power, double other) {
  return std::abs(std::log(std::max(power, 1.0) / std::max(other, 1.0)));
}

Value managers(int count) {
  const Value lines = Value::list();
  for (int place = 1; place <= count; ++place) lines.push(lineOf(Value(pidOf(place))));
  return lines;
}

Value lineOf(const Value& pid) {
  auto& lines = service<Known>().lines;
  auto known = lines.find(pid.text());
  if (known == lines.end()) known = lines.emplace(pid.text(), lineOf(clubOf(pid))).first;
  return known->second.clone();
}

const char* serverOf(const SampleAccount& club) { return club.info["sid"] == 1 ? "Trial" : "Trial 2"; }

Value lineOf(const SampleAccount& club) {
  const Value info = club.info;
  return {{"pid", info["_id"]},
          {"sid", info["sid"]},
          {"serverName", serverOf(club)},
          {"name", info["name"]},
          {"lvl", info["lvl"]},
          {"logo", info["logo"].clone()},
          {"vip", info["vip"].clone()},
          {"l_t", awayFor(info["_id"])},
          {"power", lineUpPowerOf(sides::accountSide(tables(), lineUpInUse(club), club.player["cards"]))}};
}

Value profileOf(const SampleAccount& club) {
  const Value line = lineOf(club), manager = line.clone();
  for (const char* field : {"fp", "c_t", "exp"}) manager.set(field, club.info[field]);
  for (const auto& [field, held] : honoursOf(club).entries()) manager.set(field, held);
  const Value next = tables().row("PlayerLevel", club.info["lvl"].num() + 1);
  if (next.isRecord()) manager.set("playerExp", next["playerExp"]);
  return {{"player", manager},
          {"card", mapOfCards(club.player["cards"])},
          {"team", lineUpInUse(club)},
          {"cidChemical", sides::friendsAmong(club.player["cards"])},
          {"isFriend", false},
          {"friendsCount", club.info["friendsCount"]},
          {"arena", arenaOf(club)["zones"].clone()},
          {"serverName", line["serverName"]},
          {"displayId", line["sid"]}};
}

Value profileOf(const Value& pid) { return profileOf(clubOf(pid)); }

}  // namespace club
