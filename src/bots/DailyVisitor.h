// Plays a manager who visits his club every day, and uses the game's modes. During the night, the game stays
// open, the computer sleeps, or the program ends.
//
//   DailyVisitor months(7, folder.path, PROJECT_DIR);
//   for (int day = 0; day < 60; ++day) months.visit();  // throws if a check fails
//
// Checks that no mode stays closed, that activities end on time, and that new activities follow. The account
// on the screen must equal the server's account. The server's saved state must stop growing, because the
// server saves the whole state after each change.
#pragma once

#include <map>
#include <optional>
#include <string>

#include "bots/Errands.h"
#include "bots/Pilot.h"
#include "libs/Debug.h"
#include "libs/Random.h"
#include "terminal/TrialClient.h"

namespace club::terminal {

class DailyVisitor {
 public:
  DailyVisitor(uint64_t seed, std::string folder, std::string contentFolder, int daysBetweenVisits = 1);
  void visit();
  // Restarts the program with this year on the computer's clock, or with the correct date if `year` is 0. The
  // clock is corrected after a minute: alternately while the program runs, and with another restart.
  void restartInYear(int year);
  std::string report();  // durations of the server's replies, and the manager's balances

 private:
  struct Outcome {
    int lastSuccessfulVisit = 0;
    std::string page;  // the page on which the errand failed
  };
  struct Period {
    double begins, ends;
  };

  ErrorCollector errorCollector_;
  Random random_;
  const HostOptions options_;
  const int daysBetweenVisits_;
  std::optional<TrialClient> client_;
  std::optional<Pilot> pilot_;
  int visitCount_ = 0, wrongDateCount_ = 0;
  std::map<std::string, Outcome> outcomes_;  // by the errand's request
  std::map<std::string, Period> activities_;
  double latestActivityStartsAt_ = 0;
  double activitiesCheckedAt_ = 0;  // time of the last check of the activities
  size_t baselineStateSize_ = 0;    // largest size of the saved state during the first weeks, in bytes

  void startProgram(double date);
  void prepare();
  void goHome();
  void run(const Errand& errand);
  void sleep();

  void checkErrands();
  void checkActivities();
  void checkAccount();
  void checkStateSize();
  [[noreturn]] void fail(const std::string& what);
};

}  // namespace club::terminal
