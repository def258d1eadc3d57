#include "features/guildWar/GuildWar.h"

#include "core/Lang.h"
#include "game/Screens.h"
#include "game/requests/GuildWar.h"

namespace club::guildWar {
namespace {

Task<> enter() {
  const Reply told = co_await req::getGuildWarInfo();
  if (!told.success) co_return;
  const Value settlement = told.val["settlementInfo"];
  if (told.val["state"] != State::FIGHTING)
    go(Enrolment, told.val);
  else
    go(AttackMap, settlement["schedule"].size() == 1 ? settlement : Value());
}
WAY(GuildWar, enter);

}  // namespace

Task<> showBoards(Value war) {
  const Reply schedule = co_await req::scheduleInfo();
  if (schedule.success) go(Boards, schedule.val, war);
}

std::string numberWord(const Value& number) { return trans("number_" + number.text()); }

}  // namespace club::guildWar
