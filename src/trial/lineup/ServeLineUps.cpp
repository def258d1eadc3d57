// Saves line-ups and locks the cards in them.
#include <algorithm>
#include <set>
#include <string>

#include "core/Tables.h"
#include "rules/KeyRoles.h"
#include "sides/LineUps.h"
#include "trial/Serve.h"
#include "trial/honours/Honours.h"
#include "trial/lineup/LineUps.h"

namespace club {
namespace {

const LockType::LineUpLockBits& lockBitsOf(const Value& tid) {
  return lockBitsAt(LockType::savedLineUpLocks, tid);
}

// The selected tab is stored in the first line-up.
void setFormationTab(const Value& teams, const Value& tab) {
  if (teams["teams"].size() > 0) teams["teams"][0].set("selectedType", tab);
}

bool contains(const Value& seats, const Value& pcid) {
  for (const auto& [position, seatedPcid] : seats.entries())
    if (seatedPcid == pcid) return true;
  return false;
}

SERVE([](const TrialClub& club, GameServer& server) {
  const Value teams = club.player["teams"];
  server.on("team/save", [=](const Value& body) -> Value {
    const Value tid = body["ptid"], team = Value::record({{"tid", tid}}), oldTeam = findLineUp(club, tid);
    for (const auto& [field, value] : body.entries())
      if (field != "isDefaultFormation" && field != "selectedType") team.set(field, value);
    const Value lock = updateCardLocks(club, team, lockBitsOf(tid));
    if (activeLineUp(club)["formationID"] != team["formationID"]) recordAchievement(club, "newFormation");
    if (oldTeam.isRecord()) std::erase(teams["teams"].mutableElements(), oldTeam);
    teams["teams"].push(team);
    setFormationTab(teams, body["selectedType"]);
    if (body["isDefaultFormation"].isTruthy()) teams.set("currTid", tid);
    return {{"lock", lock}};
  });
  server.on("team/clear", [=](const Value& body) -> Value {
    const Value tid = body["ptid"];
    if (tid == teams["currTid"]) throw Refused{"Your main team can't be cleared."};
    const Value tab = teams["teams"][0]["selectedType"];
    std::erase(teams["teams"].mutableElements(), findLineUp(club, tid));
    setFormationTab(teams, tab);
    return {{"lock", updateCardLocks(club, {}, lockBitsOf(tid))}};
  });
  server.on("team/used", [=](const Value& body) -> Value {
    if (findLineUp(club, body["ptid"]).isAbsent()) throw Refused{"This line-up doesn't exist."};
    teams.set("currTid", body["ptid"]);
    return {};
  });
  server.on("team/index", [=](const Value&) -> Value { return {{"teams", teams}}; });
});

}  // namespace

Value activeLineUp(const TrialClub& club) { return findLineUp(club, club.player["teams"]["currTid"]); }

Value findLineUp(const TrialClub& club, const Value& tid) {
  for (const Value& team : club.player["teams"]["teams"].items())
    if (team["tid"] == tid) return team;
  return {};
}

bool hasElevenStarters(const Value& lineUp) {
  const Value positions = tables().row("Formation", lineUp["formationID"])["posArray"],
              starters = lineUp["init"];
  const auto isTaken = [&](const Value& position) { return starters[position].isTruthy(); };
  return positions.size() > 0 && positions.size() == starters.size() &&
         std::ranges::all_of(positions.elements(), isTaken);
}

void chooseCaptainAndTakers(const TrialClub& club, const Value& lineUp) {
  const Value side = sides::makeAccountSide(tables(), lineUp, club.player["cards"]);
  sides::chooseCaptainAndTakers(side);
  for (const team::KeyRole& role : team::keyRoles)
    lineUp.set(role.field, lineUp["init"][side[role.field].text()]);
}

const LockType::LineUpLockBits& lockBitsAt(std::span<const LockType::LineUpLockBits> lockBits,
                                           const Value& index, int firstIndex) {
  const double last = firstIndex + static_cast<double>(lockBits.size()) - 1;
  return lockBits[static_cast<size_t>(requireInteger(index, firstIndex, last, "This line-up doesn't exist.") -
                                      firstIndex)];
}

Value updateCardLocks(const TrialClub& club, const Value& lineUp, const LockType::LineUpLockBits& lockBits) {
  const Value changedLocks = Value::record();
  std::set<std::string> usedPcids;
  for (const char* seats : {"init", "rep"})
    for (const auto& [position, pcid] : lineUp[seats].entries())
      if (pcid != 0 && !usedPcids.insert(club.requireCard(pcid)["pcid"].text()).second)
        throw Refused{"A player can't play in two positions."};
  for (const Value& card : club.player["cards"].items()) {
    const auto oldLock = static_cast<uint64_t>(card["lock"].num());
    uint64_t lock = oldLock & ~(lockBits.starter | lockBits.bench);
    if (contains(lineUp["init"], card["pcid"])) lock |= lockBits.starter;
    if (contains(lineUp["rep"], card["pcid"])) lock |= lockBits.bench;
    if (lock == oldLock) continue;
    card.set("lock", lock);
    changedLocks.set(card["pcid"].text(), lock);
  }
  return changedLocks;
}

}  // namespace club
