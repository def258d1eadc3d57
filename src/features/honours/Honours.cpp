#include "features/honours/Honours.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "core/Format.h"
#include "core/Tables.h"
#include "game/AssetFinder.h"
#include "host/Session.h"
#include "libs/Order.h"
#include "tessel/ReplyListeners.h"
#include "tessel/StoreKeys.h"

namespace club::honours {
namespace {

// The server may leave out the unearned steps of these chains.
constexpr std::string_view guildWarChain = "12";
constexpr std::string_view storyStarsChain = "1";

struct OwnHonours {
  Value reply;
};

void saveDisplayedHonours(const Value& slots) {
  stored::DisplayedHonours.set(slots.isRecord() || slots.isList() ? slots : Value::record());
}

LISTEN_TO_REPLIES([](ReplyListeners& on) {
  on.reply[honorInfo.path].push_back([](const Reply& reply) {
    service<OwnHonours>().reply = reply.val;
    saveDisplayedHonours(reply.val["honor"]);
    sendSafely(HonoursChanged);
  });
  on.reply[useHonor.path].push_back([](const Reply& reply) {
    saveDisplayedHonours(reply.val);
    sendSafely(HonoursChanged);
  });
});

double sizeOrNumber(const Value& value) {
  return value.isList() || value.isRecord() ? static_cast<double>(value.size()) : value.num();
}

Honour unearnedStep(double id) {
  return {.record = {{"ID", id}, {"state", RewardStatus::NotEarned}, {"value", 0}}};
}
double stepId(const Value& chain, int step) { return chain.num() * 100 + step; }

std::vector<Honour> stepsOf(const Value& chain, const Value& records) {
  std::vector<Honour> steps;
  for (const Value& record : valuesInKeyOrder(records)) steps.push_back({record});
  const auto isSent = [&](double id) {
    return std::ranges::any_of(steps, [id](const Honour& step) { return step.id().num() == id; });
  };
  if (chain.text() == guildWarChain)
    for (double id = stepId(chain, 1); tables().row("Honor", id).isRecord(); ++id)
      if (!isSent(id)) steps.push_back(unearnedStep(id));
  std::ranges::sort(steps, {}, [](const Honour& step) { return step.id().num(); });
  return steps;
}

Honour currentStep(const Value& chain, const Value& records) {
  const std::vector<Honour> steps = stepsOf(chain, records);
  if (steps.empty()) return unearnedStep(stepId(chain, 1));
  for (const int state : {RewardStatus::Earned, RewardStatus::NotEarned})
    if (const auto found = std::ranges::find(steps, state, &Honour::state); found != steps.end())
      return *found;
  const Honour& last = steps.back();
  return chain.text() == storyStarsChain && !last.isLastInChain() ? unearnedStep(last.id().num() + 1) : last;
}

}  // namespace

// ---- A single honour ----

Value Honour::row() const { return tables().row("Honor", id()); }
double Honour::progress() const { return sizeOrNumber(record["value"]); }
double Honour::goal() const { return sizeOrNumber(row()["condition"]); }
std::string Honour::icon() const { return getHonorPalaceTrophyIcon(id()); }
std::string Honour::date() const { return formatTimestamp("calendar_time", record["r_t"]); }

// ---- All honours of a manager ----

Honours Honours::own() { return {service<OwnHonours>().reply}; }

std::vector<Honour> Honours::chains(const std::string& tag) const {
  std::vector<Honour> all;
  for (const auto& [chain, row] : tables()["HonorBase"].entries())
    if (tag.empty() || row["tag"] == tag) all.push_back(currentStep(chain, data["list"][row["tag"]][chain]));
  std::ranges::sort(all, {}, [](const Honour& honour) {
    const int state = honour.state();
    return std::tuple(state == RewardStatus::Received, state != RewardStatus::Earned, honour.id().num());
  });
  return all;
}

std::vector<Honour> Honours::steps() const {
  std::vector<Honour> all;
  for (const auto& [tag, chains] : data["list"].entries())
    for (const auto& [chain, records] : chains.entries())
      for (const Value& record : valuesInKeyOrder(records)) all.push_back({record});
  return all;
}

std::vector<Honour> Honours::trophies() const {
  std::vector<Honour> all = steps();
  std::erase_if(all, [](const Honour& honour) { return honour.state() != RewardStatus::Received; });
  std::ranges::stable_sort(all, std::greater(),
                           [](const Honour& honour) { return honour.record["r_t"].num(); });
  return all;
}

size_t Honours::totalCount() { return tables()["Honor"].size(); }

int Honours::percentage() const {
  const auto trophyCount = static_cast<double>(trophies().size());
  return static_cast<int>(std::lround(trophyCount * 100 / static_cast<double>(totalCount())));
}

std::vector<LevelReward> Honours::rewards() const {
  std::vector<LevelReward> all;
  for (const auto& [level, row] : tables()["HonorReward"].entries()) {
    const Value state = data["reward"][level.text()]["state"];
    all.push_back({.level = level.toint(),
                   .contents = row["contents"],
                   .state = state.isAbsent()   ? LevelReward::Locked
                            : state.num() == 1 ? LevelReward::Claimed
                                               : LevelReward::Claimable});
  }
  std::ranges::sort(all, {}, [](const LevelReward& reward) {
    return std::tuple(reward.state == LevelReward::Claimed, reward.level);
  });
  return all;
}

double Honours::pointsSinceLevelUp() const {
  return data["point"].num() - tables().row("HonorLevel", level())["cumHonorPoint"].num();
}
double Honours::pointsForNextLevel() const {
  return tables().row("HonorLevel", level() + 1)["honorPoint"].num();
}

Task<> ensureOwnHonoursLoaded() {
  if (!service<OwnHonours>().reply.isRecord()) co_await honorInfo();
}

bool isTrophyOnDisplay(const Value& id) {
  const std::vector<Value> displayedIds = valuesInKeyOrder(stored::DisplayedHonours.get());
  return std::ranges::count(displayedIds, id.num(), &Value::num) > 0;
}

}  // namespace club::honours
