// The story's stages: matches, stars, rewards, sweeps, and a limited number of attempts per day
#include <algorithm>

#include "core/Tables.h"
#include "rules/GameRules.h"
#include "rules/StageCondition.h"
#include "rules/TableConstants.h"
#include "trial/Chance.h"
#include "trial/Serve.h"
#include "trial/activities/Activities.h"
#include "trial/story/Story.h"

namespace club {
namespace {

Value recordOf(int stars, int read) {
  return {{"read", read}, {"reset", 0}, {"star", stars}, {"remainCnt", story::dailyAttemptsPerStage}};
}

Value stageRow(const Value& stage) { return tables()["QuestTeam"][stage]; }
Value stagesOf(const TrialClub& club) { return club.player["quest"]["list"]; }

Value requireStage(const TrialClub& club, const Value& qid) {
  const Value record = stagesOf(club)[qid];
  if (record.isAbsent()) throw Refused{"You haven't reached this stage yet."};
  return record;
}

// ---- Rewards ----

Value rewardOf(const TrialClub& club, const Value& stage) {
  const Value drops = stageRow(stage)["itemDrop"], reward = drops["fix"].clone();
  const auto addOneOf = [&](const char* group, const char* kind) {
    const Value drop = nextInCycle(club, stage.text() + kind, drops[group][kind]), count = drop[1];
    if (!drop.isAbsent()) reward.set(kind, makeItemList(drop[0], count.isList() ? count[0] : Value(1)));
  };
  addOneOf("Rand1", "eqs");
  addOneOf("Rand1", "equipPiece");
  addOneOf("Rand2", "item");
  return reward;
}

// ---- A match ----

int starsFor(const Value& stage, const PlayedMatch& played) {
  const double goals = played.goalsFor(), conceded = played.goalsAgainst();
  if (played.request["isGiveUp"].isTruthy()) return 0;
  const Value row = stageRow(stage);
  if (row["special"].num() != 1)
    return std::clamp(static_cast<int>(goals - conceded), 0, story::maxStarsPerStage);
  return story::isPassed(row["questCondition"], goals, conceded) ? story::maxStarsPerStage : 0;
}

Value applyResult(const TrialClub& club, const Value& qid, const PlayedMatch& played) {
  const int stars = starsFor(qid, played);
  const Value row = stageRow(qid), stages = stagesOf(club), record = stages[qid],
              changedStages = Value::record({{qid, record}});
  const double tries = record["remainCnt"].num();
  const bool isPaid = spendEnergy(club, row[stars > 0 ? "passEnergy" : "failEnergy"].num()) && tries > 0;
  record.set("remainCnt", std::max(0.0, tries - 1));
  record.set("star", std::max(stars, record["star"].toint()));
  if (const Value nextId = row["nextID"]; stars > 0 && nextId.isTruthy() && !stages.has(nextId)) {
    stages.set(nextId, recordOf(0, QuestPlotShowPos::MATCH_STAGE_NONE));
    changedStages.set(nextId, stages[nextId]);
  }
  const Value settlement = {{"star", stars}, {"isPass", stars > 0}, {"questInfo", changedStages}};
  if (stars > 0 && isPaid) {
    settlement.set("reward", club.give(rewardOf(club, qid)));
    settlement.set("exchangeReward", giveRandomEventItem(club));
  }
  settlement.set("info", {{"sp", club.info["sp"]}});
  return settlement;
}

// ---- Sweeps ----

Value sweep(const TrialClub& club, const Value& body) {
  const Value qid = body["qid"], record = requireStage(club, qid), list = Value::list(),
              total = Value::record();
  if (record["star"].num() < story::starsNeededForSweep)
    throw Refused{"Earn three stars to rush this stage."};
  const int count = body.has("cnt") ? requireCount(body["cnt"]) : 1;
  const double tries = record["remainCnt"].num() - count;
  if (tries < 0) throw Refused{"You don't have enough attempts left to rush this stage that often."};
  const Value tickets = club.take("item", CommonConstants::SweepItemId, count);
  club.pay("sp", count * stageRow(qid)["passEnergy"].num());
  for (int i = 0; i < count; ++i) {
    const Value reward = rewardOf(club, qid);
    list.push(reward);
    addReward(total, reward);
  }
  record.set("remainCnt", tries);
  return {{"reward", {{"list", list}, {"total", club.give(total)}}},
          {"cost", {{"item", Value::list({tickets})}}},
          {"info", {{"sp", club.info["sp"]}}},
          {"questInfo", Value::record({{qid, record}})}};
}

double resetsPerDay(const TrialClub& club) { return privilege(club, "stageResets"); }

Value reset(const TrialClub& club, const Value& qid) {
  const Value record = requireStage(club, qid);
  if (record["reset"].num() >= resetsPerDay(club)) throw Refused{"You can't reset this stage again today."};
  record.set("remainCnt", story::dailyAttemptsPerStage);
  record.add("reset", 1);
  return {{"questInfo", Value::record({{qid, record}})}};
}

Value dayOf(const TrialClub& club) { return club.modeState("storyDay"); }

void startNewDay(const TrialClub& club) {
  const Value dayRecord = today(club, "story"), day = dayOf(club);
  if (dayRecord["hasVisited"].isTruthy()) return;
  dayRecord.set("hasVisited", true);
  day.set("isNew", day.has("isNew"));  // false on the player's first day
  for (const auto& [qid, record] : stagesOf(club).entries()) {
    record.set("remainCnt", story::dailyAttemptsPerStage);
    record.set("reset", 0);
  }
}

SERVE(serveStory);

}  // namespace

bool hasCleared(const TrialClub& club, const Value& stage) { return stagesOf(club)[stage]["star"].num() > 0; }

void reach(const TrialClub& club, const std::string& stage) {
  const Value list = Value::record();
  Value qid = "Q101";
  for (; qid != stage && qid.isTruthy(); qid = stageRow(qid)["nextID"])
    list.set(qid, recordOf(story::maxStarsPerStage, QuestPlotShowPos::MATCH_STAGE_AFTER));
  if (qid.isTruthy()) list.set(qid, recordOf(0, QuestPlotShowPos::MATCH_STAGE_NONE));
  club.player.set("quest", {{"list", list}});
}

void serveStory(const TrialClub& club, GameServer& server) {
  server.beforeEachReply([=] { startNewDay(club); });
  server.counter("spanDay", [=]() -> Value { return dayOf(club)["isNew"].isTruthy() ? 1 : 0; });
  server.on("quest/info", [=](const Value&) {
    dayOf(club).set("isNew", false);
    return club.player["quest"];
  });
  server.on("quest/accept", [=, &server](const Value& body) {
    const Value qid = body["qid"];
    if (requireStage(club, qid)["remainCnt"].num() <= 0)
      throw Refused{"You have no attempts left at this stage today."};
    club.requireBalance("sp", stageRow(qid)["passEnergy"].num());
    return beginMatch(club, server, matchAgainst(club, stageRow(qid), match::MatchType::QUEST),
                      [=](const PlayedMatch& played) { return applyResult(club, qid, played); });
  });
  for (const char* path : {"quest/sweep", "quest/sweepTen"})
    server.on(path, [=](const Value& body) { return sweep(club, body); });
  server.on("quest/reset", [=](const Value& body) { return reset(club, body["qid"]); });
  server.on("quest/resetCost", [=](const Value& body) -> Value {
    return {{"reset", requireStage(club, body["qid"])["reset"]}, {"resetMaxTimes", resetsPerDay(club)}};
  });
  server.on("quest/readStory", [=](const Value& body) -> Value {
    const int step = requireInteger(body["step"], 0, QuestPlotShowPos::MATCH_STAGE_AFTER,
                                    "This part of the story doesn't exist.");
    requireStage(club, body["qid"]).set("read", step);
    return {{"read", step}};
  });
  server.on("activity/dropDoubleInfo", [](const Value&) { return Value::record(); });
}

}  // namespace club
