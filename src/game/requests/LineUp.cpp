#include "game/requests/LineUp.h"

#include "game/requests/Arena.h"
#include "game/requests/League.h"
#include "game/requests/Peak.h"
#include "game/requests/Team.h"

namespace club::req {
namespace {

constexpr const char* keyRoles[] = {"freeKickShoot", "spotKick", "captain", "freeKickPass", "corner"};

Value bodyOf(const LineUp& lineUp) {
  const Value body = {{"ptid", lineUp.ptid},
                      {"formationID", lineUp.formationID},
                      {"init", lineUp.init},
                      {"rep", lineUp.rep},
                      {"tactics", lineUp.tactics}};
  if (lineUp.selectedType.num() > 0) body.set("selectedType", lineUp.selectedType);
  for (const char* role : keyRoles) body.set(role, lineUp.keyPlayers[role]);
  return body;
}

Value bodyOf(const LineUp& lineUp, const Value& teamType) {
  const Value body = bodyOf(lineUp);
  body.set("teamType", teamType);
  return body;
}

}  // namespace

Request saveTeam(const LineUp& lineUp) {
  const Value body = bodyOf(lineUp, lineUp.teamType);
  body.set("isDefaultFormation", lineUp.isDefaultFormation);
  return {"team/save", body};
}

Request arenaSaveTeam(const LineUp& lineUp) { return {"arena/saveTeam", bodyOf(lineUp, lineUp.teamType)}; }
Request specificSaveTeam(const LineUp& lineUp) { return {"specific/saveTeam", bodyOf(lineUp, "specific")}; }
Request peakSaveTeam(const LineUp& lineUp) { return {"peak/saveTeam", bodyOf(lineUp)}; }

}  // namespace club::req
