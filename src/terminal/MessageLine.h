#pragma once

#include <string>
#include <utility>
#include <vector>

#include "host/Time.h"
#include "libs/Text.h"

namespace club::terminal {

class MessageLine {
 public:
  std::string warning;

  void say(std::string words, bool isAboutPage = false) {
    message_ = std::move(words), isMessageAboutPage_ = isAboutPage, messageShownAt_ = hostTime().unscaled;
  }
  void showNotices(const std::vector<std::string>& notices) {
    if (!notices.empty()) notice_ = join(notices, " "), noticeShownAt_ = hostTime().unscaled;
  }
  void clearPageMessage() {
    if (isMessageAboutPage_) message_.clear();
  }
  void clear() { message_.clear(), notice_.clear(); }

  std::string text(bool isWatching) const {
    constexpr double noticeDuration = 5, minReadingTime = 2, timePerLetter = 0.05;  // in seconds
    const double now = hostTime().unscaled,
                 readingTime = minReadingTime + timePerLetter * static_cast<double>(message_.size());
    const bool shows = !message_.empty() && !(isWatching && now > messageShownAt_ + readingTime);
    return trim(warning + ' ' + (shows ? message_ : now < noticeShownAt_ + noticeDuration ? notice_ : ""));
  }

 private:
  std::string message_, notice_;
  double messageShownAt_ = 0, noticeShownAt_ = 0;  // in seconds
  bool isMessageAboutPage_ = false;
};

}  // namespace club::terminal
