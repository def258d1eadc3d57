// Shows the game in a terminal, and carries out what the player types and clicks.
#pragma once

#include <cstdio>
#include <deque>
#include <functional>
#include <optional>
#include <string>
#include <utility>

#include "host/Host.h"
#include "playback/GameSpeed.h"
#include "terminal/ChoiceNumbers.h"
#include "terminal/Commands.h"
#include "terminal/Console.h"
#include "terminal/DeveloperCommands.h"
#include "terminal/KeyHints.h"
#include "terminal/Lists.h"
#include "terminal/Mouse.h"
#include "terminal/PageContext.h"
#include "terminal/TerminalInput.h"
#include "terminal/Transcript.h"
#include "terminal/Wheel.h"

namespace club::terminal {

class Terminal {
 public:
  Terminal(Host& host, std::FILE* output);

  void draw(const std::string& typedText = "");
  bool readPage();  // returns false while the page is incomplete
  std::string page(Window window) const;
  std::string promptText() const;  // before the key hints, with the typed text
  std::string keyHints() { return textOf(hints()); }
  void warn(std::string text) { page_.messages.warning = std::move(text); }
  void say(std::string text) { page_.messages.say(std::move(text)); }
  void execute(const std::string& line);
  void handleInput(const TerminalInput::InputEvent& event);
  bool endsTyping(const TerminalInput::InputEvent& event) const;  // true for a click or an arrow key
  bool isWritingText() const { return page_.isWritingText(); }
  void setTypedText(const std::string& input) { typedText_ = input; }
  bool isMovingSlider() const { return commands_.isWaiting(); }  // call this after an arrow key
  void leave();
  void switchToShell() { console_.switchToShell(); }  // call this before other programs use the terminal
  void redraw();                                      // call this after other programs have used the terminal

 private:
  Host& host_;
  Console console_;
  ChoiceNumbers choiceNumbers_;
  ScrolledLists scrolledLists_;
  PageContext page_;
  Commands commands_{page_};
  Mouse mouse_{page_, commands_};
  Wheel wheel_;
  Transcript transcript_{page_};
  playback::GameSpeed::Slowdown matchPause_;

  struct TypedLine {
    std::string text;
    std::string meaning;  // of the choice that the player saw under this name or number; "" if he typed ahead
  };
  std::deque<TypedLine> typedLines_;  // each waits for the page to which the previous one leads
  double typedAt_ = 0;                // when the player typed the first of these lines, in seconds
  double settledAt_ = 0;              // when the last touch took effect, in seconds
  std::string typedText_;
  double readAt_ = -1, changedAt_ = 0, lastInputAt_ = 0, decisionShownAt_ = -1;  // in seconds
  std::optional<double> incompleteSince_;                                        // in seconds
  size_t layerCount_ = 0;  // a new layer may be a short message

  double now() const { return host_.time.realTime; }

  // The page
  void clearScreen();         // the next frame draws the whole page
  double lastUsedAt() const;  // in seconds
  bool isTimeToRead() const;
  void updatePage(Page page);
  void updateMatchPause();
  KeyHints hints();
  void drawPage();

  // Mouse and keyboard
  bool isWaiting() const { return commands_.isWaiting() || !typedLines_.empty(); }
  void carryOutInput();
  void executeNextLine();
  bool isDirectionOfNextShot(const std::string& line) const;
  void executeOnPage(const std::string& line, const std::string& meaning);
  bool executeWithoutPage(const std::string& line);
  void handleMouse(const TerminalInput::InputEvent& event);
  void keepTypedText();
  struct Action {
    std::string name;  // for the hint
    std::function<void()> run;
  };
  Action enterKeyAction();
  void explainSelecting();
  void pressSpace();
  bool hasDecisionJustExpired() const;
  bool hasQuestionJustSurprised() const;
  void pressArrow(TerminalInput::Key key);
  void pressEscape();
  void goBack();
  void turnWheel();
  void turnSheets(int count);
};

}  // namespace club::terminal
