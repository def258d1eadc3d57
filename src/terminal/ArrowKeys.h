// Finds the choice to which an arrow key leads.
#pragma once

#include "terminal/PageView.h"
#include "terminal/TerminalInput.h"

namespace club::terminal {

const Choice* firstForArrowKeys(const PageView& view);
const Choice* neighbour(const PageView& view, const Choice& from, TerminalInput::Key key);
bool isForward(TerminalInput::Key key);
bool isBackward(TerminalInput::Key key);

}  // namespace club::terminal
