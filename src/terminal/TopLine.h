// The line below the page with what the program tells the player.
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "host/Time.h"
#include "libs/Text.h"

namespace club::terminal {

class TopLine {
 public:
  std::string warning;  // stays on every page until it is ""

  // Stays until the player types again. What is said about a page goes with the page.
  void say(std::string words, bool isAboutPage = false) {
    message_ = std::move(words), isMessageAboutPage_ = isAboutPage, messageAt_ = gameClock().unscaled;
  }
  // The game's own notices go after a moment.
  void showNotices(const std::vector<std::string>& news) {
    if (!news.empty()) notice_ = join(news, " "), noticeAt_ = gameClock().unscaled;
  }
  void clearPageMessage() {
    if (isMessageAboutPage_) message_.clear();
  }
  void clear() { message_.clear(), notice_.clear(); }

  // A match needs the room once the player has read the message.
  std::string text(bool isWatching) const {
    constexpr double noticeTime = 5, leastTime = 2, timePerLetter = 0.05;  // s
    const double now = gameClock().unscaled,
                 readingTime = leastTime + timePerLetter * static_cast<double>(message_.size());
    const bool shows = !message_.empty() && !(isWatching && now > messageAt_ + readingTime);
    return trim(warning + ' ' + (shows ? message_ : now < noticeAt_ + noticeTime ? notice_ : ""));
  }

 private:
  std::string message_, notice_;
  double messageAt_ = 0, noticeAt_ = 0;  // s
  bool isMessageAboutPage_ = false;
};

}  // namespace club::terminal
