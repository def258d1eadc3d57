#pragma once

namespace club::founding {

void reportStep(int task, const char* step, const char* number);
// Goes back if `step` is the previous screen. Otherwise opens `step` as a new screen.
void returnToStep(const char* step);

}  // namespace club::founding
