// Carries out what the player wants as soon as the screen accepts touches. Two rules prevent mistakes:
//
// - If the player can't have read the page yet, he may have meant something else. Nothing happens then.
// - A choice that costs something or can't be undone is selected first, unless a question follows anyway. Enter or a
//   second click confirms it, but not the second half of a double click, nor a key that is held down.
#pragma once

#include <optional>
#include <string>

#include "terminal/PageContext.h"

namespace club::terminal {

inline constexpr const char* pageChangedHint = "The page has just changed. Please select again.";

inline constexpr const char* hold = "hold";  // instead of a value: keeps the button pressed

class Commands {
 public:
  explicit Commands(PageContext& page) : page_(page) {}

  void use(const Choice& choice, const std::string& value = "");  // `value` is for a field, or `hold`
  void dropOn(const Choice& target);                              // what the player carries
  void execute(const std::string& line);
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
    std::string line{};             // typed by the player; otherwise, he has selected a choice
    std::string choice{}, value{};  // the choice's meaning, or "" if the line named none when it was typed
    std::string target{};           // the meaning of the choice where the player drops the first one
  };
  PageContext& page_;
  std::optional<Command> waitingCommand_;
  std::string touchedKey_;  // until the page changes, or the player does something else
  bool isHolding_ = false;

  void submit(Command command);
  void carryOut(const Command& command);
  void carryOutLine(const Command& command);
  const Choice* find(const std::string& meaning) const;
  bool mustBeConfirmed(const Choice& choice) const;
  std::string missingStep(const Choice& choice, const std::string& value) const;
  void touch(const Choice& choice, const std::string& value, bool isTyped = false);
  void move(const Choice& moved, const Choice* target);
  void moveByName(const std::string& movedName, const std::string& targetName);
};

}  // namespace club::terminal
