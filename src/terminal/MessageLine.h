// The messages for the player that appear below the page
#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "host/Time.h"
#include "libs/Text.h"
#include "terminal/Page.h"

namespace club::terminal {

class MessageLine {
 public:
  enum class Topic { General, Page, Help, Leaving };  // the player closes the last two
  std::string warning;

  void say(std::string text, Topic topic = Topic::General) {
    terminalMessage_ = {std::move(text), hostTime().realTime, topic};
  }
  bool isAbout(Topic topic) const { return terminalMessage_.topic == topic; }
  bool canBeClosed() const { return terminalMessage_.topic >= Topic::Help; }
  void clearPageMessage() {
    if (isAbout(Topic::Page)) terminalMessage_ = {};
  }
  void clear() { terminalMessage_ = gameNotice_ = {}; }

  void update(const std::vector<Notice>& notices, bool isMatchRunning) {
    for (Message* each : {&terminalMessage_, &gameNotice_})
      if (isMatchRunning && each->hasBeenRead() && each->topic < Topic::Help) *each = {};
    std::erase_if(seenNotices_, [](const Notice& seen) { return !seen.source->isVisible(); });
    std::vector<std::string> newTexts;
    for (const Notice& notice : notices) {
      if (std::ranges::count(seenNotices_, notice) > 0) continue;
      seenNotices_.push_back(notice);
      if (std::ranges::count(newTexts, notice.text) == 0) newTexts.push_back(notice.text);
    }
    if (!newTexts.empty()) gameNotice_ = {join(newTexts, " "), hostTime().realTime};
  }

  std::string text() const {
    constexpr std::string_view endMarks = ".!?";
    std::string all;
    for (const std::string& text : {warning, gameNotice_.text, terminalMessage_.text}) {
      if (!all.empty() && !text.empty()) all += std::ranges::count(endMarks, all.back()) > 0 ? " " : ". ";
      all += text;
    }
    return all;
  }

 private:
  struct Message {
    std::string text{};
    double shownAt = 0;  // in seconds
    Topic topic = Topic::General;
    bool hasBeenRead() const {
      constexpr double minReadingTime = 2, timePerLetter = 0.05;  // in seconds
      return hostTime().realTime >
             shownAt + minReadingTime + timePerLetter * static_cast<double>(text.size());
    }
  };
  Message terminalMessage_, gameNotice_;
  std::vector<Notice> seenNotices_;
};

}  // namespace club::terminal
