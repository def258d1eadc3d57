// Determines which choice Enter takes: the one that the player has selected, or else the page's next step.
#pragma once

#include <memory>
#include <string>

#include "terminal/PageView.h"
#include "terminal/SeenPages.h"
#include "terminal/TerminalInput.h"

namespace club::terminal {

class Selection {
 public:
  explicit Selection(PageView& view) : view_(view) {}

  void select(const Choice* choice);
  void markAsUsed(const Choice& choice);
  void step(TerminalInput::Key key);
  SeenPages::Position position() const { return {view_.sheetNumber(), selectedKey_, usedMeaning_}; }
  void startNewPage(const SeenPages::Position& lastPosition);

  const Choice* selected() const;     // null if the player hasn't selected one
  const Choice* highlighted() const;  // the selected choice or the next step
  const Choice* forEnter() const;
  const Choice* suggested() const;  // may cost something

  void setEditedField(std::shared_ptr<const View> field);  // the next Enter sends its text
  const Choice* fieldForText() const;

 private:
  PageView& view_;
  std::string selectedKey_;
  std::string usedMeaning_;  // not empty after Enter or a click has used the selected choice
  bool areConsequencesAccepted_ = false;
  std::shared_ptr<const View> editedField_;
  double editedAt_ = 0;

  const Choice* nextStep() const;  // never costs anything
  const Choice* submitButton() const;
  const Choice* submitButtonOf(const View& field) const;
  const Choice* firstForArrowKeys() const;
  const Choice* neighbour(const Choice& from, TerminalInput::Key key) const;
};

}  // namespace club::terminal
