// The club's results and rankings, for a picture that the player can share
#include "core/GameRules.h"
#include "trial/Arena.h"
#include "trial/Guilds.h"
#include "trial/Ladder.h"
#include "trial/League.h"
#include "trial/LeagueSeason.h"
#include "trial/Serve.h"

namespace club {
namespace {

Value shownOf(const TrialClub& club) {
  const Value me = club.info, ladder = ladderRankingOf(club, me["_id"]),
              league = leagueRankingOf(club, me["_id"]),
              profile = {{"c_t", me["c_t"]},
                         {"displayId", me["_id"]},
                         {"sid", me["sid"]},
                         {"name", me["name"]},
                         {"ladderRank", ladder["rank"]},
                         {"ladderSeasonScore", ladder["score"]},
                         {"league", Value::record()},
                         {"arena", arenaStateOf(club)["zones"].clone()}};
  if (league.isRecord())
    profile.set("league",
                {{"diff", league["diff"]}, {"pos", league["pos"].num() - 1}, {"total", league::clubs}});
  if (isInGuild(club)) profile.set("guild", guildOf(club)["name"]);
  return profile;
}

SERVE([](const TrialClub& club, GameServer& server) {
  server.on("player/shareInfo", [=](const Value&) { return shownOf(club); });
});

}  // namespace
}  // namespace club
