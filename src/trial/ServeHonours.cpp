// What the club has achieved, its trophies, and the effort that they are worth.
#include <algorithm>
#include <set>

#include "core/Tables.h"
#include "trial/Activities.h"
#include "trial/GuildWars.h"
#include "trial/Honours.h"
#include "trial/Serve.h"

namespace club {
namespace {

constexpr int places = 3;  // for trophies on display

// ---- How far the club is ----

// Chapters with three stars in every match
Value perfectChapters(const SampleAccount& club) {
  const Value stages = club.player["quest"]["list"], perfect = Value::list();
  for (const auto& [chapter, row] : tables()["QuestBase"].entries()) {
    const Value all = row["questList"];
    if (all.size() > 0 && std::ranges::all_of(all.elements(), [&](const Value& stage) {
          return stages[stage]["star"].num() == 3;
        }))
      perfect.push(chapter);
  }
  return perfect;
}

double answeredLetters(const SampleAccount& club) {
  return static_cast<double>(std::ranges::count_if(club.player["letter"]["list"].elements(),
                                                   [](const Value& one) { return one["state"] == 1; }));
}

constexpr struct {
  std::string_view chain, column, value;  // of `Card`; "" for all
} collections[] = {{"13", "", ""},
                   {"14", "quality", "4"},
                   {"15", "quality", "5"},
                   {"16", "quality", "6"},
                   {"17", "nation", "England"},
                   {"18", "nation", "Spain"},
                   {"19", "nation", "France"},
                   {"20", "nation", "Italy"}};

double collected(const SampleAccount& club, std::string_view column, std::string_view value) {
  std::set<std::string> found;
  for (const Value& card : club.player["cards"].items())
    if (column.empty() || tables()["Card"][card["cid"]][column].text() == value)
      found.insert(card["cid"].text());
  return static_cast<double>(found.size());
}

// What modes tell by `achieve`
constexpr struct {
  int chain;
  const char* feat;
} feats[] = {
    {3, "leagueTitle"}, {4, "topScorer"}, {5, "topAssister"}, {6, "perfectSeason"}, {23, "friendly"}};

// How many of the guild's challenges are won at each difficulty
Value wonChallenges(const SampleAccount& club) {
  const Value won = Value::record();
  for (const auto& [stage, stars] : club.remembered("guildChallenge").entries())
    for (const auto& [difficulty, count] : stars.entries())
      if (count.num() > 0) won.set(difficulty, won[difficulty].num() + 1);
  return won;
}

// The same for all steps of a chain, or a record by the steps
Value progressIn(const SampleAccount& club, const Value& chain) {
  const Value achieved = club.remembered("achieved");
  for (const auto& [of, column, value] : collections)
    if (chain.text() == of) return collected(club, column, value);
  for (const auto& [of, feat] : feats)
    if (chain.toint() == of) return achieved[feat].num();
  switch (chain.toint()) {
    case 1: return perfectChapters(club);
    case 2: return answeredLetters(club);
    case 11: return wonChallenges(club);
    case 12: return firstPlaces(club);
    case 22: return club.remembered("earned")["fp"].num();
    case 24: return daysHere(club);
    default: return achieved["drill" + tables()["HonorBase"][chain]["condition"].text()].num();
  }
}

double amount(const Value& value) { return value.isList() ? static_cast<double>(value.size()) : value.num(); }

// ---- Honours ----

struct State {
  Value trophies, claimed, displayed;  // the time by id; level rewards; ids by place
};
State stateOf(const SampleAccount& club) {
  const Value kept = club.remembered(
      "honours",
      {{"trophies", Value::record()}, {"claimed", Value::record()}, {"displayed", Value::record()}});
  return {kept["trophies"], kept["claimed"], kept["displayed"]};
}

// Of chapters only those count that it names.
Value honourFor(const Value& trophies, const Value& id, const Value& progress) {
  const Value condition = tables()["Honor"][id]["condition"], value = progress.clone();
  if (value.isList())
    std::erase_if(value.elements(), [&](const Value& chapter) {
      return std::ranges::count(condition.elements(), chapter) == 0;
    });
  const bool isReached = amount(value) >= amount(condition);
  const Value honour = {{"ID", id}, {"state", trophies.has(id) ? 1 : isReached ? 0 : -1}, {"value", value}};
  if (trophies.has(id)) honour.set("r_t", trophies[id]);
  return honour;
}

std::string idOf(const Value& chain, int step) { return std::to_string(chain.toint() * 100 + step); }

Value stepsOf(const SampleAccount& club, const Value& chain) {
  const Value steps = Value::record(), progress = progressIn(club, chain), trophies = stateOf(club).trophies;
  for (int step = 1; tables()["Honor"].has(idOf(chain, step)); ++step) {
    const Value ofStep = progress.isRecord() ? Value(progress[std::to_string(step)].num()) : progress;
    steps.set(idOf(chain, step), honourFor(trophies, idOf(chain, step), ofStep));
  }
  return steps;
}

Value listOf(const SampleAccount& club) {
  const Value list = Value::record();
  for (const auto& [chain, row] : tables()["HonorBase"].entries()) {
    if (!list.has(row["tag"])) list.set(row["tag"], Value::record());
    list[row["tag"]].set(chain, stepsOf(club, chain));
  }
  return list;
}

double reachedCount(const SampleAccount& club) {
  double count = 0;
  for (const auto& [chain, row] : tables()["HonorBase"].entries())
    for (const auto& [id, honour] : stepsOf(club, chain).entries()) count += honour["state"].num() == 0;
  return count;
}

// ---- Effort ----

double pointsOf(const SampleAccount& club) {
  double points = 0;
  for (const auto& [id, time] : stateOf(club).trophies.entries())
    points += tables()["Honor"][id]["honorPoint"].num();
  return points;
}

int levelOf(const SampleAccount& club) {
  const double points = pointsOf(club);
  int level = 1;
  while (tables()["HonorLevel"].has(std::to_string(level + 1)) &&
         tables()["HonorLevel"][std::to_string(level + 1)]["cumHonorPoint"].num() <= points)
    ++level;
  return level;
}

Value rewardsOf(const SampleAccount& club) {
  const Value rewards = Value::record(), claimed = stateOf(club).claimed;
  const int reached = levelOf(club);
  for (const auto& [level, row] : tables()["HonorReward"].entries())
    if (level.num() <= reached) rewards.set(level, {{"state", claimed.has(level) ? 1 : 0}});
  return rewards;
}

Value boardFor(const SampleAccount& club) {
  std::vector<Value> top;
  const auto add = [&](const Value& line, const Value& level) {
    top.push_back({{"_id", line["pid"]},
                   {"sid", line["sid"]},
                   {"name", line["name"]},
                   {"logo", line["logo"]},
                   {"lvl", line["lvl"]},
                   {"level", level}});
  };
  for (const Value& line : managers().items()) add(line, 1 + line["lvl"].toint() / 5);
  const Value me = lineOf(club);
  add(me, levelOf(club));
  std::ranges::stable_sort(top, std::greater(), [](const Value& one) { return one["level"].num(); });
  const auto own = std::ranges::find(top, me["pid"], [](const Value& one) { return one["_id"]; });
  return {{"selfRank", own - top.begin() + 1}, {"level", levelOf(club)}, {"top", Value::list(top)}};
}

// ---- What the manager does ----

Value collect(const SampleAccount& club, const Value& id, double now) {
  const Value honour = stepsOf(club, id.toint() / 100)[id.text()];
  if (!honour.isRecord() || honour["state"].num() != 0) throw Refused{"This honour can't be collected."};
  stateOf(club).trophies.set(id.text(), now);
  return Value::record();
}

Value claim(const SampleAccount& club, const Value& level) {
  const Value reward = rewardsOf(club)[level.text()], claimed = stateOf(club).claimed;
  if (!reward.isRecord() || reward["state"].num() == 1) throw Refused{"There is no reward to collect."};
  claimed.set(level.text(), 1);
  return {{"gift", club.give(tables()["HonorReward"][level.text()]["contents"])}};
}

Value display(const SampleAccount& club, const Value& id, const Value& place) {
  const auto [trophies, claimed, displayed] = stateOf(club);
  if (!trophies.has(id.text()) || place.num() < 1 || place.num() > places)
    throw Refused{"This trophy can't be put there."};
  for (const auto& [at, shown] : displayed.entries())
    if (shown.text() == id.text()) displayed.set(at, {});
  displayed.set(place.text(), id.text());
  return displayed;
}

SERVE([](const SampleAccount& club, GameServer& server) {
  server.counter("honor", [=]() -> Value { return reachedCount(club); });
  server.counter("honorReward", [=]() -> Value {
    double waiting = 0;
    for (const auto& [level, reward] : rewardsOf(club).entries()) waiting += reward["state"].num() == 0;
    return waiting;
  });
  server.on("honor/info", [=](const Value&) -> Value {
    return {{"list", listOf(club)},
            {"level", levelOf(club)},
            {"selfRank", boardFor(club)["selfRank"]},
            {"honor", stateOf(club).displayed},
            {"reward", rewardsOf(club)},
            {"point", pointsOf(club)}};
  });
  server.on("honor/receive",
            [=, &server](const Value& body) { return collect(club, body["id"], server.now()); });
  server.on("honor/receiveReward", [=](const Value& body) { return claim(club, body["level"]); });
  server.on("honor/useHonor", [=](const Value& body) { return display(club, body["id"], body["pos"]); });
  server.on("honor/rankTop", [=](const Value&) { return boardFor(club); });
});

}  // namespace

void achieve(const SampleAccount& club, const std::string& feat) {
  const Value achieved = club.remembered("achieved");
  achieved.set(feat, achieved[feat].num() + 1);
}

Value honoursOf(const SampleAccount& club) {
  return {{"list", listOf(club)}, {"honor", stateOf(club).displayed}};
}

}  // namespace club
