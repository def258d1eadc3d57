#include "game/requests/LineUp.h"

namespace club::req {

Request saveLineUp(const char* path, const LineUp& lineUp) {
  const Endpoint saving(path, "ptid", "formationID", "init", "rep", "tactics", "freeKickShoot", "spotKick",
                        "captain", "freeKickPass", "corner", optional("teamType"), optional("selectedType"),
                        optional("isDefaultFormation"));
  const Value& key = lineUp.keyRoles;
  const Value selectedType = lineUp.selectedType.num() > 0 ? lineUp.selectedType : Value();
  return saving(lineUp.ptid, lineUp.formationID, lineUp.init, lineUp.rep, lineUp.tactics,
                key["freeKickShoot"], key["spotKick"], key["captain"], key["freeKickPass"], key["corner"],
                lineUp.teamType, selectedType, lineUp.isDefaultFormation);
}

}  // namespace club::req
