// Writes pages below each other, for screen readers and for terminals that can't move their cursor. Hearing the same
// lines again is tiring, so a small change adds only the changed lines. A running match adds a whole page only for a
// decision, a goal or a command, and otherwise only new commentary and messages.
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

  // The transcript adds a whole page when one of these values changes. The end of a decision alone adds nothing.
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
