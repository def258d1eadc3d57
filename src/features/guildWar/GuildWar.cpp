#include "features/guildWar/GuildWar.h"

#include "core/Lang.h"
#include "game/Screens.h"
#include "game/requests/GuildWar.h"
#include "libs/Order.h"

namespace club::guildWar {
namespace {

Task<> enter() {
  const Reply told = co_await req::getGuildWarInfo();
  if (!told.success) co_return;
  const WarStage war{told.val};
  const WarRecord last{told.val["settlementInfo"]};
  if (war.state() != State::FIGHTING)
    go(Enrolment, war);
  else
    go(AttackMap, last.rounds().size() == 1 ? last : WarRecord());
}
WAY(GuildWar, enter);

}  // namespace

// ---- What the server tells ----

Guard guardOf(const Value& guards, const Value& post) { return {guards[post.text()]}; }

double BattleMap::attacksLeft() const {
  return war().record["isSeized"].truth() ? 0 : attacks() - record["warCnt"].num();
}

bool isOwn(const Value& gid) { return gid.text() == guild::own().id().text(); }

std::vector<Value> Round::battles() const { return inOrder(record["list"]); }

Battle Round::own(bool attacks) const {
  for (const Value& each : battles())
    if (const Battle battle{each, attacks}; isOwn(attacks ? battle.attacker() : battle.defender()))
      return battle;
  return {{}, attacks};
}

std::vector<Round> WarRecord::rounds() const {
  std::vector<Round> all;
  for (const Value& round : inOrder(record["schedule"]))
    all.push_back({round, static_cast<int>(all.size()) + 1});
  return all;
}

bool WarRecord::tellOnce() const {
  if (!record.isRecord() || record["hasShow"].truth()) return false;
  record.set("hasShow", true);
  return true;
}

// ---- What several screens need ----

Task<> showBoards(WarStage war) {
  const Reply schedule = co_await req::scheduleInfo();
  if (schedule.success) go(Boards, WarRecord{schedule.val}, war);
}

std::string numberWord(const Value& number) { return trans("number_" + number.text()); }

}  // namespace club::guildWar
