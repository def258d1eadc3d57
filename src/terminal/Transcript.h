// Writes pages below each other, for screen readers and for terminals that can't move their cursor. Repeats nothing
// without a reason: a running match gets a page only for a decision, a goal or a command, and single lines otherwise.
//
//   Transcript transcript(page);
//   console.print(transcript.newText("> "));  // whenever the page has been read
#pragma once

#include <memory>
#include <string>

#include "terminal/PageContext.h"

namespace club::terminal {

class Transcript {
 public:
  explicit Transcript(const PageContext& page) : page_(page) {}

  std::string newText(const std::string& prompt);  // ends with the prompt if the game waits for the player
  void onInput();                                  // call this before the command is carried out
  void repeatPage() { written_ = {}; }

 private:
  // In seconds
  static constexpr double settlingTime = 0.25, answerTime = 1.5, readingTime = 2, fillingTime = 5;

  // The player gets a whole page when one of these changes, but not when a decision only ends.
  struct Moment {
    std::string title{};
    std::shared_ptr<const Node> dialog{};
    size_t sheetNumber = 0;
    int goalCount = 0;
    std::string decision{};
    bool operator==(const Moment&) const = default;
    bool needsPageAfter(Moment last) const {
      if (decision.empty()) last.decision.clear();
      return *this != last;
    }
  };

  const PageContext& page_;
  Moment written_;
  Lines writtenLines_, lastLines_;
  std::string commentary_, message_;
  double inputAt_ = 0, changedAt_ = 0, checkedAt_ = 0, writtenAt_ = 0;  // in seconds
  bool isAfterPrompt_ = false, mustShowEffect_ = false;

  Moment currentMoment() const;
  static double now();
  bool isAnswer() const { return changedAt_ >= inputAt_ && now() < inputAt_ + answerTime; }
  bool canInterrupt() const { return isAnswer() || now() >= writtenAt_ + readingTime; }
  bool hasSettled(const Lines& lines);
  Lines changedLines(const Lines& lines) const;
  Lines newCommentary();
  std::string write(const Lines& lines, const std::string& prompt);
};

}  // namespace club::terminal
