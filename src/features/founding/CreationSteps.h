// The steps with which a new player founds a club, and reports about them
#pragma once

namespace club::founding {

// Tells analytics how far a new player has come, and increases the publisher's counter of players who reach this step.
void reportCreationStep(int counterId, const char* step, const char* checkpointId);

// Goes back if this is the previous screen. Otherwise opens a new screen.
void returnToStep(const char* screenPath);

}  // namespace club::founding
