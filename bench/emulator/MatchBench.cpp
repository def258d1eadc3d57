// Measures a whole match, and the number of matches per second on one thread and on all threads. Each match
// has regular time only, the two invented clubs and another seed. `tools/match-cost` counts instructions.
#include <benchmark/benchmark.h>

#include <thread>

#include "emulator/Initializer.h"
#include "emulator/match/MatchFrame.h"
#include "emulator/match/MatchSetup.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

constexpr int withoutExtraTime = 2;
const int allThreads = static_cast<int>(std::max(1u, std::thread::hardware_concurrency()));

void wholeMatch(benchmark::State& state) {
  int seed = 0;
  double frames = 0;
  for (auto _ : state) {
    Initializer initializer = exampleInitializer(++seed);
    initializer.baseInfo.matchTime = withoutExtraTime;
    const auto match = makeMatch(initializer);
    while (match->state != MatchState::GameOver) nextKeyFrame(*match);
    frames += match->frameCount;
  }
  const auto matches = static_cast<double>(state.iterations());
  state.counters["matches"] = benchmark::Counter(matches, benchmark::Counter::kIsRate);
  state.counters["frames"] = benchmark::Counter(frames / matches, benchmark::Counter::kAvgThreads);
}
BENCHMARK(wholeMatch)->Unit(benchmark::kMillisecond)->UseRealTime()->Threads(1)->Threads(allThreads);

}  // namespace
}  // namespace emulator
