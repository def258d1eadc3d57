// Plays the game at random, while some requests to the server fail.
//
//     Monkey monkey(7, folder.path, PROJECT_DIR);
//     for (int step = 0; step < 3000; ++step) monkey.step();  // throws if a check fails
//
// With fuzzed replies, the client may log errors and show wrong values until the next login.
#pragma once

#include <fstream>
#include <set>
#include <string>
#include <vector>

#include "bots/HiddenCostDetector.h"
#include "libs/Debug.h"
#include "libs/Random.h"
#include "terminal/Layout.h"
#include "terminal/TrialClient.h"

namespace club::bots {

enum class ReplyFuzzing { Off, On };

class Monkey {
 public:
  Monkey(uint64_t seed, const std::string& folder, const std::string& contentFolder,
         ReplyFuzzing replyFuzzing = ReplyFuzzing::Off);
  void step();
  std::vector<std::string> unopenedScreens() const;

 private:
  std::ofstream log_;
  ErrorCollector errorCollector_;
  Random random_;
  terminal::TrialClient client_;
  static constexpr int minRememberedPages = 5, minRememberedSeconds = 20;
  HiddenCostDetector hiddenCostDetector_{client_.clubState, minRememberedPages, minRememberedSeconds};
  const ReplyFuzzing replyFuzzing_;
  bool isFuzzingPaused_ = true;  // while the client's state is checked on the home screen
  int stepCount_ = 0;
  std::set<std::string> openedScreens_;
  std::vector<std::string> receivedRequestPaths_;
  int homeVisitCount_ = 0;
  size_t baselineMemory_ = 0;
  std::vector<std::string> recentActions_;

  bool oneIn(int count) { return random_.integer(1, count) == 1; }
  void note(const std::string& action);
  void wait(double seconds);

  void disturb();
  void act();
  const terminal::Choice& randomChoice(const std::vector<terminal::Choice>& choices);
  void use(const terminal::Choice& choice);
  void goHome();
  void logInAgain();
  void enterRandomGameMode();

  void recordOpenedScreens();
  void rememberShownPrices();
  void checkLogAndPrices();
  void checkLayout();
  void checkStateAtHome();
  void checkAccount();
  void checkMemory();
  void check();
  [[noreturn]] void fail(const std::string& problem);
};

}  // namespace club::bots
