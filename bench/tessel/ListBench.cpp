// Measures a long list, which creates only the visible rows.
#include <benchmark/benchmark.h>

#include "host/Host.h"
#include "host/Stage.h"
#include "tessel/View.h"
#include "tessel/control/ListView.h"
#include "trial/TemporaryFolder.h"

namespace club {
namespace {

struct Row : View {
  Ui<Text> name{this, "name"}, value{this, "value"};
};

struct Shown {
  const TemporaryFolder folder;
  Host host{HostOptions{.folder = folder.path}};
  std::shared_ptr<ListView<Row>> list;
  Value items = Value::list();

  explicit Shown(int64_t count) {
    host.start();
    list = make<ListView<Row>>();
    list->fill = [](Row& row, const Value& item) { row.name->set(item); };
    stage().root().add(list);
    for (int64_t i = 0; i < count; ++i) items.push(i);
  }
};

void openList(benchmark::State& state) {
  const Shown shown(state.range(0));
  for (auto _ : state) shown.list->refresh(shown.items);
}
BENCHMARK(openList)->Arg(100)->Arg(10000)->Unit(benchmark::kMicrosecond);

void scrollByARow(benchmark::State& state) {
  const Shown shown(state.range(0));
  shown.list->refresh(shown.items);
  size_t item = 0;
  for (auto _ : state) shown.list->scrollToCellImmediate(++item % shown.list->count());
}
BENCHMARK(scrollByARow)->Arg(100)->Arg(10000)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace club
