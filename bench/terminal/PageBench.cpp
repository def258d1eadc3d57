// What a page costs on which a server shows a long text: it's drawn with every frame.
#include <benchmark/benchmark.h>

#include <string>

#include "host/Graphics.h"
#include "host/Host.h"
#include "host/Stage.h"
#include "terminal/Layout.h"
#include "trial/Folder.h"

namespace club::terminal {
namespace {

void drawLongText(benchmark::State& state) {
  const Folder folder;
  Host host({.folder = folder.path, .content = PROJECT_DIR});
  host.start();
  const auto notice = make<Text>();
  std::string text;
  while (text.size() < static_cast<size_t>(state.range(0)) * 1000) text += "the ground is closed ";
  notice->set(text);
  stage().root().add(notice);
  for (auto _ : state) benchmark::DoNotOptimize(layOut(pageOf(stage().root()), {.rows = 23, .columns = 79}));
}
BENCHMARK(drawLongText)->Arg(3)->Arg(30)->Arg(300)->Arg(1000)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace club::terminal
