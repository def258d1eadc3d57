// Shows the game in a terminal, and carries out what the player types.
#pragma once

#include <cstdio>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "core/Callback.h"
#include "host/Host.h"
#include "playback/GameSpeed.h"
#include "terminal/ChoiceNumbers.h"
#include "terminal/Console.h"
#include "terminal/MessageLine.h"
#include "terminal/SeenPages.h"
#include "terminal/Styles.h"
#include "terminal/TerminalInput.h"
#include "tessel/Screen.h"

namespace club::terminal {

class Terminal {
 public:
  Terminal(Host& host, std::FILE* output);

  void draw(const std::string& partialInput = "");
  void readPage();
  std::string page(Window window) const;
  std::string keyHints() const;
  void warn(std::string text) { messageLine_.warning = std::move(text); }
  void say(std::string text) { messageLine_.say(std::move(text)); }
  void execute(const std::string& line);
  void handleInput(const TerminalInput::InputEvent& event);
  bool endsTyping(const TerminalInput::InputEvent& event) const;  // true for a click or an arrow key
  void leave();
  void clear() { console_.clear(); }  // call this before other programs use the terminal
  // Call this after other programs have used the terminal
  void redraw() { console_.switchToGameScreen(), screenCheckedAt_ = -1; }

 private:
  Host& host_;
  Console console_;
  ChoiceNumbers choiceNumbers_;
  SeenPages seenPages_;
  MessageLine messageLine_;
  Window window_{};
  playback::GameSpeed::Slowdown matchPause_;
  Section matchMenu_;

  Page page_;
  std::vector<Choice> choices_;
  size_t sheetNumber_ = 1, sheetCount_ = 1;
  std::weak_ptr<Node> listScrolledToEnd_;
  Window sheetSize_{};
  std::weak_ptr<Node> rowToScrollTo_;
  double screenCheckedAt_ = -1, lastNonEmptyPageAt_ = 0, screenChangedAt_ = 0;  // in seconds
  size_t fingerprint_ = 0;
  Lines screenUnderDialog_;
  std::vector<Choice> choicesUnderDialog_;
  std::string screenPathUnderDialog_, tutorialTargetKey_;

  std::optional<std::string> pendingLine_;  // a typed line that waits until the screen accepts touches
  std::string activatedChoiceKey_;          // not empty if `pendingLine_` comes from a click or Enter
  std::string partialInput_;
  double lastInputAt_ = 0, touchedAt_ = -1;
  std::optional<Page> pageBeforeTouch_;
  std::string lastTouchedChoiceKey_;
  std::shared_ptr<const View> lastEditedField_;
  Callback<> enterTypedText_;
  std::optional<Choice> queuedMenuItem_;
  bool isHoldingTouch_ = false, isConfirmingExit_ = false;
  std::optional<double> mousePressedAt_;

  std::string selectedChoiceKey_;
  bool areConsequencesAccepted_ = false;
  std::string usedChoiceMeaning_;  // not empty after Enter or a click has used the selected choice
  std::string pickedUpChoiceKey_;
  bool dropsOnEnterOrClick_ = false;
  std::vector<ClickArea> clickAreas_;

  double now() const { return host_.time.realTime; }
  const Choice* find(const std::string& key) const;
  const ClickArea* clickAreaAt(TerminalInput::CellPosition position) const;
  const Choice* selectedChoice() const;
  const Choice* defaultChoice() const;
  const Choice* fieldForText() const;
  const Choice* submitButtonForText() const;
  const Choice* highlightedChoice() const;
  const Choice* choiceForEnter() const;
  const Choice* choiceToSelectFirst() const;
  const Choice* suggestedChoice() const;  // may cost something
  bool isOnCurrentSheet(const Choice& choice) const;
  void select(const Choice* choice);

  bool checkIfPageMayHaveChanged();
  void updatePage(Page page);
  void turnToSheet(size_t sheetNumber);
  void showNextSheet() { turnToSheet(sheetNumber_ % sheetCount_ + 1); }
  void turnToSheetWith(const std::string& choiceKey);
  std::pair<Lines, Window> messagesAndSheetSize(Window window) const;
  Lines windowLines(Window window) const;
  Sheet layOutSheet(Window window) const;
  Lines placeOverScreen(const Lines& box, Window window) const;
  bool isHelpOpen() const;
  std::string promptText(const std::string& partialInput) const,
      promptWithHints(const std::string& partialInput) const;
  bool isMatchDecisionPending() const;  // in a match
  bool isInMatchMenu(const Choice& choice) const;
  bool isMatchPausedBySelection() const;
  void updateMatchPause(bool isTyping);
  void updateBalancesUnderDialog();
  void drawPage(const std::string& partialInput);

  void step(TerminalInput::Key key);
  void stepToSheet(size_t sheetNumber);  // selects its first choice, or its last one after a step back
  bool moveSlider(const TerminalInput::InputEvent& event, const ClickArea* area = nullptr);
  void clickHint(size_t column);
  void keepTypedText();
  void handleLongPress();
  void pickUp(const Choice& choice);
  void handleSpace();
  void forgetPickedUpChoice();
  void drop(const Choice* target);

  void showHint(std::string text) { messageLine_.say(std::move(text), true), pageBeforeTouch_.reset(); }
  bool checkPlayerHasRead(const std::string& line, const Choice& choice);
  void executePendingInput();
  void executeNow(const std::string& line);
  void submit(const std::string& line);
  void selectAsActivated(const Choice* choice);
  void activate(const Choice& choice);
  void touch(const std::string& line);
  void queueMenuItem(const Choice& item);
  void move(const std::string& movedName, const std::string& targetName);
  bool canTurnSheetWithEnter() const;
  void handleEnter();
  void goBack();
  bool runDeveloperCommand(const std::string& command, const std::string& argument);
};

void open(const std::string& path, const Args& args = {});

}  // namespace club::terminal
