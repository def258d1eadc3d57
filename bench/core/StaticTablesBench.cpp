// Measures how long the game's tables take to load: all of them, and the largest alone.
#include <benchmark/benchmark.h>

#include "core/StaticTables.h"

namespace {

const std::filesystem::path data = PROJECT_DIR "/data";

void loadAllTables(benchmark::State& state) {
  std::vector<std::string> names;
  for (const auto& file : std::filesystem::directory_iterator(data))
    if (file.path().extension() == ".json") names.push_back(file.path().stem());
  for (auto _ : state) {
    club::StaticTables tables(data);
    for (const std::string& name : names) benchmark::DoNotOptimize(tables[name]);
  }
  state.counters["tables"] = static_cast<double>(names.size());
}
BENCHMARK(loadAllTables)->Unit(benchmark::kMillisecond);

void loadTable(benchmark::State& state, const char* name) {
  for (auto _ : state) {
    club::StaticTables tables(data);
    benchmark::DoNotOptimize(tables[name]);
  }
}
BENCHMARK_CAPTURE(loadTable, Skills, "Skills")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(loadTable, Card, "Card")->Unit(benchmark::kMillisecond);

}  // namespace
