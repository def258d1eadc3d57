// The steps with which a new player founds a club, and reports about them
#pragma once

#include "libs/Value.h"

namespace club::founding {

// Tells analytics how far a new player has come. The first match has such checkpoints, too.
void reportCheckpoint(const Value& step, const Value& id);
// Reports a checkpoint, and increases the publisher's counter of players who reach this step.
void reportCreationStep(int counterId, const char* step, const char* checkpointId);

// Goes back if this is the previous screen. Otherwise opens a new screen.
void returnToStep(const char* screenPath);

}  // namespace club::founding
