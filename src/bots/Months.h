// A manager who comes day after day: he runs his errands in all modes, and then the night passes with the game open,
// the computer asleep, or the program ended.
//
//   Months months(7, folder.path, PROJECT_DIR);
//   for (int day = 0; day < 60; ++day) months.visit();  // throws what must not happen
//
// No mode may close for good, each activity ends when it said it would and others follow, the account on the screen is
// the server's, and what the server remembers stops growing, as it's looked through and saved with every answer.
#pragma once

#include <map>
#include <optional>
#include <string>

#include "bots/Errands.h"
#include "libs/Debug.h"
#include "libs/Random.h"
#include "terminal/Pilot.h"
#include "terminal/TrialClient.h"

namespace club::terminal {

class Months {
 public:
  Months(uint64_t seed, std::string folder, std::string content, int daysBetween = 1);
  void visit();
  // Starts the program once more before the next visit, while the computer says that it's this year. The right date
  // comes a minute later, and every other time with the start after that. 0 is the right date from the beginning.
  void startIn(int year);
  std::string report();  // how the server is by now, and what he has

 private:
  struct Outcome {
    int lastDone = 0;  // by visit
    std::string page;  // on which it couldn't be done
  };
  struct Period {
    double begins, ends;
  };

  ErrorWatch errorWatch_;
  Random chance_;
  const HostOptions options_;
  const int daysBetween_;
  std::optional<TrialClient> client_;
  std::optional<Pilot> pilot_;
  int visitCount_ = 0, wrongDateCount_ = 0;
  std::map<std::string, Outcome> outcomes_;  // by the errand's request
  std::map<std::string, Period> activities_;
  double latestActivityStart_ = 0;  // of the activities
  double activityCount_ = 0;        // when he has looked at them
  size_t maxStateSize_ = 0;         // bytes, in the first weeks

  void startProgram(double date);
  void prepare();
  void goHome();
  void run(const Errand& errand);
  void sleep();

  void checkErrands();
  void checkActivities();
  void checkAccount();
  void checkSize();
  [[noreturn]] void fail(const std::string& what);
};

}  // namespace club::terminal
