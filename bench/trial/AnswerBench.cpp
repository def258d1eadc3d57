// Measures replies of the trial server after a week and after two months. One request changes nothing. The
// other changes the club, which the server then saves.
#include <benchmark/benchmark.h>

#include <cstdio>

#include "core/Tables.h"
#include "host/Host.h"
#include "libs/Durations.h"
#include "libs/Json.h"
#include "trial/FixedStartDate.h"
#include "trial/SavedClub.h"
#include "trial/Serve.h"
#include "trial/TemporaryFolder.h"
#include "trial/mail/Mail.h"

namespace club {
namespace {

constexpr int level = 40, cardsADay = 3;

// A club after daily visits. Other managers have sent messages, and all modes have moved on.
struct PlayedClub {
  const TemporaryFolder folder;
  Host host{{.folder = folder.path, .contentFolder = PROJECT_DIR}};
  GameServer server;
  const TrialClub club = startClub();

  explicit PlayedClub(int days) {
    server.recordsRequests = false;
    club.serve(server);
    const auto cards = tables()["Card"].entries();
    auto newcomer = cards.begin();
    for (int day = 0; day < days; ++day) {
      host.time.unixTime += secondsPerDay;
      for (int i = 0; i < cardsADay; ++i, ++newcomer) club.card((*newcomer).key.text());
      sendMail(club, "Every day", "It is good to have you here.", {{"m", 100}});
      request("msg/receive");
    }
  }

  TrialClub startClub() {
    stdout = std::fopen("/dev/null", "w");  // hides the log; results don't use stdout
    host.time.unixTime = fixedStartDate;
    host.start();
    return TrialClub(level);
  }

  void request(const char* path, const Value& body = Value::record()) {
    const HttpPost post{.url = std::string(GameServer::address) + path, .form = {{"d", toJson(body)}}};
    benchmark::DoNotOptimize(server.handle(post));
  }
};

void unchanged(benchmark::State& state) {
  PlayedClub played(static_cast<int>(state.range(0)));
  for (auto _ : state) played.request("mail/");
}
BENCHMARK(unchanged)->Arg(7)->Arg(60)->Unit(benchmark::kMicrosecond);

void saved(benchmark::State& state) {
  PlayedClub played(static_cast<int>(state.range(0)));
  played.club.serve(played.server, [&] { save(played.club, played.host.files); });
  const Value pcid = played.club.player["cards"][0]["pcid"];
  bool locks = false;
  for (auto _ : state) played.request("card/lock", {{"tpcid", pcid}, {"lock", locks = !locks}});
  state.counters["kB"] = static_cast<double>(toJson(played.club.state).size()) / 1e3;
}
BENCHMARK(saved)->Arg(7)->Arg(60)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace club
