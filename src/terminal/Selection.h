// The choice that the player has selected. Until he selects one, the page suggests its next step. Enter takes
// either of them.
#pragma once

#include <string>

#include "terminal/OpenPages.h"
#include "terminal/PageView.h"
#include "terminal/Suggestion.h"
#include "terminal/TerminalInput.h"

namespace club::terminal {

// Returns a text that changes when the player would agree to something else by taking the choice.
std::string meaningOf(const Choice& choice);

class Selection {
 public:
  explicit Selection(PageView& view) : view_(view) {}

  void select(const Choice* choice);
  // Enter repeats a used choice only if this costs nothing.
  void markAsUsed(const Choice& choice);
  // Returns true if the player may have meant the choice that was here a moment ago.
  bool hasJustChanged(const Choice& choice) const;
  void step(TerminalInput::Key key);
  OpenPages::Position position() const { return {view_.sheetNumber(), selectedKey_, selectedMeaning_}; }
  void startNewPage(const OpenPages::Position& lastPosition);

  // The player can carry a footballer from one place to another.
  void carry(const Choice& choice) { select(&choice), carriedKey_ = choice.key; }
  const Choice* carried() const { return view_.find(carriedKey_); }
  const Choice* putDown();

  const Choice* selected() const;  // null if the player hasn't selected one
  const Choice* highlighted() const;
  // Enter takes it only if the player needn't select it first.
  const Choice* suggested() const { return suggestion().choice; }
  const Choice* confirmingButton() const;  // of the highlighted slider
  // After the player has moved a slider, a number moves it again only if no choice has this number.
  bool hasMovedSlider(const Choice& slider) const;
  const Choice* fieldForText() const;
  const Choice* fieldFor(const std::string& text) const;  // null if no field accepts the text now

 private:
  PageView& view_;
  std::string selectedKey_, selectedMeaning_;  // as the player has seen it
  bool isUsed_ = false;                        // true if the player has used the selected choice
  double usedAt_ = 0;                          // in seconds; 0 after the player comes back to the page
  std::string carriedKey_;

  bool isFinished(const Choice& used) const;
  Suggestion suggestion() const;
  const Choice* nextStep() const;
};

}  // namespace club::terminal
