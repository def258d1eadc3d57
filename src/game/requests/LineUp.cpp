#include "game/requests/LineUp.h"

#include "game/requests/Arena.h"
#include "game/requests/League.h"
#include "game/requests/Peak.h"
#include "game/requests/Team.h"

namespace club::req {
namespace {

Request saveRequest(const char* path, const LineUp& team, const Value& teamType,
                    const Value& isDefaultFormation = {}) {
  const Endpoint saving(path, "ptid", "formationID", "init", "rep", "tactics", "freeKickShoot", "spotKick",
                        "captain", "freeKickPass", "corner", "teamType", optional("selectedType"),
                        optional("isDefaultFormation"));
  const Value& key = team.keyRoles;
  const Value selectedType = team.selectedType.num() > 0 ? team.selectedType : Value();
  return saving(team.ptid, team.formationID, team.init, team.rep, team.tactics, key["freeKickShoot"],
                key["spotKick"], key["captain"], key["freeKickPass"], key["corner"], teamType, selectedType,
                isDefaultFormation);
}

}  // namespace

Request saveTeam(const LineUp& lineUp) {
  return saveRequest("team/save", lineUp, lineUp.teamType, lineUp.isDefaultFormation);
}
Request arenaSaveTeam(const LineUp& lineUp) { return saveRequest("arena/saveTeam", lineUp, lineUp.teamType); }
Request specificSaveTeam(const LineUp& lineUp) {
  return saveRequest("specific/saveTeam", lineUp, "specific");
}

Request peakSaveTeam(const LineUp& lineUp) {
  Request request = saveRequest("peak/saveTeam", lineUp, "peak");
  request.body.take("teamType");
  return request;
}

}  // namespace club::req
