// Measures the areas of both sides in one frame.
#include <benchmark/benchmark.h>

#include "emulator/formations/Formation.h"

using namespace emulator;

static void areasOfBothSides(benchmark::State& state) {
  const Formation &north = formation(7), &south = formation(43);
  Vec2 ball{-30, -50};
  for (auto _ : state) {
    for (const FormationRole& plan : north.athletes)
      benchmark::DoNotOptimize(north.athlete(plan.role).attack.area.center(ball, 1));
    for (const FormationRole& plan : south.athletes)
      benchmark::DoNotOptimize(south.athlete(plan.role).defense.area.center(ball, -1));
    ball.x = ball.x < 30 ? ball.x + 0.1 : -30;
  }
}
BENCHMARK(areasOfBothSides);
