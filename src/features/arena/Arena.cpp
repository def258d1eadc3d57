#include "features/arena/Arena.h"

#include <algorithm>

#include "core/Lang.h"
#include "core/Tables.h"
#include "game/Screens.h"
#include "game/account/Records.h"
#include "game/requests/Arena.h"
#include "tessel/RequestListeners.h"
#include "tessel/control/Timer.h"

namespace club::arena {
namespace {

const std::string images = "Assets/MorvaneRes/Game/UI/Scene/Arena/Images/";

// ---- Replies ----

void takeTime(const Value& record, const char* field) {
  if (record.isRecord() && record.has(field)) record.set("ends", retryTimeAfter(record[field]));
}

void takeInfo(const Reply& reply) {
  if (!reply.val.isRecord()) return;
  const Value info = reply.val.clone();
  takeTime(info.ensureRecordAt("arena"), "lastTime");
  takeTime(info.ensureRecordAt("sign"), "cd");
  refill(stored::ArenaInfo, info);
  announce(ArenaChanged);
}

void takeSign(const Reply& reply) {
  const Value sign = Season().sign, changes = reply.val.clone();
  takeTime(changes, "cd");
  for (const auto& [field, value] : changes.entries()) sign.set(field, value);
  announce(ArenaChanged);
}

void takeGrades(const Reply& reply) {
  if (const Season own; own.data.isRecord()) own.data.set("grades", reply.val["stage"]);
}

// Adds the medals to the account. The server adds the season's grade points when the club leaves the season.
void takeReward(const Reply& reply) {
  const Season season;
  if (!season.own.isRecord()) return;
  season.own.set("state", 4);
  const auto* won = std::ranges::find_if(zones, [&](const Zone& zone) { return reply.val.has(zone.medals); });
  if (won != std::end(zones)) setBalance(won->medals, balanceOf(won->medals) + reply.val[won->medals].num());
  announce(ArenaChanged);
}

LISTEN_TO_REQUESTS([](RequestListeners& on) {
  on.reply[req::arenaInfo.path].push_back(takeInfo);
  on.reply[req::arenaSign.path].push_back(takeSign);
  on.reply[req::arenaUnsign.path].push_back(takeSign);
  on.reply[req::arenaGroupInfo.path].push_back(takeGrades);
  on.reply[req::arenaReceiveReward.path].push_back(takeReward);
});

// ---- Another club ----

Task<> showRival(Value pid, Value sid, std::string zone, bool hidesActions) {
  const Reply profile = co_await req::arenaOtherTeam(pid, sid, zone);
  if (profile.success) go(Profile, profile.val, pid, sid, hidesActions, Value(), zone);
}
ROUTE(ShowRival, showRival);

}  // namespace

bool isOtherServer(const Value& sid) { return sid.text() != Season().own["sid"].text(); }

const Zone& findZone(std::string_view key) {
  const auto* found = std::ranges::find(zones, key, &Zone::key);
  return found == std::end(zones) ? zones[0] : *found;
}

std::string Zone::name() const { return trans(std::string(key) + "_arena"); }
std::string Zone::icon() const { return images + "Arena/Arena" + std::to_string(number) + ".png"; }
std::string Zone::cup() const { return images + "Details/Bytes/Cup" + std::to_string(number) + ".png"; }

Value Finish::medals(int stage) const { return tables().row("ArenaReward", stage)[id]; }

Value Season::nextMatch() const {
  return own.has("gameOrder") ? tables()["ArenaScheduleIndex"][own["gameOrder"].toint()] : Value();
}

Finish Season::finish() const {
  for (const auto& [id, row] : tables()["ArenaScore"].entries())
    if (row["ranking"] == own["rank"] && row["gameOrder"] == own["order"]) return {id, row};
  return {};
}

int Season::stage() const { return std::max(1, own["stage"].toint()); }

std::string matchName(const Value& stage, int number) {
  return stage == "final" ? trans("final") : trans("next_match_title2", trans(stage.text()), number);
}

}  // namespace club::arena
