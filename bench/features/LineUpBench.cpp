// Measures opening and changing a line-up with a full bag of cards.
#include <benchmark/benchmark.h>

#include "core/Tables.h"
#include "game/team/LineUpEditor.h"
#include "host/Host.h"
#include "tessel/ReplyListeners.h"
#include "trial/TemporaryFolder.h"
#include "trial/TrialClub.h"

namespace club::team {
namespace {

struct FullBag {
  const TemporaryFolder folder;
  Host host{HostOptions{.folder = folder.path, .contentFolder = PROJECT_DIR}};

  explicit FullBag(int64_t cards) {
    host.start();
    TrialClub account(40);
    for (const auto& [cid, row] : tables()["Card"].entries())
      if (row["quality"].num() >= 4 && static_cast<int64_t>(account.player["cards"].size()) < cards)
        account.card(cid.text(), {.lvl = 20, .upgrade = 2, .skillLv = 5});
    replyListeners().callSuccessListeners({.success = true, .val = account.reply(), .path = "player"});
  }
};

void openLineUp(benchmark::State& state) {
  const FullBag bag(state.range(0));
  for (auto _ : state) {
    LineUpEditor edit;
    benchmark::DoNotOptimize(&edit);
  }
}
BENCHMARK(openLineUp)->Arg(100)->Arg(400)->Unit(benchmark::kMillisecond);

void exchangeTwoCards(benchmark::State& state) {
  const FullBag bag(state.range(0));
  LineUpEditor edit;
  for (auto _ : state) edit.move({Group::Candidate, 0}, {Group::Starter, 26});
}
BENCHMARK(exchangeTwoCards)->Arg(400)->Unit(benchmark::kMillisecond);

void recommendLineUp(benchmark::State& state) {
  const FullBag bag(state.range(0));
  LineUpEditor edit;
  for (auto _ : state) edit.recommend();
}
BENCHMARK(recommendLineUp)->Arg(400)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace club::team
