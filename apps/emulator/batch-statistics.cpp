// Plays many matches of the two invented clubs and prints the mean figures.
//   batch-statistics [MATCHES [SEED]]   10000 matches; with a seed the same ones again
#include <algorithm>
#include <cstdio>
#include <exception>
#include <stdexcept>
#include <string>

#include "emulator/MatchSetup.h"
#include "emulator/harness/Console.h"
#include "emulator/harness/Figures.h"
#include "emulator/harness/Runs.h"

using namespace emulator;

namespace {

constexpr int usualMatches = 10000, largestSeed = 100'000'000;
constexpr int mostFrames = 20000;  // a whole match has some 2000, the longest shoot-out 8000

constexpr Figure figures[] = {
    {"score  ", score},
    {"shootTimes  ", count<&TeamStatistics::shootTimes>},
    {"shootOnGoalTimes  ", count<&TeamStatistics::shootOnGoalTimes>},
    {"dribbleTimes  ", count<&TeamStatistics::dribbleTimes>},
    {"mayBeStolenDribbleTimes  ", count<&TeamStatistics::mayBeStolenDribbleTimes>},
    {"stealTimes  ", count<&TeamStatistics::stealTimes>},
    {"foulTimes  ", count<&TeamStatistics::foulTimes>},
    {"passTimes  ", count<&TeamStatistics::passTimes>},
    {"highPassTimes  ", count<&TeamStatistics::highPassTimes>},
    {"leadPassTimes ", count<&TeamStatistics::leadPassTimes>},
    {"highLeadPassTimes ", count<&TeamStatistics::highLeadPassTimes>},
    {"mayBeInterceptedPassTimes  ", count<&TeamStatistics::mayBeInterceptedPassTimes>},
    {"interceptTimes  ", count<&TeamStatistics::interceptTimes>},
    {"offsideTimes  ", count<&TeamStatistics::offsideTimes>},
    {"cornerKickTimes  ", count<&TeamStatistics::cornerKickTimes>},
    {"interceptedCornerKickTimes  ", count<&TeamStatistics::interceptedCornerKickTimes>},
    {"passing  ", passing},
    {"possession  ", possession},
};

struct MatchFigure {
  const char* label;
  double (*of)(const Match&);
};
constexpr MatchFigure matchFigures[] = {
    {"manualOperateEnterTimes  ",
     [](const Match& m) { return count<&TeamStatistics::manualOperateEnterTimes>(m.playerTeam); }},
    {"manualOperateTriggerTimes  ",
     [](const Match& m) { return count<&TeamStatistics::manualOperateTriggerTimes>(m.playerTeam); }},
    {"firstManualOperateTime = ", [](const Match& m) { return seconds(m.firstManualOperateTime); }},
    {"turnAdjustTimes = ", [](const Match& m) { return double(m.turnAdjustTimes); }},
    {"shootAdjustTimes = ", [](const Match& m) { return double(m.shootAdjustTimes); }},
    {"frames = ", [](const Match& m) { return double(m.frameCount); }},
    {"draws of random numbers = ", [](const Match& m) { return double(m.rng.draws()); }},
    {"loose balls = ", [](const Match& m) { return double(m.looseBallRescues); }},
    {"faults = ", [](const Match& m) { return double(m.faults); }},
};

struct Sides {
  double player = 0, opponent = 0;
  void operator+=(Sides other) { player += other.player, opponent += other.opponent; }
};

// Of one match, or the sums of many.
struct Totals {
  std::string text;   // what the match printed on its way
  std::string error;  // empty when it was played to its end
  Sides sides[std::size(figures)];
  double match[std::size(matchFigures)]{};
  double time = 0;

  void operator+=(const Totals& other) {
    for (std::size_t i = 0; i < std::size(figures); ++i) sides[i] += other.sides[i];
    for (std::size_t i = 0; i < std::size(matchFigures); ++i) match[i] += other.match[i];
    time += other.time;
  }
};

Totals play(std::int64_t seed) {
  Totals totals;
  try {
    const double start = processorTime();
    const Initializer initializer = sampleInitializer(seed);
    const auto match = makeMatch(initializer);
    while (match->state != MatchState::GameOver) {
      playFrame(*match, initializer);
      if (match->frameCount % 100 == 0) totals.text += std::to_string(match->frameCount) + "\n";
      if (match->frameCount > mostFrames) throw std::runtime_error("the match never ends");
    }
    for (std::size_t i = 0; i < std::size(figures); ++i) {
      totals.sides[i] = {figures[i].of(match->playerTeam), figures[i].of(match->opponentTeam)};
    }
    for (std::size_t i = 0; i < std::size(matchFigures); ++i) totals.match[i] = matchFigures[i].of(*match);
    totals.time = processorTime() - start;
  } catch (const std::exception& error) {
    totals.error = error.what();
  }
  return totals;
}

class Summary {
 public:
  void add(std::int64_t seed, const Totals& match) {
    if (!match.error.empty()) {
      ++errors_;
      errorSeeds_ += "\n" + std::to_string(seed);
      return;
    }
    const Sides score = match.sides[0];
    wins_ += score.player > score.opponent;
    losses_ += score.player < score.opponent;
    drawn_ += score.player == score.opponent;
    best_ = {std::max(best_.player, score.player), std::max(best_.opponent, score.opponent)};
    totals_ += match;
  }

  void print(double matches) const {
    std::printf("playerTeam : opponentTeam\nwinTimes  %d : %d(drawTimes: %d)\nmaxScore  %g : %g\n", wins_,
                losses_, drawn_, best_.player, best_.opponent);
    for (std::size_t i = 0; i < std::size(figures); ++i) {
      const Sides sum = totals_.sides[i];
      std::printf("%s%g : %g\n", figures[i].label, sum.player / matches, sum.opponent / matches);
    }
    for (std::size_t i = 0; i < std::size(matchFigures); ++i) {
      std::printf("%s%g\n", matchFigures[i].label, totals_.match[i] / matches);
    }
    std::printf("avgRunningTime = %g\nerrorTimes = %d\nerrorSeeds = %s\nEND\n", totals_.time / matches,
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
  const int matches = int(numberAt(argc, argv, 1, usualMatches));
  Rng rng(std::uint64_t(numberAt(argc, argv, 2, std::time(nullptr))));
  std::vector<std::int64_t> seeds(std::size_t(std::max(matches, 0)));
  for (std::int64_t& seed : seeds) seed = rng.integer(1, largestSeed);

  Summary summary;
  runAll(
      matches, [&](int i) { return play(seeds[std::size_t(i)]); },
      [&](int i, const Totals& match) {
        const std::int64_t seed = seeds[std::size_t(i)];
        std::printf("Seed: %lld\n%s%s\nTotal time: %.2fs\n", static_cast<long long>(seed), match.text.c_str(),
                    match.error.c_str(), match.time);
        summary.add(seed, match);
      });
  summary.print(matches);
}
