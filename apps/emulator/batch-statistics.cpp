// Plays many matches of the two invented clubs on all cores and prints the mean figures.
//   batch-statistics [MATCHES [SEED]]   10000 matches; with a seed the same ones again
#include <algorithm>
#include <atomic>
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <exception>
#include <stdexcept>
#include <string>
#include <thread>
#include <vector>

#include "emulator/Match.h"
#include "emulator/MatchClock.h"
#include "emulator/MatchSetup.h"
#include "emulator/TeamSkills.h"

using namespace emulator;

namespace {

constexpr int defaultMatches = 10000, largestSeed = 100'000'000;
constexpr int mostFrames = 20000;  // a whole match has some 2000, the longest shoot-out 8000

struct Sides {
  double player = 0, opponent = 0;
  void operator+=(Sides other) { player += other.player, opponent += other.opponent; }
};

// ---- What is counted, in the order in which it is printed ----

struct Figure {
  const char* label;
  double (*of)(const Team&);
};

#define COUNT(name) #name "  ", [](const Team& team) { return double(team.stats.name); }
constexpr Figure figures[] = {
    {"score  ", [](const Team& team) { return double(team.score); }},
    {COUNT(shootTimes)},
    {COUNT(shootOnGoalTimes)},
    {COUNT(dribbleTimes)},
    {COUNT(mayBeStolenDribbleTimes)},
    {COUNT(stealTimes)},
    {COUNT(foulTimes)},
    {COUNT(passTimes)},
    {COUNT(highPassTimes)},
    {COUNT(leadPassTimes)},
    {COUNT(highLeadPassTimes)},
    {COUNT(mayBeInterceptedPassTimes)},
    {COUNT(interceptTimes)},
    {COUNT(offsideTimes)},
    {COUNT(cornerKickTimes)},
    {COUNT(interceptedCornerKickTimes)},
    {"passing  ", [](const Team& team) { return double(getPassing(team)); }},
    {"possession  ", [](const Team& team) { return double(getPossession(team)); }},
};
#undef COUNT
constexpr std::size_t figureCount = std::size(figures);

struct MatchFigures {
  std::int64_t seed = 0;
  std::string error;  // empty when the match was played to its end
  Sides values[figureCount];
  double manualOperateEnterTimes = 0, manualOperateTriggerTimes = 0;
  double firstManualOperateTime = 0, turnAdjustTimes = 0, shootAdjustTimes = 0;
  double frames = 0, draws = 0, rescues = 0, faults = 0;
  double cpuSeconds = 0;
};

double cpuSeconds() {
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

void play(MatchFigures& result) {
  const double start = cpuSeconds();
  const auto match = makeMatch(sampleInitializer(result.seed));
  while (match->state != MatchState::GameOver) {
    nextKeyFrame(*match);
    if (match->frameCount > mostFrames) throw std::runtime_error("the match never ends");
  }
  result.cpuSeconds = cpuSeconds() - start;

  for (std::size_t i = 0; i < figureCount; ++i) {
    result.values[i] = {figures[i].of(match->playerTeam), figures[i].of(match->opponentTeam)};
  }
  result.manualOperateEnterTimes = match->playerTeam.stats.manualOperateEnterTimes;
  result.manualOperateTriggerTimes = match->playerTeam.stats.manualOperateTriggerTimes;
  result.firstManualOperateTime = seconds(match->firstManualOperateTime);
  result.turnAdjustTimes = match->turnAdjustTimes;
  result.shootAdjustTimes = match->shootAdjustTimes;
  result.frames = match->frameCount;
  result.draws = double(match->rng.draws());
  result.rescues = match->looseBallRescues;
  result.faults = match->faults;
}

std::vector<MatchFigures> playAll(int matches, std::uint64_t seed) {
  std::vector<MatchFigures> results(static_cast<std::size_t>(matches));
  Rng seeds(seed);
  for (MatchFigures& result : results) result.seed = seeds.integer(1, largestSeed);

  std::atomic<std::size_t> next = 0;
  const auto work = [&] {
    for (std::size_t i = next++; i < results.size(); i = next++) {
      try {
        play(results[i]);
      } catch (const std::exception& error) {
        results[i].error = error.what();
      }
    }
  };
  std::vector<std::thread> threads(std::max(1u, std::thread::hardware_concurrency()));
  for (std::thread& thread : threads) thread = std::thread(work);
  for (std::thread& thread : threads) thread.join();
  return results;
}

void print(const std::vector<MatchFigures>& results) {
  const double matches = double(results.size());
  const auto mean = [&](double MatchFigures::* value) {
    double sum = 0;
    for (const MatchFigures& result : results) sum += result.*value;
    return sum / matches;
  };

  int wins = 0, losses = 0, drawn = 0, errors = 0;
  Sides best;
  std::string errorSeeds;
  for (const MatchFigures& result : results) {
    if (!result.error.empty()) {
      std::printf("Seed: %lld %s\n", static_cast<long long>(result.seed), result.error.c_str());
      ++errors;
      errorSeeds += "\n" + std::to_string(result.seed);
      continue;
    }
    const Sides score = result.values[0];
    wins += score.player > score.opponent;
    losses += score.player < score.opponent;
    drawn += score.player == score.opponent;
    best = {std::max(best.player, score.player), std::max(best.opponent, score.opponent)};
  }

  std::printf("playerTeam : opponentTeam\nwinTimes  %d : %d(drawTimes: %d)\nmaxScore  %g : %g\n", wins,
              losses, drawn, best.player, best.opponent);
  for (std::size_t i = 0; i < figureCount; ++i) {
    Sides sum;
    for (const MatchFigures& result : results) sum += result.values[i];
    std::printf("%s%g : %g\n", figures[i].label, sum.player / matches, sum.opponent / matches);
  }
  std::printf("manualOperateEnterTimes  %g\n", mean(&MatchFigures::manualOperateEnterTimes));
  std::printf("manualOperateTriggerTimes  %g\n", mean(&MatchFigures::manualOperateTriggerTimes));
  std::printf("firstManualOperateTime = %g\n", mean(&MatchFigures::firstManualOperateTime));
  std::printf("turnAdjustTimes = %g\n", mean(&MatchFigures::turnAdjustTimes));
  std::printf("shootAdjustTimes = %g\n", mean(&MatchFigures::shootAdjustTimes));
  std::printf("avgRunningTime = %g\n", mean(&MatchFigures::cpuSeconds));
  std::printf("frames = %g, draws = %g, loose balls = %g, faults = %g\n", mean(&MatchFigures::frames),
              mean(&MatchFigures::draws), mean(&MatchFigures::rescues), mean(&MatchFigures::faults));
  std::printf("errorTimes = %d\nerrorSeeds = %s\nEND\n", errors, errorSeeds.c_str());
}

}  // namespace

int main(int argc, char** argv) {
  const int matches = argc > 1 ? std::atoi(argv[1]) : defaultMatches;
  const auto seed =
      argc > 2 ? std::strtoull(argv[2], nullptr, 10) : static_cast<std::uint64_t>(std::time(nullptr));
  if (matches < 1) {
    std::fprintf(stderr, "usage: batch-statistics [MATCHES [SEED]]\n");
    return 2;
  }
  print(playAll(matches, seed));
}
