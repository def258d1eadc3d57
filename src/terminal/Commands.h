// Carries out what the player wants. A choice that costs something or can't be undone is selected first, unless a
// question follows anyway. Then Enter or a click confirms it, or answers the question, if the player meant this press
// (`LastPress`).
#pragma once

#include <optional>
#include <string>

#include "terminal/LastPress.h"
#include "terminal/PageContext.h"

namespace club::terminal {

inline constexpr const char* hold = "hold";  // instead of a value: keeps the button pressed

class Commands {
 public:
  explicit Commands(PageContext& page) : page_(page) {}

  void recordPress(const std::string& line = "", double pressedAt = hostTime().realTime) {
    lastPress_.record(line, pressedAt);
  }
  void markPressAsReleased() { lastPress_.markAsReleased(); }
  void use(const Choice& choice, const std::string& value = "");  // `value` is for a field, or `hold`
  void dropOn(const Choice& target);                              // what the player carries
  // `meaning` is what the line's choice meant when the player typed the line, or "".
  void execute(const std::string& line, double typedAt, const std::string& meaning);
  void refusePress();  // call this if the press was meant for what the page showed before
  bool cancelPress();  // returns false if the last press has already taken effect
  bool isWaiting() const { return waitingCommand_.has_value(); }
  void run();  // call this when the screen accepts touches
  bool isHolding() const { return !heldKey_.empty(); }
  bool letGo();                    // returns false if the player isn't holding anything
  void letGoBeforeConfirmation();  // call this each time the page has been read
  bool hasChosenShot() const { return lastNumber_ == "s"; }

  void startNewPage();
  void forgetLastTouch();
  void showEffect();  // call this when the page has changed
  void explainMissingEffect();
  void showHint(std::string text);

 private:
  struct Command {
    std::string choice{}, value{};  // the choice's meaning
    std::string target{};           // the meaning of the choice where the player drops the first one
  };
  PageContext& page_;
  LastPress lastPress_;
  std::optional<Command> waitingCommand_;
  std::string touchedKey_;  // until the page changes, or the player does something else
  std::string lastNumber_;  // of the last choice that the player has taken, such as "t" for the tactics
  std::string heldKey_;     // of the button that the player is holding, or ""

  void submit(Command command);
  const Choice* find(const std::string& meaning) const;
  std::string missingStep(const Choice& choice, const std::string& value, bool isTyped) const;
  // `typedAt` is empty after a click or a key.
  void touch(const Choice& choice, const std::string& value, std::optional<double> typedAt = {});
  void move(const Choice& moved, const Choice* target);
  void moveByName(const std::string& movedName, const std::string& targetName);
};

}  // namespace club::terminal
