// Plays at random: touches, drags, types and goes back, while the server loses replies, refuses some and
// pushes counters, and the client is restarted at times. The same seed plays the same again.
//
//   Monkey monkey(7, folder.path, PROJECT_DIR);
//   for (int step = 0; step < 3000; ++step) monkey.step();  // throws what must not happen
//
// With spoiled answers errors may be logged, and he may see nonsense. But he always comes home once answers are
// whole, and after the next login he has what the server says.
#pragma once

#include <fstream>
#include <set>
#include <string>
#include <vector>

#include "bots/PriceWatch.h"
#include "libs/Debug.h"
#include "libs/Random.h"
#include "terminal/Layout.h"
#include "terminal/TrialClient.h"

namespace club::terminal {

enum class ReplyQuality { Intact, Spoiled };

class Monkey {
 public:
  Monkey(uint64_t seed, const std::string& folder, const std::string& content,
         ReplyQuality answers = ReplyQuality::Intact);
  void step();
  std::vector<std::string> unopenedScreens() const;  // screens and dialogs

 private:
  std::ofstream log_;  // for who looks for the cause of a crash
  ErrorWatch errorWatch_;
  Random chance_;
  TrialClient client_;
  PriceWatch prices_{5, 20};
  const ReplyQuality answers_;
  bool isSpoiling_ = false;  // those that come now
  int stepCount_ = 0;
  std::set<std::string> openedScreens_;
  std::vector<std::string> requests_;       // of the server, by path
  int visitCount_ = 0;                      // at home
  size_t maxHomeObjects_ = 0;               // bytes in use there, at the first visits
  std::vector<std::string> recentActions_;  // what it did last

  bool oneIn(int many) { return chance_.integer(1, many) == 1; }
  void note(const std::string& done);
  void wait(double seconds);

  void disturb();
  void act();
  const Choice& any(const std::vector<Choice>& choices);
  void use(const Choice& choice);
  void goHome();
  void logInAgain();
  void enterMode();

  void look();
  void readPrices();
  void checkLogAndPrices();
  void checkPage();
  void checkAtHome();
  void checkAccount();
  void checkMemory();
  void check();
  [[noreturn]] void fail(const std::string& what);
};

}  // namespace club::terminal
