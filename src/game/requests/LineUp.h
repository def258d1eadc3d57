// A line-up on its way to the server. Each mode that has line-ups of its own saves them itself.
#pragma once

#include "tessel/Request.h"

namespace club::req {

struct LineUp {
  Value ptid, formationID;
  Value init, rep;  // cards by position, and on the bench
  Value teamType;
  Value keyPlayers;  // who shoots and takes set pieces, and the captain
  Value tactics;
  Value selectedType, isDefaultFormation;
};

}  // namespace club::req
