// What a frame costs while nothing happens, and what a restart costs.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "host/Host.h"
#include "host/Stage.h"
#include "tessel/Audio.h"
#include "tessel/Startup.h"
#include "tessel/View.h"

namespace club {
namespace {

struct Row : View {
  Ui<Text> name{this, "name"}, value{this, "value"};
  Ui<Image> icon{this, "icon"};
};

struct Screen : View {
  Ui<Node> list{this, "list"};
  explicit Screen(int64_t rows) {
    while (rows-- > 0) list->add(make<Row>());
  }
  void update() override { benchmark::DoNotOptimize(this); }
};

HostOptions options() {
  HostOptions all;
  all.folder = std::filesystem::temp_directory_path() / "club-bench";
  all.entry = startUp;
  return all;
}

// Five hidden screens and one that shows, of 200 objects each, with a countdown running.
void idleFrame(benchmark::State& state) {
  Host host(options());
  host.start();
  for (int i = 0; i < 6; ++i) {
    const auto screen = make<Screen>(state.range(0) / 4);
    stage().root().add(screen);
    if (i < 5) screen->hide();
  }
  start([]() -> Task<> {
    while (true) co_await nextFrame();
  });
  host.frame(0.016);
  for (auto _ : state) host.frame(0.016);
}
BENCHMARK(idleFrame)->Arg(200)->Arg(2000)->Arg(20000);

void openScreen(benchmark::State& state) {
  Host host(options());
  host.start();
  for (auto _ : state) {
    const auto screen = make<Screen>(state.range(0) / 4);
    stage().root().add(screen);
    host.frame(0.016);
    screen->destroy();
    host.frame(0.016);
  }
}
BENCHMARK(openScreen)->Arg(200)->Arg(2000)->Unit(benchmark::kMicrosecond);

void restartSession(benchmark::State& state) {
  Host host(options());
  host.start();
  for (auto _ : state) {
    audio().GetPlayer();
    restart();
    host.frame(0.016);
  }
}
BENCHMARK(restartSession)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace club
