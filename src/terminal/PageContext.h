// The page that the player sees, and what he has done there
#pragma once

#include "terminal/MatchView.h"
#include "terminal/MessageLine.h"
#include "terminal/OpenPages.h"
#include "terminal/PageView.h"
#include "terminal/Selection.h"

namespace club::terminal {

struct PageContext {
  PageView view;
  Selection selection{view};
  OpenPages openPages;
  MessageLine messages;

  bool canTurnSheetWithEnter() const {
    return view.sheetCount() > 1 && !selection.highlighted() && !selection.suggested();
  }
  bool isMatchPausedBySelection() const { return canPauseMatch() && selection.selected(); }
  // True if the player has selected a text field, so that "exit" is a text and no command
  bool isWritingText() const {
    const Choice* const selected = selection.selected();
    return selected && isTextField(*selected) && !messages.canBeClosed();
  }
};

}  // namespace club::terminal
