#include "features/guildWar/GuildWar.h"

#include <utility>

#include "core/Lang.h"
#include "game/Screens.h"
#include "host/Session.h"
#include "libs/Order.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Poll.h"
#include "tessel/control/Timer.h"

namespace club::guildWar {
namespace {

constexpr std::string_view warScreenPrefix = "ui/controllers/guild/guildWar/";

struct ShownResult {
  std::string last;  // as "period/round"; cleared when the player comes from another screen
};

// Opens the screen of the war's current phase. If this screen is open already, it shows the new state.
void showPhase(const Value& reply) {
  const SceneInfo* scene = scenes().curSceneInfo();
  if (!scene || !scene->path.starts_with(warScreenPrefix)) service<ShownResult>().last.clear();
  const WarStatus war{reply};
  const WarRecord last{reply["settlementInfo"]};
  // A single round is the result of the round that has just ended.
  const ScreenCall target = war.state() != State::FIGHTING
                                ? Enrolment(war)
                                : AttackMap(last.rounds().size() == 1 ? last : WarRecord());
  if (scene && scene->path == target.screen.path) {
    for (const DialogInfo& each : std::vector(scene->dialogs))
      if (each.path.starts_with(warScreenPrefix)) each.frame->closeDialog();
    return scene->ctrl->open(LoadType::None, target.args, scene->ctrl->currentState());
  }
  go(target);
  removeWarScreensFromBackStack();
}

Task<> openWar() {
  const Reply reply = co_await getGuildWarInfo();
  if (reply.success) showPhase(reply.val);
}
ROUTE(GuildWar, openWar);

}  // namespace

// ---- Replies ----

Guard guardAt(const Value& guards, const Value& post) { return {guards[post.text()]}; }

double BattleMap::attacksLeft() const {
  return war().record["isSeized"].isTruthy() ? 0 : attackLimit() - record["warCnt"].num();
}

bool isOwnGuild(const Value& gid) { return gid.text() == guild::ownGuild().id().text(); }

std::vector<Value> Round::battles() const { return valuesInKeyOrder(record["list"]); }

Battle Round::ownBattle(bool isAttacking) const {
  for (const Value& each : battles())
    if (const Battle battle{each, isAttacking};
        isOwnGuild(isAttacking ? battle.attacker() : battle.defender()))
      return battle;
  return {{}, isAttacking};
}

std::vector<Round> WarRecord::rounds() const {
  std::vector<Round> all;
  for (const Value& round : valuesInKeyOrder(record["schedule"]))
    all.push_back({round, static_cast<int>(all.size()) + 1});
  return all;
}

bool WarRecord::markAsShown() const {
  const std::string result = period().text() + '/' + record["round"].text();
  return record.isRecord() && std::exchange(service<ShownResult>().last, result) != result;
}

// ---- Helpers for several screens ----

Task<> openRankingAndSchedule(WarStatus war) {
  const Reply schedule = co_await scheduleInfo();
  if (schedule.success) go(RankingAndSchedule, WarRecord{schedule.val}, war);
}

// Waits for the end of the frame, because `go` adds the current screen to the back stack then.
void removeWarScreensFromBackStack() {
  runAtFrameEnd([] {
    for (const Screen& screen : {Screen(Enrolment), Screen(AttackMap), Screen(DefenceMap)})
      scenes().removeFromBackStack(screen.path);
  });
}

Task<> openNextPhaseAt(Value end, std::function<void(double secondsLeft)> showTime) {
  if (end.isAbsent()) co_return;
  co_await countDown(end, std::move(showTime));
  co_await retryUntilSuccess(getGuildWarInfo, showPhase);
}

std::string numeralText(const Value& number) { return trans("number_" + number.text()); }

}  // namespace club::guildWar
