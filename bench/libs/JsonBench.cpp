// Measures reading and writing a login reply of about 2 MB.
#include <benchmark/benchmark.h>

#include "libs/Json.h"
#include "support/loginReply.h"

namespace club {
namespace {

void readLoginReply(benchmark::State& state) {
  const std::string text = loginReply();
  Value reply;
  for (auto _ : state) {
    reply = parseJson(text);
    state.PauseTiming();
    reply = {};
    state.ResumeTiming();
  }
  state.SetBytesProcessed(static_cast<int64_t>(state.iterations() * text.size()));
  state.counters["MB"] = static_cast<double>(text.size()) / 1e6;
}
BENCHMARK(readLoginReply)->Unit(benchmark::kMillisecond);

void writeLoginReply(benchmark::State& state) {
  const Value reply = parseJson(loginReply());
  for (auto _ : state) benchmark::DoNotOptimize(toJson(reply));
}
BENCHMARK(writeLoginReply)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace club
