#include "features/specialEvents/SpecialEvents.h"

#include <algorithm>
#include <cmath>

#include "core/Lang.h"
#include "core/Tables.h"
#include "game/account/PlayerInfoModel.h"
#include "game/pay/Cost.h"
#include "host/Session.h"
#include "rules/MatchConstants.h"
#include "tessel/ReplyListeners.h"
#include "tessel/control/Timer.h"

namespace club::stored {
inline constexpr StoreKey SpecialEvents{"keySpecialEvents"};
}  // namespace club::stored

namespace club::specialEvents {
namespace {

constexpr int newTeamFormation = 11;

struct Selection {
  Challenge challenge;
};

// ---- The server's record: {openStatus, list, typeList, video}, by the ids of challenges and events ----

Value record() { return stored::SpecialEvents.get(); }

void replaceRecord(const Reply& events) {
  const Value all = events.val.clone();
  const Value next = all["nextBeginTime"], now = all["serverTime"];
  all.set("nextEventOpensAt",
          next.isAbsent() || now.isAbsent() ? Value() : endTimeAfter(next.num() - now.num()));
  stored::SpecialEvents.set(all);
  sendSafely(Changed);
}

void updateRecord(const Value& changes) {
  if (!record().isRecord()) return;
  for (const char* section : {"list", "typeList", "video"})
    for (const auto& [id, change] : changes[section].entries()) {
      const Value entry = record().ensureRecordAt(section).ensureRecordAt(id.text());
      for (const auto& [field, value] : change.entries()) entry.set(field, value);
    }
  sendSafely(Changed);
}

bool isSpecialMatch(const Reply& reply) { return reply.val["matchType"] == match::MatchType::SPECIFIC; }

COSTS({specificSweep.path, [](const Reply& reply) -> Value { return {{"sp", reply.val["sp"]}}; }},
      {"match/match", [](const Reply& reply) -> Value {
         return {{"sp", isSpecialMatch(reply) ? reply.val["settlement"]["sp"] : Value()}};
       }});

LISTEN_TO_REPLIES([](ReplyListeners& on) {
  on.reply[specificIndex.path].push_back(replaceRecord);
  on.reply[specificSweep.path].push_back([](const Reply& reply) { updateRecord(reply.val); });
  on.reply["match/match"].push_back([](const Reply& reply) {
    if (isSpecialMatch(reply)) updateRecord(reply.val["settlement"]);
  });
});

// Returns 3 for "203", and 3.5 for "203_5".
double orderOf(const std::string& id) {
  std::string number = id;
  std::ranges::replace(number, '_', '.');
  return std::fmod(Value(number).num(), 100);
}

constexpr std::pair<const char*, SpecialEvent::Status> statuses[] = {{"open", SpecialEvent::Status::Open},
                                                                     {"mask", SpecialEvent::Status::Waiting},
                                                                     {"grey", SpecialEvent::Status::Closed}};

}  // namespace

// ---- Challenges ----

Value Challenge::row() const { return tables()["SpecificMatchBase"][id]; }
SpecialEvent Challenge::event() const { return {row()["id"].toint()}; }
bool Challenge::isCleared() const { return record()["list"][id]["initial"].num() > 0; }
int Challenge::wins() const { return std::min(record()["list"][id]["winTimes"].toint(), minWinsForSweep()); }
Value Challenge::records() const { return record()["video"][id]; }

int Challenge::index() const {
  const std::vector<Challenge> all = event().challenges();
  return static_cast<int>(std::ranges::find(all, *this) - all.begin());
}

Challenge::SweepAccess Challenge::sweepAccess() const {
  if (!isCleared()) return SweepAccess::None;
  if (PlayerInfoModel().getVipLevel() >= minVipLevelForSweep()) return SweepAccess::Vip;
  return wins() >= minWinsForSweep() ? SweepAccess::AfterWins : SweepAccess::None;
}

std::string Challenge::cannotPlayReason(std::optional<double> teamPower) const {
  if (event().status() != SpecialEvent::Status::Open) return trans("special_events_not_open");
  const int previousIndex = index() - 1;
  if (!row()["preID"].text().empty() && previousIndex >= 0 && !isCleared() &&
      !event().challenges()[previousIndex].isCleared())
    return trans("special_events_closed_preMatch", trans("number_" + std::to_string(previousIndex + 1)));
  if (teamPower && *teamPower < row()["openAbility"].num()) return trans("special_events_closed_ability");
  if (event().attemptsLeft() <= 0) return trans("special_events_closed_times");
  if (PlayerInfoModel().getEnergy() < row()["energyCost"].num())
    return trans("special_events_closed_strength");
  return "";
}

// ---- Events ----

SpecialEvent::Status SpecialEvent::status() const {
  for (const auto& [name, status] : statuses)
    for (const Value& each : record()["openStatus"][name].items())
      if (each.num() == id) return status;
  return Status::Closed;
}

Value SpecialEvent::row() const {
  for (const auto& [key, row] : tables()["SpecificMatchBase"].entries())
    if (row["id"].num() == id) return row;
  return {};
}

bool SpecialEvent::favoursSkills() const { return row()["nation"].size() == 0; }
std::string SpecialEvent::picture() const { return favoursSkills() ? "Skill" : std::to_string(id); }
int SpecialEvent::attemptsLeft() const { return record()["typeList"][std::to_string(id)]["times"].toint(); }

std::vector<Challenge> SpecialEvent::challenges() const {
  std::vector<Challenge> all;
  for (const auto& [key, row] : tables()["SpecificMatchBase"].entries())
    if (row["id"].num() == id) all.push_back({key.text()});
  std::ranges::stable_sort(all, {}, [](const Challenge& challenge) { return orderOf(challenge.id); });
  return all;
}

Challenge SpecialEvent::next() const {
  const std::vector<Challenge> all = challenges();
  const auto next = std::ranges::find_if_not(all, &Challenge::isCleared);
  return next != all.end() ? *next : all.empty() ? Challenge() : all.back();
}

std::vector<SpecialEvent> allEvents() {
  std::vector<SpecialEvent> all;
  for (const auto& [name, status] : statuses)
    for (const Value& id : record()["openStatus"][name].items())
      if (const SpecialEvent event{id.toint()}; event.row().isRecord()) all.push_back(event);
  return all;
}

Value nextEventOpensAt() { return record()["nextEventOpensAt"]; }
int minWinsForSweep() { return record()["cumulativePass"].toint(); }
int minVipLevelForSweep() { return record()["vipQuickPass"].toint(); }

Challenge selected() { return service<Selection>().challenge; }
void select(const Challenge& challenge) { service<Selection>().challenge = challenge; }

PlayerTeamsModel lineUpOf(const SpecialEvent& event, const Value& savedTeams) {
  const PlayerTeamsModel all(normalizedTeams(savedTeams, newTeamFormation));
  all.getCurrentTeam().set("tid", event.id);  // requests identify the line-up by this id
  all.data.set("currTid", event.id);
  return all;
}

}  // namespace club::specialEvents
