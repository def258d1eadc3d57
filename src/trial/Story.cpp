#include "trial/Story.h"

#include <algorithm>

#include "core/AccountConstants.h"
#include "core/TableConstants.h"
#include "core/Tables.h"
#include "datagen/opponents/Lineups.h"
#include "datagen/opponents/StoryMatch.h"
#include "trial/GameServer.h"
#include "trial/ServeLineUps.h"

namespace club {
namespace {

constexpr int triesADay = 20, resetsADay = 3;

Value recordOf(int stars, int read) {
  return {{"read", read}, {"reset", 0}, {"star", stars}, {"remainCnt", triesADay}};
}

Value stageRow(const Value& stage) { return tables()["QuestTeam"][stage]; }

// ---- Matches ----

Value matchOf(const SampleAccount& club, const Value& stage, int seed) {
  const Value row = stageRow(stage), opponent = tables()["TeamTotal"][row["teamID"]];
  const Value match = datagen::storyMatch(
      tables(), stage.text(), datagen::accountSide(tables(), lineUpInUse(club), club.player["cards"]), seed);
  for (const auto& [field, value] : Value({{"matchType", "quest"},
                                           {"weather", row["weather"]},
                                           {"kickoffTime", row["kickoffTime"]},
                                           {"stadiumName", row["stadiumName"]}})
                                        .entries())
    match["baseInfo"].set(field, value);
  const Value own = match["player"], other = match["opponent"];
  own.set("teamName", club.info["name"]);
  own.set("logo", club.info["logo"]);
  for (const char* kit : {"homeShirt", "awayShirt", "homeGkShirt", "awayGkShirt"})
    own.set(kit, club.info["shirt"][kit]);
  for (const char* field : {"spectators", "specificTeam"}) own.set(field, club.info[field]);
  other.set("teamName", opponent["teamName"]);
  other.set("logo", opponent["teamLogo"]);
  other.set("homeShirt", opponent["teamLogo"]);  // kits go by the same names
  return match;
}

double strengthOf(const Value& side) {
  double sum = 0;
  for (const Value& athlete : side["athletes"].items())
    if (athlete["role"].num() < benchSlots.front())
      for (const auto& [name, ability] : athlete["abilities"].entries()) sum += ability.num();
  return sum;
}

// The rest of a match that the player skips: the stronger side adds some goals.
void playOut(const Value& match, const Value& statistics, int played) {
  const bool isStronger = strengthOf(match["player"]) > strengthOf(match["opponent"]);
  const Value winner = statistics[isStronger ? "player" : "opponent"];
  winner.set("score", winner["score"].num() + 1 + played % 3);
}

int starsFor(const Value& stage, const Value& statistics) {
  const double goals = statistics["player"]["score"].num(), against = statistics["opponent"]["score"].num(),
               lead = goals - against;
  const Value row = stageRow(stage), wanted = row["questCondition"];
  if (row["special"].num() != 1) return std::clamp(static_cast<int>(lead), 0, 3);
  const bool passed = wanted.has("winGap")     ? lead >= wanted["winGap"].num()
                      : wanted.has("winGoal")  ? goals >= wanted["winGoal"].num()
                      : wanted.has("loseGoal") ? against < wanted["loseGoal"].num()
                                               : lead > 0;
  return passed ? 3 : 0;
}

// ---- What a win brings ----

// One of the stage's equipment and one of its items, in turn
Value rewardOf(const Value& stage, int win) {
  const Value drops = stageRow(stage)["itemDrop"], reward = drops["fix"].clone();
  const auto addOneOf = [&](const char* group, const char* kind) {
    const Value choice = drops[group][kind];
    if (choice.size() == 0) return;
    const Value drop = choice[static_cast<size_t>(win) % choice.size()], count = drop[1];
    reward.set(kind, Value::list({{{"id", drop[0]}, {"num", count.isList() ? count[0] : Value(1)}}}));
  };
  addOneOf("Rand1", "eqs");
  addOneOf("Rand1", "equipPiece");
  addOneOf("Rand2", "item");
  return reward;
}

void add(const Value& total, const Value& reward) {
  for (const auto& [kind, what] : reward.entries())
    if (!what.isList())
      total.set(kind, total[kind].num() + what.num());
    else
      for (const Value& one : what.items()) {
        if (!total.has(kind)) total.set(kind, Value::list());
        total[kind].push(one);
      }
}

struct StoryServer {
  SampleAccount club;
  Value next;
  Value stage = {}, match = {};  // being played
  int played = 0;

  Value stages() const { return club.player["quest"]["list"]; }
  void useEnergy(double energy) { club.info.set("sp", std::max(0.0, club.info["sp"].num() - energy)); }

  Value useTickets(int count) {
    return club.give({{"item", Value::list({{{"id", CommonConstants::SweepItemId}, {"num", -count}}})}});
  }

  Value accept(const Value& body) {
    stage = body["qid"];
    return match = matchOf(club, stage, ++played);
  }

  Value finish(const Value& sent) {
    const Value statistics = sent["statistics"].clone();
    if (sent["isSkipped"].truth()) playOut(match, statistics, played);
    int stars = sent["isGiveUp"].truth() ? 0 : starsFor(stage, statistics);
    if (next.size() > 0) stars = next.take(0).toint();
    const Value result = {{"matchType", "quest"}, {"statistics", statistics}, {"settlement", settle(stars)}};
    if (sent["isSkipped"].truth()) result.set("sweepConsume", useTickets(1));
    return result;
  }

  Value settle(int stars) {
    const Value row = stageRow(stage), record = stages()[stage], changed = Value::record();
    useEnergy(row[stars > 0 ? "passEnergy" : "failEnergy"].num());
    record.set("star", std::max(stars, record["star"].toint()));
    record.set("remainCnt", record["remainCnt"].num() - 1);
    changed.set(stage, record);
    if (const Value after = row["nextID"]; stars > 0 && after.truth() && !stages().has(after)) {
      stages().set(after, recordOf(0, QuestPlotShowPos::MATCH_STAGE_FIRST));
      changed.set(after, stages()[after]);
    }
    const Value settlement = {{"star", stars}, {"isPass", stars > 0}, {"questInfo", changed}};
    if (stars > 0) settlement.set("reward", club.give(rewardOf(stage, played)));
    settlement.set("info", {{"sp", club.info["sp"]}});
    return settlement;
  }

  Value sweep(const Value& body) {
    const Value qid = body["qid"], record = stages()[qid], list = Value::list(), total = Value::record();
    const int count = body.has("cnt") ? body["cnt"].toint() : 1;
    for (int i = 0; i < count; ++i) {
      list.push(rewardOf(qid, i));
      add(total, list[static_cast<size_t>(i)]);
    }
    useEnergy(count * stageRow(qid)["passEnergy"].num());
    record.set("remainCnt", std::max(0.0, record["remainCnt"].num() - count));
    const Value tickets = useTickets(count)["item"][0];
    const Value won = club.give(total);
    return {{"reward", {{"list", list}, {"total", won}}},
            {"cost", {{"item", Value::list({{{"id", tickets["id"]}, {"num", tickets["num"]}}})}}},
            {"info", {{"sp", club.info["sp"]}}},
            {"questInfo", Value::record({{qid, record}})}};
  }

  Value reset(const Value& body) {
    const Value qid = body["qid"], record = stages()[qid];
    record.set("remainCnt", triesADay);
    record.set("reset", record["reset"].num() + 1);
    return {{"questInfo", Value::record({{qid, record}})}};
  }
};

}  // namespace

void reach(const SampleAccount& club, const std::string& stage) {
  const Value list = Value::record();
  Value at = "Q101";
  for (; at != stage && at.truth(); at = stageRow(at)["nextID"])
    list.set(at, recordOf(3, QuestPlotShowPos::MATCH_STAGE_AFTER));
  if (at.truth()) list.set(at, recordOf(0, QuestPlotShowPos::MATCH_STAGE_FIRST));
  club.player.set("quest", {{"list", list}});
}

void serveStory(const SampleAccount& club, GameServer& server, const Value& next) {
  const auto story = std::make_shared<StoryServer>(club, next);
  const auto on = [&](const char* path, auto answer) {
    server.on(path, [story, answer](const Value& body) { return ServerAnswer{.val = answer(*story, body)}; });
  };
  on("quest/info", [](StoryServer& s, const Value&) { return s.club.player["quest"]; });
  on("quest/accept", [](StoryServer& s, const Value& body) { return s.accept(body); });
  on("match/match", [](StoryServer& s, const Value& body) { return s.finish(body); });
  on("quest/sweep", [](StoryServer& s, const Value& body) { return s.sweep(body); });
  on("quest/sweepTen", [](StoryServer& s, const Value& body) { return s.sweep(body); });
  on("quest/reset", [](StoryServer& s, const Value& body) { return s.reset(body); });
  on("quest/resetCost", [](StoryServer& s, const Value& body) {
    return Value({{"reset", s.stages()[body["qid"]]["reset"]}, {"resetMaxTimes", resetsADay}});
  });
  on("quest/readStory", [](StoryServer& s, const Value& body) {
    s.stages()[body["qid"]].set("read", body["step"]);
    return Value({{"read", body["step"]}});
  });
  on("activity/dropDoubleInfo", [](StoryServer&, const Value&) { return Value::record(); });
}

}  // namespace club
