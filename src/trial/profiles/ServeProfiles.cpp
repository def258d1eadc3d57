// A manager's public profile
#include "sides/LineUps.h"
#include "trial/Serve.h"
#include "trial/arena/Arena.h"
#include "trial/guild/Guilds.h"
#include "trial/ladder/Ladder.h"
#include "trial/league/League.h"
#include "trial/peak/Peak.h"
#include "trial/specialEvents/SpecialEvents.h"

namespace club {
namespace {

Value profileFor(const TrialClub& ownClub, const Value& pid) {
  const Value profile = profileOf(clubWithId(ownClub, pid));
  const bool isFriend = ownClub.modeState("friends")["friends"].has(pid);
  profile.set("isFriend", isFriend);
  if (isFriend) profile.add("friendsCount", 1);  // the player himself
  profile.set("guild", guildProfileOfManager(ownClub, pid));
  profile.set("ladder", ladderStandingOf(ownClub, pid));
  profile.set("league", {{"base", leagueStandingOf(ownClub, pid)}});
  return profile;
}

Value arenaProfileFor(const TrialClub& ownClub, const Value& pid, const Value& zone) {
  const Value profile = profileFor(ownClub, pid);
  const TrialClub club = clubWithId(ownClub, pid);
  profile.set("team", arenaLineUpOf(club, zone));
  profile["player"].set("power", arenaPowerOf(club, zone));
  return profile;
}

Value eventProfileFor(const TrialClub& ownClub, const Value& pid, const Value& matchId) {
  const Value profile = profileFor(ownClub, pid);
  const auto [team, power] = specialEventTeamOf(clubWithId(ownClub, pid), matchId);
  profile.set("team", team);
  profile["player"].set("power", power);
  return profile;
}

Value peakProfileFor(const TrialClub& ownClub, const Value& pid) {
  const bool isOwn = pid == ownClub.info["_id"];
  const Value profile = profileFor(ownClub, pid);
  const DuelEntrant teams = isOwn ? duelEntrantOf(ownClub) : duelEntrantOf(pid);
  const Value record = teams.record(), cards = Value::record();
  if (isOwn)
    for (const auto& [team, isShown] : record["teamShow"].entries()) record["teamShow"].set(team, 1);
  for (const Value& card : teams.club.player["cards"].items()) cards.set(card["pcid"].text(), card);
  for (const char* field : {"team", "card"}) profile.take(field);
  profile.set("peakTeamCards", cards);
  profile.set("peakTeam", record);
  return profile;
}

SERVE([](const TrialClub& club, GameServer& server) {
  for (const char* path : {"friends/detail", "guildWar/viewPlayer"})
    server.on(path, [=](const Value& body) { return profileFor(club, body["pid"]); });
  server.on("arena/viewTeam",
            [=](const Value& body) { return arenaProfileFor(club, body["pid"], body["zone"]); });
  server.on("specific/viewTeam",
            [=](const Value& body) { return eventProfileFor(club, body["pid"], body["matchId"]); });
  server.on("peak/viewOpponent", [=](const Value& body) { return peakProfileFor(club, body["pid"]); });
  server.on("friends/cardDetail", [=](const Value& body) -> Value {
    const TrialClub owner = clubWithId(club, body["pid"]);
    return {{"cardInfo", owner.requireCard(body["pcid"])},
            {"cidChemical", sides::bonusesToPartners(owner.player["cards"])}};
  });
});

}  // namespace
}  // namespace club
