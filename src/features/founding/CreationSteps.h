// What the steps of founding a club have in common.
#pragma once

namespace club::founding {

void reportStep(int task, const char* step, const char* number);  // how far the player has come
void returnToStep(const char* step);  // as it was left, or anew if it isn't the last screen

}  // namespace club::founding
