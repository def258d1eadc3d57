// Plays many matches between two fictional clubs and prints averages.
//   batch-statistics [MATCHES [SEED]]   10000 matches by default; the same SEED gives the same matches
#include <algorithm>
#include <cstdio>
#include <exception>
#include <stdexcept>
#include <string>

#include "emulator/Initializer.h"
#include "emulator/harness/Console.h"
#include "emulator/harness/Oddities.h"
#include "emulator/harness/PrintTeams.h"
#include "emulator/harness/Runs.h"
#include "emulator/match/MatchSetup.h"

using namespace emulator;

namespace {

constexpr int usualMatches = 10000, largestSeed = 100'000'000;

struct Played {
  const Match& match;
  const OddityCounts& odd;
};

struct Line {
  const char* label;
  double (*ofPlayer)(const Played&);
  double (*ofOpponent)(const Played&) = nullptr;
};

template <double (*figure)(const Team&)>
constexpr Line sides(const char* label) {
  return {label, [](const Played& p) { return figure(p.match.playerTeam); },
          [](const Played& p) { return figure(p.match.opponentTeam); }};
}
template <int TeamStatistics::* field>
constexpr Line sides(const char* label) {
  return sides<count<field>>(label);
}
template <int TeamStatistics::* field>
constexpr Line player(const char* label) {
  return {label, [](const Played& p) { return count<field>(p.match.playerTeam); }};
}
template <int OddityCounts::* field>
constexpr Line odd(const char* label) {
  return {label, [](const Played& p) { return double(p.odd.*field); }};
}

double freeKickGoals(const Team& team) {
  return double(std::ranges::count(team.event, FrozenType::CenterDirectFreeKick, &GoalEvent::reason));
}

constexpr Line lines[] = {
    sides<score>("score  "),
    sides<&TeamStatistics::shootTimes>("shootTimes  "),
    sides<&TeamStatistics::shootOnGoalTimes>("shootOnGoalTimes  "),
    sides<&TeamStatistics::dribbleTimes>("dribbleTimes  "),
    sides<&TeamStatistics::mayBeStolenDribbleTimes>("mayBeStolenDribbleTimes  "),
    sides<&TeamStatistics::stealTimes>("stealTimes  "),
    sides<&TeamStatistics::foulTimes>("foulTimes  "),
    sides<&TeamStatistics::passTimes>("passTimes  "),
    sides<&TeamStatistics::highPassTimes>("highPassTimes  "),
    sides<&TeamStatistics::leadPassTimes>("leadPassTimes "),
    sides<&TeamStatistics::highLeadPassTimes>("highLeadPassTimes "),
    sides<&TeamStatistics::mayBeInterceptedPassTimes>("mayBeInterceptedPassTimes  "),
    sides<&TeamStatistics::interceptTimes>("interceptTimes  "),
    sides<&TeamStatistics::offsideTimes>("offsideTimes  "),
    sides<&TeamStatistics::cornerKickTimes>("cornerKickTimes  "),
    sides<&TeamStatistics::interceptedCornerKickTimes>("interceptedCornerKickTimes  "),
    player<&TeamStatistics::manualOperateEnterTimes>("manualOperateEnterTimes  "),
    player<&TeamStatistics::manualOperateTriggerTimes>("manualOperateTriggerTimes  "),
    sides<passing>("passing  "),
    sides<possession>("possession  "),
    {"firstManualOperateTime = ", [](const Played& p) { return seconds(p.match.firstManualOperateTime); }},
    {"turnAdjustTimes = ", [](const Played& p) { return double(p.match.turnAdjustTimes); }},
    {"shootAdjustTimes = ", [](const Played& p) { return double(p.match.shootAdjustTimes); }},
    sides<freeKickGoals>("goalsFromDirectFreeKicks  "),
    odd<&OddityCounts::longCarries>("carriesOf8s = "),
    odd<&OddityCounts::overlappingTeammates>("teamMatesInEachOther = "),
    odd<&OddityCounts::spins>("spinsWithoutBall = "),
    odd<&OddityCounts::overlyFastPasses>("passesOver35MetresASecond = "),
};

struct Sides {
  double player = 0, opponent = 0;
  void operator+=(Sides other) { player += other.player, opponent += other.opponent; }
};

struct Totals {
  std::string frames;
  std::string error;
  Sides sums[std::size(lines)];
  double time = 0;

  void operator+=(const Totals& other) {
    for (std::size_t i = 0; i < std::size(lines); ++i) sums[i] += other.sums[i];
    time += other.time;
  }
};

Totals play(std::int64_t seed) {
  Totals totals;
  try {
    const double start = threadCpuSeconds();
    const auto match = makeMatch(exampleInitializer(seed));
    OddityDetector watch;
    while (match->state != MatchState::GameOver) {
      nextKeyFrame(*match);
      watch.look(*match);
      if (match->frameCount % 100 == 0) totals.frames += std::to_string(match->frameCount) + "\n";
      if (match->frameCount == maxFrames) throw std::runtime_error("the match never ends");
    }
    const Played played{*match, watch.counts()};
    for (std::size_t i = 0; i < std::size(lines); ++i) {
      totals.sums[i] = {lines[i].ofPlayer(played), lines[i].ofOpponent ? lines[i].ofOpponent(played) : 0};
    }
    totals.time = threadCpuSeconds() - start;
  } catch (const std::exception& error) {
    totals.error = error.what();
  }
  return totals;
}

void tell(std::int64_t seed, const Totals& match) {
  std::printf("Seed: %lld\n%s", static_cast<long long>(seed), match.frames.c_str());
  if (match.error.empty()) {
    std::printf("Total time: %.2fs\n", match.time);
  } else {
    std::printf("%s\n", match.error.c_str());
  }
}

class Summary {
 public:
  void add(std::int64_t seed, const Totals& match) {
    if (!match.error.empty()) {
      ++errors_;
      errorSeeds_ += "\n" + std::to_string(seed);
      return;
    }
    const Sides score = match.sums[0];
    wins_ += score.player > score.opponent;
    losses_ += score.player < score.opponent;
    drawn_ += score.player == score.opponent;
    best_ = {std::max(best_.player, score.player), std::max(best_.opponent, score.opponent)};
    totals_ += match;
  }

  void print(double matches) const {
    std::printf("playerTeam : opponentTeam\nwinTimes  %d : %d(drawTimes: %d)\n", wins_, losses_, drawn_);
    printTeamValues("maxScore  ", best_.player, best_.opponent);
    for (std::size_t i = 0; i < std::size(lines); ++i) {
      const double player = totals_.sums[i].player / matches, opponent = totals_.sums[i].opponent / matches;
      if (lines[i].ofOpponent) {
        printTeamValues(lines[i].label, player, opponent);
      } else {
        std::printf("%s%.14g\n", lines[i].label, player);
      }
    }
    std::printf("avgRunningTime = %.14g\nerrorTimes = %d\nerrorSeeds = %s\nEND\n", totals_.time / matches,
                errors_, errorSeeds_.c_str());
  }

 private:
  int wins_ = 0, losses_ = 0, drawn_ = 0, errors_ = 0;
  Sides best_;
  std::string errorSeeds_;
  Totals totals_;
};

}  // namespace

int main(int argc, char** argv) {
  const int matches = matchCountArgument(argc, argv, usualMatches);
  const std::vector<int> seeds =
      randomSeeds(matches, numberArgument(argc, argv, 2, std::time(nullptr)), largestSeed);
  Summary summary;
  runInParallel(
      matches, [&](int i) { return play(seeds[std::size_t(i)]); },
      [&](int i, const Totals& match) {
        tell(seeds[std::size_t(i)], match);
        summary.add(seeds[std::size_t(i)], match);
      });
  summary.print(matches);
}
