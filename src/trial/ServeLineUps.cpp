#include "trial/ServeLineUps.h"

#include "trial/GameServer.h"
#include "trial/SampleAccount.h"

namespace club {
namespace {

Value lineUp(const Value& teams, const Value& tid) {
  for (const Value& team : teams["teams"].items())
    if (team["tid"] == tid) return team;
  return {};
}

}  // namespace

void serveLineUps(const SampleAccount& account, GameServer& server) {
  server.on("team/save", [player = account.player](const Value& body) {
    const Value teams = player["teams"], tid = body["ptid"];
    if (lineUp(teams, tid).absent()) teams["teams"].push({{"tid", tid}});
    const Value team = lineUp(teams, tid);
    for (const auto& [field, value] : body.entries()) team.set(field, value);
    teams.set("currTid", tid);
    return ServerAnswer{};
  });
}

Value lineUpInUse(const SampleAccount& account) {
  const Value teams = account.player["teams"];
  return lineUp(teams, teams["currTid"]);
}

}  // namespace club
