// What a whole match costs: regular time of the two invented clubs, another seed each time.
#include <benchmark/benchmark.h>

#include "emulator/Initializer.h"
#include "emulator/Match.h"
#include "emulator/MatchClock.h"
#include "emulator/MatchSetup.h"

namespace emulator {
namespace {

constexpr int withoutExtraTime = 2;

void wholeMatch(benchmark::State& state) {
  int seed = 0;
  double frames = 0;
  for (auto _ : state) {
    Initializer initializer = sampleInitializer(++seed);
    initializer.baseInfo.matchTime = withoutExtraTime;
    const auto match = makeMatch(initializer);
    while (match->state != MatchState::GameOver) nextKeyFrame(*match);
    frames += match->frameCount;
  }
  state.counters["frames"] = frames / static_cast<double>(state.iterations());
}
BENCHMARK(wholeMatch)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace emulator
