#include "features/arena/Arena.h"

#include <algorithm>

#include "core/Lang.h"
#include "core/Tables.h"
#include "game/Screens.h"
#include "game/account/Records.h"
#include "tessel/ReplyListeners.h"
#include "tessel/control/Timer.h"

namespace club::arena {
namespace {

const std::string images = "Assets/MorvaneRes/Game/UI/Scene/Arena/Images/";

// ---- Replies ----

void setEndTime(const Value& record, const char* field) {
  if (record.isRecord() && record.has(field)) record.set("ends", refreshTimeAfter(record[field]));
}

void storeInfo(const Reply& reply) {
  if (!reply.val.isRecord()) return;
  const Value info = reply.val.clone();
  setEndTime(info.ensureRecordAt("arena"), "lastTime");
  setEndTime(info.ensureRecordAt("sign"), "cd");
  replaceContent(stored::ArenaInfo, info);
  sendSafely(ArenaChanged);
}

void storeSignUp(const Reply& reply) {
  const Value sign = Season().sign;
  for (const char* field : {"isSign", "zone", "cd"}) sign.set(field, reply.val[field]);
  setEndTime(sign, "cd");
  sendSafely(ArenaChanged);
}

void storeGrades(const Reply& reply) {
  if (const Season season; season.data.isRecord()) season.data.set("grades", reply.val["stage"]);
}

void storeReward(const Reply& reply) {
  const Season season;
  if (!season.record.isRecord()) return;
  season.markRewardAsCollected();
  const auto* wonZone =
      std::ranges::find_if(zones, [&](const Zone& zone) { return reply.val.has(zone.medalCurrency); });
  if (wonZone != std::end(zones))
    setBalance(wonZone->medalCurrency,
               balanceOf(wonZone->medalCurrency) + reply.val[wonZone->medalCurrency].num());
  sendSafely(ArenaChanged);
}

LISTEN_TO_REPLIES([](ReplyListeners& on) {
  on.reply[arenaInfo.path].push_back(storeInfo);
  on.reply[arenaSign.path].push_back(storeSignUp);
  on.reply[arenaUnsign.path].push_back(storeSignUp);
  on.reply[arenaGroupInfo.path].push_back(storeGrades);
  on.reply[arenaReceiveReward.path].push_back(storeReward);
});

// ---- Another club ----

Task<> showRival(Value pid, Value sid, std::string zone, bool hidesActions) {
  const Reply profile = co_await arenaOtherTeam(pid, sid, zone);
  if (profile.success) go(Profile, profile.val, pid, sid, hidesActions, Value(), zone);
}
ROUTE(ShowRival, showRival);

}  // namespace

bool isOtherServer(const Value& sid) { return sid.text() != Season().record["sid"].text(); }

const Zone& findZone(std::string_view key) {
  const auto* found = std::ranges::find(zones, key, &Zone::key);
  return found == std::end(zones) ? zones[0] : *found;
}

std::string Zone::name() const { return trans(std::string(key) + "_arena"); }
std::string Zone::icon() const { return images + "Arena/Arena" + std::to_string(number) + ".png"; }
std::string Zone::cup() const { return images + "Details/Bytes/Cup" + std::to_string(number) + ".png"; }

Value Finish::medals(int groupGrade) const { return tables().row("ArenaReward", groupGrade)[id]; }

Value Season::nextMatch() const {
  return record.has("gameOrder") ? tables()["ArenaScheduleIndex"][record["gameOrder"].toint()] : Value();
}

Finish Season::finish() const {
  for (const auto& [id, row] : tables()["ArenaScore"].entries())
    if (row["ranking"] == record["rank"] && row["gameOrder"] == record["order"]) return {id, row};
  return {};
}

int Season::groupGrade() const { return std::max(1, record["stage"].toint()); }

std::string matchName(const Value& stage, int number) {
  return stage == "final" ? trans("final") : trans("next_match_title2", trans(stage.text()), number);
}

}  // namespace club::arena
