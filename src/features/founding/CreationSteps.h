// Helpers for all steps of creating a club
#pragma once

namespace club::founding {

// Reports the player's progress to analytics
void reportStep(int task, const char* step, const char* number);
// Returns to the saved screen, or opens a new one if the step isn't the previous screen
void returnToStep(const char* step);

}  // namespace club::founding
