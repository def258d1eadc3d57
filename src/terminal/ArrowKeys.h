// Finds the choice to which an arrow key leads.
#pragma once

#include "terminal/PageView.h"
#include "terminal/TerminalInput.h"

namespace club::terminal {

const Choice* firstForArrowKeys(const PageView& view);
const Choice& stepFrom(const Choice& from, TerminalInput::Key key, PageView& view);  // may turn the sheet
bool isForward(TerminalInput::Key key);

}  // namespace club::terminal
