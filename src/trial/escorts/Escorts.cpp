#include "trial/escorts/Escorts.h"

#include <algorithm>

#include "core/Tables.h"
#include "trial/Timers.h"
#include "trial/Today.h"

namespace club {

Value EscortState::loadState(const TrialClub& club) {
  return club.modeState("escorts", {{"level", 1},
                                    {"draws", 0},
                                    {"tours", Value::list()},
                                    {"map", Value::list()},
                                    {"raids", Value::record()},
                                    {"battles", Value::list()},
                                    {"guarded", Value::list()},
                                    {"marks", Value::record()},
                                    {"asked", Value::record()},
                                    {"requests", Value::record()},
                                    {"news", 0}});
}

int EscortState::nextNumberBelow(int limit) const { return state.add("draws", 1).toint() * 7 % limit; }

Value EscortState::today() const { return club::today(club, "escorts"); }

double EscortState::remainingToday(const char* counterName, const Value& limit) const {
  return std::max(0.0, limit.num() - today()[counterName].num());
}

void EscortState::count(const char* counterName) const { today().add(counterName, 1); }

double EscortState::secondsUntilArrival(const Value& tour) const { return secondsLeft(club, tour, "ends"); }

void EscortState::addToJournal(const Value& battle) const {
  const Value battles = state["battles"];
  battles.insert(0, battle);
  if (battles.size() > maxJournalEntries) battles.take(maxJournalEntries);
  state.add("news", 1);
}

Value escortLimitsAndPrices() { return tables()["TeamSponsor"]["1"]; }

Value sponsorRewardOfKind(const Value& sponsor, const char* kind) {
  const Value total = Value::record();
  // Each reward has the count 1.
  for (const auto& [id, count] : tables()["SponsorUpgrade"][sponsor.text()][kind].entries())
    addReward(total, tables()["SponsorBaseReward"][id]["contents"]);
  return total;
}

double raidedMoney(const Value& sponsor) {
  return sponsorRewardOfKind(sponsor, "baseReward")["m"].num() * raidSharePercent / 100;
}

Value sponsorRewards(const Value& sponsor) {
  const Value rewards = {{"baseReward", {{"contents", sponsorRewardOfKind(sponsor, "baseReward")}}}};
  if (const Value extra = sponsorRewardOfKind(sponsor, "specialReward"); extra.size() > 0)
    rewards.set("specialReward", {{"contents", extra}});
  return rewards;
}

}  // namespace club
