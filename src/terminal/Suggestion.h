// Finds what the page suggests next, such as its main action or the next step of the tutorial.
#pragma once

#include "terminal/PageView.h"

namespace club::terminal {

struct Suggestion {
  const Choice* choice = nullptr;
  bool mustBeSelected = false;  // because it has a price or surprises the player
};
// `writtenField` is a field whose text the player has just typed.
Suggestion suggestionOn(const PageView& view, const Choice* writtenField);

bool canBeNextStep(const Choice& choice);  // true for a main action that needs no money and is unlocked
bool isTextField(const Choice& choice);
// Returns null after the player has chosen an option, because the main action is next.
const Choice* proposedTextField(const PageView& view);

}  // namespace club::terminal
