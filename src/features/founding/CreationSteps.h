#pragma once

namespace club::founding {

void reportStep(int counterId, const char* step, const char* checkpointId);
// Goes back if this is the previous screen. Otherwise opens a new screen.
void returnToStep(const char* screenPath);

}  // namespace club::founding
