// Measures the first use of the clips, and a dribbler's choice of a direction.
#include <benchmark/benchmark.h>

#include "emulator/animations/ClipLists.h"
#include "emulator/animations/ClipMath.h"
#include "emulator/animations/ClipMotion.h"
#include "emulator/animations/ClipTable.h"
#include "emulator/animations/clips/families.h"

using namespace emulator;

static void framesOfAllDribbles(benchmark::State& state) {
  for (auto _ : state) {
    std::vector<ClipFrame> frames;
    for (const Row& row : clips::dribbles) appendFrames(row, frames);
    benchmark::DoNotOptimize(frames.data());
  }
  state.SetItemsProcessed(state.iterations() * clips::dribbles.size());
}
BENCHMARK(framesOfAllDribbles);

static void endsOfAllDribblesFromHere(benchmark::State& state) {
  const Clip& current = clipNamed("B_D053");
  for (auto _ : state)
    for (ClipId id : possibleNextClips(current.id, Tag::Dribble))
      benchmark::DoNotOptimize(calcTransitionTarget(current, clip(id)));
}
BENCHMARK(endsOfAllDribblesFromHere);
