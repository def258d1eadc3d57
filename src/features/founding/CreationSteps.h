// Helpers for all steps of creating a club
#pragma once

namespace club::founding {

// Reports the player's progress to analytics
void reportStep(int task, const char* step, const char* number);
// Goes back if the step is the previous screen. Otherwise opens the step as a new screen.
void returnToStep(const char* step);

}  // namespace club::founding
