// Simulates a player who visits the club regularly, to find errors that appear after weeks or months.
//
//   RegularVisitor months(7, folder.path, PROJECT_DIR);
//   for (int day = 0; day < 60; ++day) months.visit();  // throws if a check fails
#pragma once

#include <map>
#include <optional>
#include <string>

#include "bots/Errands.h"
#include "bots/Pilot.h"
#include "libs/Debug.h"
#include "libs/Random.h"
#include "terminal/TrialClient.h"

namespace club::bots {

class RegularVisitor {
 public:
  RegularVisitor(uint64_t seed, std::string folder, std::string contentFolder, int daysBetweenVisits = 1);
  void visit();
  // Restarts the program with its clock set to `year`, and then corrects the clock. Year 0 keeps the date.
  void restartWithWrongYear(int year);
  std::string report();

 private:
  struct Outcome {
    int lastSuccessfulVisit = 0;
    std::string page;
  };
  struct Period {
    double startsAt, endsAt;
  };

  ErrorCollector errorCollector_;
  Random random_;
  const HostOptions options_;
  const int daysBetweenVisits_;
  std::optional<terminal::TrialClient> client_;
  std::optional<Pilot> pilot_;
  int visitCount_ = 0, wrongClockRestartCount_ = 0;
  std::map<std::string, Outcome> errandOutcomes_;
  std::map<std::string, Period> periodsByActivity_;
  double latestActivityStartedAt_ = 0;
  double activitiesCheckedAt_ = 0;
  size_t baselineServerStateSize_ = 0;

  void startClient(double date);
  void prepare();
  void goHome();
  void run(const Errand& errand);
  void sleep();

  void checkErrands();
  void checkActivitySchedule();
  void checkAccount();
  void checkServerStateSize();
  [[noreturn]] void fail(const std::string& problem);
};

}  // namespace club::bots
