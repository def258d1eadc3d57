// Carries out what the player wants as soon as the screen accepts touches. If the page has just changed, the
// player can't have read it, so the command may have been meant for something else. It is then refused.
#pragma once

#include <optional>
#include <string>

#include "terminal/PageContext.h"

namespace club::terminal {

inline constexpr const char* pageChangedHint = "The page has just changed. Please select again.";

class Commands {
 public:
  explicit Commands(PageContext& page) : page_(page) {}

  void use(const Choice& choice, const std::string& value = "");  // `value` is for a field, or "hold"
  void dropOn(const Choice& target);                              // what the player carries
  void execute(const std::string& line);
  // A click or a number may repeat what was free a moment ago. Then the player first sees a hint.
  bool checkPriceIsNew(const Choice& choice);
  bool isWaiting() const { return waitingCommand_.has_value(); }
  void run();
  bool isHolding() const { return isHolding_; }
  bool letGo();  // returns false if the player isn't holding anything

  void startNewPage();
  void forgetLastTouch();
  void showEffect();  // call this when the page has changed
  void explainMissingEffect();
  void showHint(std::string text);

 private:
  struct Command {
    std::string line{};  // typed by the player; otherwise, he has selected a choice
    std::string choiceKey{}, value{};
    std::string targetKey{};  // where the player drops the choice
  };
  PageContext& page_;
  std::optional<Command> waitingCommand_;
  std::optional<Choice> waitingMenuItem_;  // of a match
  std::string touchedKey_;                 // until the page changes, or the player does something else
  bool isHolding_ = false;

  void submit(Command command);
  void carryOut(const Command& command);
  void carryOutLine(const std::string& line);
  bool checkPlayerHasRead(const Choice& choice, const std::string& typedLine);
  void touch(const Choice& choice, const std::string& value, const std::string& typedLine = "");
  void move(const Choice& moved, const Choice* target);
  void moveByName(const std::string& movedName, const std::string& targetName);
  void waitForMenu(const Choice& item);
  void useWaitingMenuItem();
};

}  // namespace club::terminal
