// What the steps of founding a club have in common.
#pragma once

namespace club::founding {

void tellPublisher(int task, const char* step, const char* number);  // how far the player has come
void backTo(const char* step);  // as it was left, or anew if it isn't the last screen

}  // namespace club::founding
