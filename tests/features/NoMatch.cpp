// Replaces matches in tests of features. Each match ends at once, with the result from `planResult`.
#include "game/match/PlayMatch.h"
#include "game/requests/Shared.h"

namespace club {
namespace {

struct NoMatch : match::MatchLauncher {
  Task<Value> play(Value record, match::MatchContext) override {
    match::MatchInfoModel info;
    info.initFrom(record);
    const Reply over = co_await req::matchOver(Value::record());
    const Value statistics = over.val["statistics"];
    info.setStatistics(statistics["player"], statistics["opponent"]);
    over.val.set("outcome", info.getMatchResult(over.val));
    co_return over.val;
  }
  Task<> replay(Value, Value) override { co_return; }
};
REGISTER_MODULE(NoMatch, match::MatchLauncher::path);

}  // namespace
}  // namespace club
