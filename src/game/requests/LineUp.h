// The data for saving a line-up. Each mode with its own line-ups has its own request.
#pragma once

#include "tessel/Request.h"

namespace club::req {

struct LineUp {
  Value ptid, formationID;
  Value init, rep;  // {position: pcid} for the starters, and {slot: pcid} for the bench
  Value teamType;
  Value keyPlayers;
  Value tactics;
  Value selectedType, isDefaultFormation;
};

}  // namespace club::req
