#include "features/guildWar/GuildWar.h"

#include <utility>

#include "core/Lang.h"
#include "game/Screens.h"
#include "game/requests/GuildWar.h"
#include "host/Session.h"
#include "libs/Order.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Poll.h"
#include "tessel/control/Timer.h"

namespace club::guildWar {
namespace {

constexpr std::string_view ownScreens = "ui/controllers/guild/guildWar/";

struct ShownResult {
  std::string last;  // as "period/round"
};

void showStage(const Value& reply) {
  const SceneInfo* here = scenes().curSceneInfo();
  if (!here || !here->path.starts_with(ownScreens)) service<ShownResult>().last.clear();
  const WarStatus war{reply};
  const WarRecord last{reply["settlementInfo"]};
  const Target stage = war.state() != State::FIGHTING
                           ? Enrolment(war)
                           : AttackMap(last.rounds().size() == 1 ? last : WarRecord());
  if (here && here->path == stage.screen.path) {
    for (const DialogInfo& each : std::vector(here->dialogs))
      if (each.path.starts_with(ownScreens)) each.frame->closeDialog();
    return here->ctrl->open(LoadType::None, stage.args);
  }
  go(stage);
  removeWarScreensFromBackStack();
}

Task<> enter() {
  const Reply told = co_await req::getGuildWarInfo();
  if (told.success) showStage(told.val);
}
ROUTE(GuildWar, enter);

}  // namespace

// ---- Replies ----

Guard guardAt(const Value& guards, const Value& post) { return {guards[post.text()]}; }

double BattleMap::attacksLeft() const {
  return war().record["isSeized"].isTrue() ? 0 : attacks() - record["warCnt"].num();
}

bool isOwnGuild(const Value& gid) { return gid.text() == guild::own().id().text(); }

std::vector<Value> Round::battles() const { return sortedByKey(record["list"]); }

Battle Round::own(bool attacks) const {
  for (const Value& each : battles())
    if (const Battle battle{each, attacks}; isOwnGuild(attacks ? battle.attacker() : battle.defender()))
      return battle;
  return {{}, attacks};
}

std::vector<Round> WarRecord::rounds() const {
  std::vector<Round> all;
  for (const Value& round : sortedByKey(record["schedule"]))
    all.push_back({round, static_cast<int>(all.size()) + 1});
  return all;
}

bool WarRecord::markAsShown() const {
  const std::string what = period().text() + '/' + record["round"].text();
  return record.isRecord() && std::exchange(service<ShownResult>().last, what) != what;
}

// ---- Helpers for several screens ----

Task<> openWarSchedule(WarStatus war) {
  const Reply schedule = co_await req::scheduleInfo();
  if (schedule.success) go(Boards, WarRecord{schedule.val}, war);
}

void removeWarScreensFromBackStack() {
  runAtFrameEnd([] {
    for (const Screen& stage : {Screen(Enrolment), Screen(AttackMap), Screen(DefenceMap)})
      scenes().removeFromBackStack(stage.path);
  });
}

Task<> openNextStageAt(Value end, std::function<void(double left)> show) {
  if (end.isAbsent()) co_return;
  co_await countDown(end, std::move(show));
  co_await retryUntilSuccess(req::getGuildWarInfo, showStage);
}

std::string localizedNumber(const Value& number) { return trans("number_" + number.text()); }

}  // namespace club::guildWar
