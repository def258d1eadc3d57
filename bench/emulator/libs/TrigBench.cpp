// Compares our trigonometric functions with the C library's. Ours give the same results on every machine.
#include <benchmark/benchmark.h>

#include <cmath>

#include "emulator/libs/trig.h"

using Function = double (*)(double);

static void run(benchmark::State& state, Function function) {
  double x = 0;
  for (auto _ : state) {
    benchmark::DoNotOptimize(function(x));
    x = x < 0.9 ? x + 0.001 : 0.001;
  }
}

BENCHMARK_CAPTURE(run, cos, emulator::trig::cos);
BENCHMARK_CAPTURE(run, cos_of_the_C_library, static_cast<Function>(std::cos));
BENCHMARK_CAPTURE(run, exp, emulator::trig::exp);
BENCHMARK_CAPTURE(run, exp_of_the_C_library, static_cast<Function>(std::exp));
BENCHMARK_CAPTURE(run, log, emulator::trig::log);
BENCHMARK_CAPTURE(run, log_of_the_C_library, static_cast<Function>(std::log));
