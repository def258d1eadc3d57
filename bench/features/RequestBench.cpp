// Measures a request of the client, from the call to the line after the call, with replies of several sizes.
#include <benchmark/benchmark.h>

#include <cstdio>
#include <memory>

#include "host/Host.h"
#include "host/Http.h"
#include "support/loginReply.h"
#include "tessel/Request.h"
#include "trial/TemporaryFolder.h"

namespace club {
namespace {

struct FixedReply : HttpHandler {
  std::string text;
  DelayedResponse handle(const HttpPost&) override { return {{.text = text}}; }
};

struct Client {
  const TemporaryFolder folder;
  FixedReply server;
  std::unique_ptr<Host> host;

  explicit Client(int64_t cards) {
    stdout = std::fopen("/dev/null", "w");  // hides the log; results don't use stdout
    server.text = loginReply(static_cast<int>(cards));
    HostOptions options;
    options.folder = folder.path;
    options.network = &server;
    host = std::make_unique<Host>(options);
    host->start();
  }
  Value ask() {
    Reply reply;
    launch([&]() -> Task<> { reply = co_await Request("player", {{"cid", 1}}); });
    while (!reply.success) host->runFrame(0.016);
    return reply.val;
  }
};

void request(benchmark::State& state) {
  Client client(0);
  for (auto _ : state) client.ask();
}
BENCHMARK(request)->Unit(benchmark::kMicrosecond);

void login(benchmark::State& state) {
  Client client(state.range(0));
  for (auto _ : state) {
    Value reply = client.ask();
    state.PauseTiming();  // releasing the reply isn't part of a login
    reply = {};
    state.ResumeTiming();
  }
  state.counters["MB"] = static_cast<double>(client.server.text.size()) / 1e6;
}
BENCHMARK(login)->Arg(400)->Arg(4000)->Arg(16000)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace club
