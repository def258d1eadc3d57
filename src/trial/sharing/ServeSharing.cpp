// The club's results and rankings, for a picture that the player can share
#include "rules/GameRules.h"
#include "trial/Serve.h"
#include "trial/arena/Arena.h"
#include "trial/guild/Guilds.h"
#include "trial/ladder/Ladder.h"
#include "trial/league/League.h"

namespace club {
namespace {

Value shareInfoOf(const TrialClub& club) {
  const Value info = club.info, ladder = ladderStandingOf(club, info["_id"]),
              league = leagueStandingOf(club, info["_id"]),
              profile = {{"c_t", info["c_t"]},           {"displayId", info["_id"]},
                         {"sid", info["sid"]},           {"name", info["name"]},
                         {"ladderRank", ladder["rank"]}, {"ladderSeasonScore", ladder["score"]},
                         {"league", Value::record()},    {"arena", arenaStateOf(club)["zones"].clone()}};
  if (league.isRecord())
    profile.set("league", {{"diff", league["diff"]},
                           {"pos", league["pos"].num() - 1},  // the client counts from 0 here
                           {"total", league::clubsPerLeague}});
  if (isInGuild(club)) profile.set("guild", guildOf(club)["name"]);
  return profile;
}

SERVE([](const TrialClub& club, GameServer& server) {
  server.on("player/shareInfo", [=](const Value&) { return shareInfoOf(club); });
});

}  // namespace
}  // namespace club
