// What a request costs the client, from the call to the line after it, and how that grows with the reply.
#include <benchmark/benchmark.h>

#include <cstdio>
#include <filesystem>

#include "host/Host.h"
#include "host/Http.h"
#include "support/loginReply.h"
#include "tessel/Request.h"

namespace club {
namespace {

struct Answers : HttpStandIn {
  std::string text;
  Answer answer(const HttpPost&) override { return {{.text = text}}; }
};

void request(benchmark::State& state) {
  stdout = std::fopen("/dev/null", "w");  // for the log; the results don't go through it
  Answers server;
  server.text = loginReply(static_cast<int>(state.range(0)));
  HostOptions options;
  options.folder = std::filesystem::temp_directory_path() / "club-bench";
  options.network = &server;
  Host host(options);
  host.start();
  for (auto _ : state) {
    bool answered = false;
    start([&]() -> Task<> { answered = (co_await Request("player", {{"cid", 1}})).success; });
    while (!answered) host.frame(0.016);
  }
  state.counters["MB"] = static_cast<double>(server.text.size()) / 1e6;
}
BENCHMARK(request)->Arg(0)->Arg(400)->Arg(4000)->Arg(16000)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace club
