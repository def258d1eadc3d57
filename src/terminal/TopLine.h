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
  void say(std::string words, bool isAboutPage = false) {
    said_ = std::move(words), isAboutPage_ = isAboutPage, saidAt_ = gameClock().unscaled;
  }
  // By the game, for a moment: he may have looked at his keys. What he has answered isn't told again.
  void pass(const std::vector<std::string>& notices) {
    std::vector<std::string> news = notices;
    for (const std::string& known : std::exchange(seen_, notices))
      if (const auto same = std::ranges::find(news, known); same != news.end()) news.erase(same);
    if (!news.empty()) passed_ = join(news, " "), passedAt_ = gameClock().unscaled;
  }
  void turnPage() {
    if (isAboutPage_) said_.clear();
  }
  void clear() { said_.clear(), passed_.clear(); }

  // A match goes on, and needs the room once he has read it.
  std::string text(bool isWatching) const {
    constexpr double passesFor = 5, atLeast = 2, aLetter = 0.05;  // s
    const double now = gameClock().unscaled, toRead = atLeast + aLetter * static_cast<double>(said_.size());
    const bool stands = !said_.empty() && !(isWatching && now > saidAt_ + toRead);
    return trim(warning + ' ' + (stands ? said_ : now < passedAt_ + passesFor ? passed_ : ""));
  }

 private:
  std::string said_, passed_;
  std::vector<std::string> seen_;     // on the last page
  double saidAt_ = 0, passedAt_ = 0;  // s, by the clock
  bool isAboutPage_ = false;
};

}  // namespace club::terminal
