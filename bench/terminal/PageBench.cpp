// Measures reading and drawing a page.
#include <benchmark/benchmark.h>

#include <cstdio>
#include <memory>
#include <string>

#include "host/Graphics.h"
#include "host/Host.h"
#include "host/Stage.h"
#include "host/Ui.h"
#include "terminal/Layout.h"
#include "terminal/PageReader.h"
#include "terminal/Terminal.h"
#include "terminal/TrialClient.h"
#include "trial/FixedStartDate.h"
#include "trial/TemporaryFolder.h"

namespace club::terminal {
namespace {

constexpr double frameTime = 1.0 / 32;
constexpr Window window{.rows = 23, .columns = 79};

// Measures a frame while the player reads a page. Typing `lines` opens the page.
void idleFrame(benchmark::State& state, std::initializer_list<const char*> lines) {
  stdout = std::fopen("/dev/null", "w");  // hides the log; results don't use stdout
  const TemporaryFolder folder;
  TrialClient client(40, {.folder = folder.path, .contentFolder = PROJECT_DIR}, {.date = fixedStartDate});
  const std::unique_ptr<std::FILE, int (*)(std::FILE*)> nowhere{std::fopen("/dev/null", "w"), std::fclose};
  Terminal terminal(client.host, nowhere.get());
  const auto look = [&](double seconds) {
    for (; seconds > 0; seconds -= frameTime) client.host.runFrame(frameTime), terminal.draw();
  };
  look(2);
  for (const char* line : lines) terminal.execute(line), look(3);
  for (auto _ : state) look(frameTime);
  state.SetLabel(terminal.page(window).substr(0, 40));
}
BENCHMARK_CAPTURE(idleFrame, home, {"1", "b"})->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(idleFrame, players, {"1", "b", "players"})->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(idleFrame, activities, {"1", "b", "activities"})->Unit(benchmark::kMicrosecond);

// A screen with a text of `size` kilobytes
struct Notice {
  const TemporaryFolder folder;
  Host host{{.folder = folder.path, .contentFolder = PROJECT_DIR}};
  const std::shared_ptr<View> screen = make<View>();
  Ui<Text> words{&*screen, "words"};

  explicit Notice(int64_t size) {
    host.start();
    std::string text;
    while (text.size() < static_cast<size_t>(size) * 1000) text += "the ground is closed ";
    words->set(text);
    stage().root().add(screen);
    host.runFrame(frameTime);
  }
};

void drawLongText(benchmark::State& state) {
  const Notice notice(state.range(0));
  for (auto _ : state) benchmark::DoNotOptimize(layOut(pageOf(stage().root()), window));
}
BENCHMARK(drawLongText)->Arg(3)->Arg(30)->Arg(300)->Arg(1000)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace club::terminal
