// Honours, trophies, and rewards for achievement levels
#include <algorithm>
#include <string>
#include <vector>

#include "core/Tables.h"
#include "libs/Order.h"
#include "rules/AccountConstants.h"
#include "trial/Serve.h"
#include "trial/activities/Activities.h"
#include "trial/guildWar/GuildWars.h"
#include "trial/honours/Honours.h"

namespace club {
namespace {

constexpr int slotCount = 3;

// ---- The club's progress ----

Value perfectChapters(const TrialClub& club) {
  const Value stages = club.player["quest"]["list"], perfect = Value::list();
  for (const auto& [chapter, row] : tables()["QuestBase"].entries()) {
    const Value stageIds = row["questList"];
    if (stageIds.size() > 0 && std::ranges::all_of(stageIds.elements(), [&](const Value& stage) {
          return stages[stage]["star"].num() == 3;
        }))
      perfect.push(chapter);
  }
  return perfect;
}

double answeredLetters(const TrialClub& club) {
  return static_cast<double>(
      std::ranges::count_if(club.player["letter"]["list"].elements(),
                            [](const Value& letter) { return letter["state"] == LetterState::Answered; }));
}

const struct {
  int chain;
  const char* column;  // column of the table `Card`
  Value value;
} collections[] = {{14, "quality", 4},        {15, "quality", 5},      {16, "quality", 6},
                   {17, "nation", "England"}, {18, "nation", "Spain"}, {19, "nation", "France"},
                   {20, "nation", "Italy"}};

Value collectedCards(const TrialClub& club) {
  const Value cards = Value::list(), rows = tables()["Card"];
  for (const auto& [cid, isOwned] : club.cidsEverOwned().entries()) cards.push(rows[cid]);
  return cards;
}

double countWith(const Value& cards, const char* column, const Value& value) {
  double count = 0;
  for (const Value& row : cards.items()) count += row[column] == value;
  return count;
}

constexpr struct {
  int chain;
  const char* achievement;
} achievements[] = {
    {3, "leagueTitle"}, {4, "topScorer"}, {5, "topAssister"}, {6, "perfectSeason"}, {23, "friendly"}};

Value wonChallenges(const TrialClub& club) {
  const Value winsByDifficulty = Value::record();
  for (const auto& [stage, stars] : club.modeState("guildChallenge").entries())
    for (const auto& [difficulty, count] : stars.entries())
      if (count.num() > 0) winsByDifficulty.add(difficulty, 1);
  return winsByDifficulty;
}

// `chain` is a key of the table `HonorBase`. All chains without a case count drills.
Value progressIn(const TrialClub& club, const Value& cards, const Value& chain) {
  const Value achieved = club.modeState("achieved");
  for (const auto& [number, column, value] : collections)
    if (chain.toint() == number) return countWith(cards, column, value);
  for (const auto& [number, achievement] : achievements)
    if (chain.toint() == number) return achieved[achievement].num();
  switch (chain.toint()) {
    case 1: return perfectChapters(club);
    case 2: return answeredLetters(club) + achieved["eventLetter"].num();
    case 11: return wonChallenges(club);
    case 12: return guildWarWinCountsByLevel(club);
    case 13: return cards.size();
    case 22: return club.modeState("earned")["fp"].num();
    case 24: return loginDayCount(club);
    default: return achieved["drill" + tables()["HonorBase"][chain]["condition"].text()].num();
  }
}

double amount(const Value& value) { return value.isList() ? static_cast<double>(value.size()) : value.num(); }

// ---- Honours ----

struct HonourState {
  Value trophies, claimed, displayed;
};
HonourState stateOf(const TrialClub& club) {
  const Value state = club.modeState(
      "honours",
      {{"trophies", Value::record()}, {"claimed", Value::record()}, {"displayed", Value::record()}});
  return {state["trophies"], state["claimed"], state["displayed"]};
}

struct Honour {
  std::string id;
  Value value;
  bool isReached;
};

Value countingFor(const Value& condition, const Value& progress) {
  if (!progress.isList()) return progress;
  const Value counted = progress.clone();
  std::erase_if(counted.mutableElements(),
                [&](const Value& chapter) { return std::ranges::count(condition.elements(), chapter) == 0; });
  return counted;
}

std::vector<Honour> honoursIn(const TrialClub& club, const Value& cards, const Value& chain) {
  std::vector<Honour> honours;
  const Value progress = progressIn(club, cards, chain), rows = tables()["Honor"];
  for (int step = 1;; ++step) {
    const std::string id = std::to_string(chain.toint() * 100 + step);
    const Value condition = rows[id]["condition"];
    if (condition.isAbsent()) return honours;
    const Value stepProgress = progress.isRecord() ? Value(progress[std::to_string(step)].num()) : progress,
                value = countingFor(condition, stepProgress);
    honours.push_back({id, value, amount(value) >= amount(condition)});
  }
}

Value listOf(const TrialClub& club) {
  const Value list = Value::record(), cards = collectedCards(club), trophies = stateOf(club).trophies;
  for (const auto& [chain, row] : tables()["HonorBase"].entries()) {
    const Value steps = Value::record();
    for (const auto& [id, value, isReached] : honoursIn(club, cards, chain)) {
      const int state = trophies.has(id) ? RewardStatus::Received : RewardStatus::statusFor(isReached);
      steps.set(id, {{"ID", id}, {"state", state}, {"value", value}, {"r_t", trophies[id]}});
    }
    list.ensureRecordAt(row["tag"]).set(chain, steps);
  }
  return list;
}

bool canCollect(const Value& trophies, const Honour& honour) {
  return honour.isReached && !trophies.has(honour.id);
}

double collectableCount(const TrialClub& club) {
  const Value cards = collectedCards(club), trophies = stateOf(club).trophies;
  double count = 0;
  for (const auto& [chain, row] : tables()["HonorBase"].entries())
    for (const Honour& honour : honoursIn(club, cards, chain)) count += canCollect(trophies, honour);
  return count;
}

// ---- Levels and rewards ----

double pointsOf(const TrialClub& club) {
  double points = 0;
  for (const auto& [id, time] : stateOf(club).trophies.entries())
    points += tables()["Honor"][id]["honorPoint"].num();
  return points;
}

int levelOf(const TrialClub& club) {
  const double points = pointsOf(club);
  int level = 1;
  while (tables()["HonorLevel"].has(std::to_string(level + 1)) &&
         tables()["HonorLevel"][std::to_string(level + 1)]["cumHonorPoint"].num() <= points)
    ++level;
  return level;
}

Value rewardsOf(const TrialClub& club) {
  const Value rewards = Value::record(), claimed = stateOf(club).claimed;
  const int ownLevel = levelOf(club);
  for (const auto& [level, row] : tables()["HonorReward"].entries())
    if (level.num() <= ownLevel) {
      const int state = claimed.has(level) ? RewardStatus::Received : RewardStatus::Earned;
      rewards.set(level, {{"state", state}});
    }
  return rewards;
}

Value boardFor(const TrialClub& club) {
  std::vector<Value> top;
  const auto add = [&](const Value& manager, const Value& level) {
    top.push_back({{"_id", manager["pid"]},
                   {"sid", manager["sid"]},
                   {"name", manager["name"]},
                   {"logo", manager["logo"]},
                   {"lvl", manager["lvl"]},
                   {"level", level}});
  };
  for (const Value& manager : managers().items()) add(manager, 1 + manager["lvl"].toint() / 5);
  const Value ownRow = managerRow(club);
  add(ownRow, levelOf(club));
  std::ranges::stable_sort(top, std::greater(), numericField("level"));
  const auto own = std::ranges::find(top, ownRow["pid"], [](const Value& row) { return row["_id"]; });
  return {{"selfRank", own - top.begin() + 1}, {"level", levelOf(club)}, {"top", Value::list(top)}};
}

// ---- The player's actions ----

Value collect(const TrialClub& club, const Value& id) {
  const Value trophies = stateOf(club).trophies;
  const std::vector<Honour> honours = honoursIn(club, collectedCards(club), id.toint() / 100);
  const auto honour = std::ranges::find(honours, id.text(), &Honour::id);
  if (honour == honours.end() || !canCollect(trophies, *honour))
    throw Refused{"You can't collect this honour now."};
  trophies.set(id.text(), club.now());
  return Value::record();
}

Value claim(const TrialClub& club, const Value& level) {
  const Value reward = rewardsOf(club)[level.text()], claimed = stateOf(club).claimed;
  if (reward["state"] != RewardStatus::Earned) throw Refused{"There is no reward to collect."};
  claimed.set(level.text(), 1);
  return {{"gift", club.give(tables()["HonorReward"][level.text()]["contents"])}};
}

Value display(const TrialClub& club, const Value& id, const Value& slot) {
  const auto [trophies, claimed, displayed] = stateOf(club);
  constexpr const char* refusal = "You can't display this trophy here.";
  const std::string slotKey = std::to_string(requireInteger(slot, 1, slotCount, refusal));
  if (!trophies.has(id.text())) throw Refused{refusal};
  for (const auto& [position, trophy] : displayed.entries())
    if (trophy.text() == id.text()) displayed.take(position);
  displayed.set(slotKey, id.text());
  return displayed;
}

SERVE([](const TrialClub& club, GameServer& server) {
  server.counter("honor", [=]() -> Value { return collectableCount(club); });
  server.counter("honorReward", [=]() -> Value {
    double waitingCount = 0;
    for (const auto& [level, reward] : rewardsOf(club).entries())
      waitingCount += reward["state"] == RewardStatus::Earned;
    return waitingCount;
  });
  server.on("honor/info", [=](const Value&) -> Value {
    return {{"list", listOf(club)},
            {"level", levelOf(club)},
            {"selfRank", boardFor(club)["selfRank"]},
            {"honor", stateOf(club).displayed},
            {"reward", rewardsOf(club)},
            {"point", pointsOf(club)}};
  });
  server.on("honor/receive", [=](const Value& body) { return collect(club, body["id"]); });
  server.on("honor/receiveReward", [=](const Value& body) { return claim(club, body["level"]); });
  server.on("honor/useHonor", [=](const Value& body) { return display(club, body["id"], body["pos"]); });
  server.on("honor/rankTop", [=](const Value&) { return boardFor(club); });
});

}  // namespace

void recordAchievement(const TrialClub& club, const std::string& achievement) {
  club.modeState("achieved").add(achievement, 1);
}

Value honoursOf(const TrialClub& club) {
  return {{"list", listOf(club)}, {"honor", stateOf(club).displayed}};
}

}  // namespace club
