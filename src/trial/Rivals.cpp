#include "trial/Rivals.h"

#include <algorithm>

#include "core/Tables.h"
#include "libs/Durations.h"
#include "rules/GameRules.h"
#include "trial/Serve.h"
#include "trial/arena/ArenaSeason.h"
#include "trial/founding/Founding.h"
#include "trial/guildWar/GuildWars.h"
#include "trial/league/LeagueSeason.h"
#include "trial/lineup/LineUps.h"
#include "trial/story/Story.h"

namespace club {
namespace {

using Matches = std::vector<Value>;

Value matchAgainstManager(const Manager& manager, const Value& pid) {
  return matchAgainst(manager.club, clubOf(pid), match::MatchType::FRIEND);
}

Matches newClubMatches(Manager& manager) {
  return {matchAgainst(newClub(manager.club.info["lvl"].toint()), manager.club, match::MatchType::FRIEND)};
}

// ---- The story ----

Value chapterOf(const Manager& manager) {
  Value latestStage;  // the entries are in the order in which the manager reached the stages
  for (const auto& [stage, record] : manager.club.player["quest"]["list"].entries()) latestStage = stage;
  return tables()["QuestBase"][tables()["QuestTeam"][latestStage]["journeyID"]]["questList"];
}

Value startStage(Manager& manager, const Value& id) {
  reach(manager.club, id.text());
  return manager.server.ask("quest/accept", {{"qid", id}});
}

Matches nextStageMatches(Manager& manager) {
  constexpr size_t stageCount = 5;
  const Value chapter = chapterOf(manager);
  Matches matches;
  for (size_t i = 0; i < stageCount; ++i) matches.push_back(startStage(manager, chapter[i]));
  return matches;
}

Matches lastStageOfChapter(Manager& manager) {
  const Value chapter = chapterOf(manager);
  return {startStage(manager, chapter[chapter.size() - 1])};
}

// ---- Seasons ----

Matches seasonOf(const TrialClub& club) {
  Matches matches;
  for (const Value& round : leagueStateOf(club)["rounds"].items())
    matches.push_back(
        matchAgainst(club, opponentOf(club, fixtureOf(round, clubIdOf(club))), match::MatchType::LEAGUE));
  return matches;
}

Matches leagueMatches(Manager& manager) { return seasonOf(manager.club); }

// League matches of a player who hasn't signed any new footballers
Matches firstLeagueMatches(Manager& manager) {
  const Value opensAt = tables()["LevelLimit"]["league"]["playerLevel"];
  return manager.club.info["lvl"] == opensAt ? seasonOf(newClub(1)) : Matches();
}

Matches ladderMatches(Manager& manager) {
  constexpr std::ptrdiff_t neighbours = 2;
  const Value rivals = managers(), power = managerRow(manager.club)["power"];
  const std::ptrdiff_t count = managerCount,
                       strongerCount = std::ranges::count_if(rivals.elements(), [&](const Value& rival) {
                         return rival["power"].num() > power.num();
                       });
  Matches matches;
  for (auto index = std::max<std::ptrdiff_t>(0, strongerCount - neighbours);
       index < std::min(count, strongerCount + neighbours); ++index)
    matches.push_back(matchAgainstManager(manager, rivals[static_cast<size_t>(index)]["pid"]));
  return matches;
}

Matches peakMatches(Manager& manager) {
  Matches matches;
  for (const auto& [slot, opponent] : manager.server.ask("peak/newOpponent")["opponents"].entries())
    matches.push_back(matchAgainstManager(manager, opponent["pid"]));
  return matches;
}

Matches arenaMatches(Manager& manager) {
  const Value zone = std::rbegin(arena::tournaments)->key;
  manager.server.ask("arena/sign", {{"zone", zone}});
  hostTime().unixTime += secondsPerMinute;  // the draw takes place a minute after the sign-up
  manager.server.ask("arena/info");
  const ArenaSeason season{manager.club};
  Matches matches;
  for (const Value& rival : season.cup()["groups"][ownGroupIndex(season)].items())
    if (const Value id = rival["id"]; id != season.ownId())
      matches.push_back(matchAgainst(manager.club, clubOf(id), "arena", arenaLineUpOf(manager.club, zone),
                                     arenaLineUpOf(clubOf(id), zone)));
  return matches;
}

Matches warMatches(Manager& manager) {
  joinGuild(manager.club, 1);
  const War war{manager.club, manager.server};
  war.signUp(1);
  Matches matches;
  for (int round = 1; round <= guildWar::roundCount; ++round)
    for (const auto& [post, guard] : war.guards(round, true).entries())
      matches.push_back(matchAgainstManager(manager, guard["pid"]));
  return matches;
}

// ---- Events ----

Matches specialEventMatches(Manager& manager) {
  constexpr int days = 3;  // each event opens at least once in this time
  const Value team = activeLineUp(manager.club).clone(), hardest = Value::record();
  for (const auto& [id, row] : tables()["SpecificMatchBase"].entries()) {
    team.set("ptid", row["id"]);
    manager.server.ask("specific/saveTeam", team);
    if (manager.server.ask("specific/updateMatch", {{"matchId", id}})["power"].num() >=
        row["openAbility"].num())
      hardest.set(row["id"].text(), id);
  }
  Matches matches;
  for (int day = 0; day < days; ++day, hostTime().unixTime += secondsPerDay)
    for (const Value& event : manager.server.ask("specific/index")["openStatus"]["open"].items())
      if (const Value id = hardest.take(event.text()); !id.isAbsent())
        matches.push_back(manager.server.ask("specific/match", {{"matchId", id}}));
  return matches;
}

Matches powerTargetMatches(Manager& manager) {
  const double power = managerRow(manager.club)["power"].num();
  Value hardestOpen;  // the list begins with the easiest level
  for (const Value& level :
       manager.server.ask("activity/activityTimeLimitChallengeInfo")["list"]["list"].items())
    if (level["value"].num() <= power) hardestOpen = level["subID"];
  if (hardestOpen.isAbsent()) return {};
  return {manager.server.ask("activity/activityTimeLimitChallengeFight", {{"subId", hardestOpen}})};
}

}  // namespace

Manager::Manager(int level, int seed) : club(level, seed) {
  server.recordsRequests = false;
  club.serve(server);
}

std::span<const MatchSource> matchSources() {
  static constexpr MatchSource sources[] = {{"a new club, against equals", newClubMatches},
                                            {"story, next five stages", nextStageMatches},
                                            {"story, end of the chapter", lastStageOfChapter},
                                            {"first league, nothing bought", firstLeagueMatches},
                                            {"league", leagueMatches},
                                            {"ladder", ladderMatches},
                                            {"peak series", peakMatches},
                                            {"arena", arenaMatches},
                                            {"association war", warMatches},
                                            {"special events, hardest open", specialEventMatches},
                                            {"power target, last open", powerTargetMatches}};
  return sources;
}

}  // namespace club
