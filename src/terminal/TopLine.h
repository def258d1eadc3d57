// The line above the page: what is wrong for longer, and behind it the last that was said.
#pragma once

#include <algorithm>
#include <string>
#include <utility>
#include <vector>

#include "host/Time.h"
#include "libs/Text.h"

namespace club::terminal {

class TopLine {
 public:
  std::string warning;

  // Until he types again; what is about a page goes with it.
  void say(std::string words, bool isPageMessage = false) {
    message_ = std::move(words), isPageMessage_ = isPageMessage, messageAt_ = gameClock().unscaled;
  }
  // By the game, for a moment: he may have looked at his keys. What he has answered isn't told again.
  void showNotices(const std::vector<std::string>& notices) {
    std::vector<std::string> news = notices;
    for (const std::string& known : std::exchange(previousNotices_, notices))
      if (const auto same = std::ranges::find(news, known); same != news.end()) news.erase(same);
    if (!news.empty()) notice_ = join(news, " "), noticeAt_ = gameClock().unscaled;
  }
  void clearPageMessage() {
    if (isPageMessage_) message_.clear();
  }
  void clear() { message_.clear(), notice_.clear(); }

  // A match goes on, and needs the room once he has read it.
  std::string text(bool isWatching) const {
    constexpr double passesFor = 5, atLeast = 2, aLetter = 0.05;  // s
    const double now = gameClock().unscaled,
                 toRead = atLeast + aLetter * static_cast<double>(message_.size());
    const bool stands = !message_.empty() && !(isWatching && now > messageAt_ + toRead);
    return trim(warning + ' ' + (stands ? message_ : now < noticeAt_ + passesFor ? notice_ : ""));
  }

 private:
  std::string message_, notice_;
  std::vector<std::string> previousNotices_;  // on the last page
  double messageAt_ = 0, noticeAt_ = 0;       // s, by the clock
  bool isPageMessage_ = false;
};

}  // namespace club::terminal
