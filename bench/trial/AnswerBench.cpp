// What an answer of the trial server costs: one that changes nothing, as to the chat's polls, and one that does.
// All that the server remembers is looked through for it.
#include <benchmark/benchmark.h>

#include <cstdio>

#include "host/Host.h"
#include "libs/Json.h"
#include "trial/Folder.h"
#include "trial/SavedClub.h"
#include "trial/Serve.h"

namespace club {
namespace {

void answer(benchmark::State& state, const char* path) {
  stdout = std::fopen("/dev/null", "w");  // for the log; the results don't go through it
  const Folder folder;
  Host host({.folder = folder.path, .content = PROJECT_DIR});
  host.time.epoch = 1'798'000'000;
  host.start();
  GameServer server;
  const SampleAccount club(static_cast<int>(state.range(0)));
  club.serve(server, [&] { save(club, host.files); });
  const HttpPost post{.url = std::string(GameServer::address) + path, .form = {{"d", "{}"}}};
  for (auto _ : state) benchmark::DoNotOptimize(server.answer(post));
  state.counters["kB"] = static_cast<double>(writeJson(club.state).size()) / 1e3;
}
BENCHMARK_CAPTURE(answer, unchanged, "msg/receive")->Arg(1)->Arg(60)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace club
