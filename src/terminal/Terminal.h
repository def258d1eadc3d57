// Shows the game in a terminal, and carries out what the player types.
#pragma once

#include <cstdio>
#include <optional>
#include <string>
#include <utility>

#include "core/Callback.h"
#include "host/Host.h"
#include "playback/GameSpeed.h"
#include "terminal/ChoiceNumbers.h"
#include "terminal/Console.h"
#include "terminal/MessageLine.h"
#include "terminal/PageView.h"
#include "terminal/SeenPages.h"
#include "terminal/Selection.h"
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

  PageView view_;
  Selection selection_{view_};
  std::weak_ptr<Node> listScrolledToEnd_, rowToScrollTo_;
  std::string tutorialTargetKey_;
  double screenCheckedAt_ = -1, lastNonEmptyPageAt_ = 0, screenChangedAt_ = 0;  // in seconds
  size_t fingerprint_ = 0;

  // What the player wants: a typed line, or a choice that he has selected.
  struct Command {
    std::string line{};
    std::string choiceKey{};
    std::string value{};      // for a field or slider, or "hold"
    std::string targetKey{};  // where he drops the choice
  };
  std::optional<Command> pendingCommand_;  // waits until the screen accepts touches
  std::string partialInput_;
  double lastInputAt_ = 0, touchedAt_ = -1, decisionShownAt_ = -1;
  bool isEffectAwaited_ = false;  // until the page changes after a touch
  std::string lastTouchedChoiceKey_;
  Callback<> enterTypedText_;
  std::optional<Choice> queuedMenuItem_;
  bool isHoldingTouch_ = false, isConfirmingExit_ = false;
  std::optional<double> mousePressedAt_;
  bool isClickOnSelection_ = false;

  struct PickedUpChoice {
    std::string key{};
    bool isCarried = false;  // until Enter or a click drops it; otherwise, until the mouse button is released
  };
  PickedUpChoice pickedUp_;

  double now() const { return host_.time.realTime; }
  bool onlySelects(const ClickArea& area) const;

  bool checkIfPageMayHaveChanged();
  void updatePage(Page page);
  bool isHelpOpen() const;
  std::string promptText() const;
  Lines hints() const;
  bool isMatchPausedBySelection() const;
  bool hasMatchDecisionExpired() const;  // a moment ago
  void updateMatchPause();
  void drawPage();

  bool moveSlider(const TerminalInput::InputEvent& event, const ClickArea* area = nullptr);
  void clickHint(size_t column);
  void keepTypedText();
  void handleLongPress();
  void pickUp(const Choice& choice);
  void turnSheets(int count);
  void handleSpace();
  void drop(const Choice* target);
  void activate(const Choice& choice);

  void showHint(std::string text) { messageLine_.say(std::move(text), true), isEffectAwaited_ = false; }
  bool checkPlayerHasRead(const std::string& line, const Choice& choice);
  void executePendingCommand();
  void executeNow(const std::string& line);
  void submit(Command command);
  void submit(const Choice& choice, std::string value = "", const Choice* target = nullptr);
  void touch(const std::string& line);
  void touch(const Choice& choice, const std::string& argument, const std::string& line);
  void queueMenuItem(const Choice& item);
  void move(const std::string& movedName, const std::string& targetName);
  void move(const Choice& moved, const Choice* target);
  bool canTurnSheetWithEnter() const;
  void handleEnter();
  void goBack();
  bool runDeveloperCommand(const std::string& command, const std::string& argument);
};

void open(const std::string& path, const Args& args = {});

}  // namespace club::terminal
