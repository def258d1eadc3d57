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
};

}  // namespace club::terminal
