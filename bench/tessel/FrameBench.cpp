// Measures screens: opening one, returning to one, and a frame in which nothing happens.
#include <benchmark/benchmark.h>

#include <cstdlib>
#include <new>

#include "host/Host.h"
#include "host/Stage.h"
#include "tessel/Audio.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Startup.h"
#include "trial/TemporaryFolder.h"

static size_t allocations = 0;
void* operator new(size_t size) {
  ++allocations;
  if (void* memory = std::malloc(size)) return memory;
  throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }

namespace club {
namespace {

constexpr double frameTime = 0.016;
constexpr int parkedScreens = 5;

struct Row : View {
  Ui<Text> name{this, "name"}, value{this, "value"};
  Ui<Image> icon{this, "icon"};
};

// A screen with four objects in each row.
struct ListScreen : View {
  Ui<Node> list{this, "list"};
  void update() override { benchmark::DoNotOptimize(this); }
};
REGISTER_VIEW(ListScreen, "bench/Screen", "Assets/Bench/Screen.prefab");

struct ScreenCtrl : CtrlOf<ListScreen> {
  void init() override {
    for (int rows = args[0].toint() / 4; rows > 0; --rows) view->list->add(make<Row>());
  }
};
REGISTER_MODULE(ScreenCtrl, "bench/ScreenCtrl");

struct Client {
  const TemporaryFolder folder;
  Host host{HostOptions{.folder = folder.path, .startSession = startUp}};
  Client() {
    host.start();
    frames(2);
  }
  void frames(int count) {
    while (count-- > 0) host.runFrame(frameTime);
  }
  void open(int64_t objects) {
    scenes().push("bench/ScreenCtrl", {objects});
    frames(2);
  }
};

// A visible screen with a countdown, and five parked ones.
void idleFrame(benchmark::State& state) {
  Client c;
  for (int screen = 0; screen <= parkedScreens; ++screen) c.open(state.range(0));
  launch([]() -> Task<> {
    while (true) co_await nextFrame();
  });
  c.frames(10);
  const size_t before = allocations;
  for (auto _ : state) c.frames(1);
  state.counters["allocations"] = static_cast<double>(allocations - before);
}
BENCHMARK(idleFrame)->Arg(200)->Arg(2000)->Arg(20000);

void openScreen(benchmark::State& state) {
  Client c;
  c.open(0);
  for (auto _ : state) {
    c.open(state.range(0));
    scenes().back({}, {.closesDialogInstead = false, .callsOnExitScene = false, .when = When::Now});
    c.frames(1);
  }
}
BENCHMARK(openScreen)->Arg(200)->Arg(2000)->Unit(benchmark::kMicrosecond);

void comeBackToParkedScreen(benchmark::State& state) {
  Client c;
  c.open(state.range(0));
  for (auto _ : state) {
    state.PauseTiming();
    c.open(0);
    state.ResumeTiming();
    scenes().back({}, {.when = When::Now});
    c.frames(1);
  }
}
BENCHMARK(comeBackToParkedScreen)->Arg(200)->Arg(2000)->Unit(benchmark::kMicrosecond);

void restartSession(benchmark::State& state) {
  Client c;
  for (auto _ : state) {
    audio().getPlayer();
    restart();
    c.frames(1);
  }
}
BENCHMARK(restartSession)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace club
