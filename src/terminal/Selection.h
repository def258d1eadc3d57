// The choice that the player has selected. Until he selects one, the page suggests its next step. Enter takes
// either of them.
#pragma once

#include <string>

#include "terminal/PageView.h"
#include "terminal/SeenPages.h"
#include "terminal/Suggestion.h"
#include "terminal/TerminalInput.h"

namespace club::terminal {

class Selection {
 public:
  explicit Selection(PageView& view) : view_(view) {}

  void select(const Choice* choice);
  void markAsUsed(const Choice& choice);  // Enter repeats it only if this costs nothing
  void step(TerminalInput::Key key);
  SeenPages::Position position() const;
  void startNewPage(const SeenPages::Position& lastPosition);

  // The player can carry a footballer or a marker from one place to another.
  void carry(const Choice& choice) { select(&choice), carriedKey_ = choice.key; }
  const Choice* carried() const { return view_.find(carriedKey_); }
  const Choice* putDown();

  const Choice* selected() const;  // null if the player hasn't selected one
  const Choice* highlighted() const;
  // Enter takes it only if it costs nothing.
  const Choice* suggested() const { return suggestion().choice; }
  const Choice* confirmingButton() const;  // of the highlighted slider
  const Choice* fieldForText() const;

 private:
  PageView& view_;
  std::string selectedKey_;
  std::string usedMeaning_;  // what the selected choice did when the player used it; empty before
  double usedAt_ = 0;        // in seconds
  std::string carriedKey_;

  bool isFinished(const Choice& used) const;
  Suggestion suggestion() const;
  const Choice* nextStep() const;
};

}  // namespace club::terminal
