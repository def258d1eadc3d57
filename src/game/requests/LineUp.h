// Saves a line-up. Each mode with its own line-ups has its own path.
#pragma once

#include "tessel/Request.h"

namespace club::req {

struct LineUp {
  Value ptid, formationID;
  Value init, rep;  // {position: pcid} for the starters, and {slot: pcid} for the bench
  Value teamType;
  Value keyRoles;
  Value tactics;
  Value selectedType;
  Value isDefaultFormation;  // only for the club's own teams
};

Request saveLineUp(const char* path, const LineUp& lineUp);

}  // namespace club::req
