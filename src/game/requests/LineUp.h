// Saves a line-up. Each mode with its own line-ups has its own path.
#pragma once

#include "tessel/Request.h"

namespace club::req {

struct LineUp {
  Value ptid, formationID;
  Value init, rep;  // {position: pcid} for the starters, and {slot: pcid} for the bench
  Value teamType;   // the kind of line-up, such as "normal"
  Value keyRoles;
  Value tactics;
  Value selectedType;        // how the dialog groups formations: 1 by defenders, 2 by forwards
  Value isDefaultFormation;  // only for the club's own teams
};

Request saveLineUp(const char* path, const LineUp& lineUp);

}  // namespace club::req
