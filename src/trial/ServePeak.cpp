// The peak series: three teams against three, for points, a rank and what they pay. A manager abroad brings
// two teams only.
#include <algorithm>
#include <cmath>

#include "core/AccountConstants.h"
#include "core/TableConstants.h"
#include "core/Tables.h"
#include "game/match/MatchConstants.h"
#include "libs/Durations.h"
#include "trial/Grounds.h"
#include "trial/LineUps.h"
#include "trial/Serve.h"

namespace club {
namespace {

constexpr int teams = 3, theirTeams = 2, challengesADay = 6, boughtAtOnce = 3, challengePrice = 50,
              opponentsOffered = 3;
constexpr double untilNext = 10 * aMinute, season = 14 * aDay;
constexpr int scoreOfAWin = 120, scoreOfALoss = 40, pointsAnHour = 60, firstRank = 30, ranksOfAWin = 3;
constexpr size_t seriesKept = 15, underWay = 3;
constexpr int shopOffers = 8;
constexpr double shopRenews = 4 * anHour;

// Teams by their id, `order` and `shown` by their names; `score` is that of the season. Series that aren't
// over stand in `series`, the others in `past`; the games' videos have ids of their own.
struct Summit {
  SampleAccount club;
  GameServer& server;
  Value state = club.remembered("peak", {{"teams", Value::record()},
                                         {"order", {{"peak1", 1}, {"peak2", 2}, {"peak3", 3}}},
                                         {"shown", {{"peak1", 1}, {"peak2", 1}, {"peak3", 1}}},
                                         {"rank", firstRank},
                                         {"score", 0},
                                         {"series", Value::record()},
                                         {"past", Value::list()},
                                         {"videos", Value::record()},
                                         {"draws", 0}});
  Value done() const { return today(club, server); }
  int next() const {  // a new id, and chance that goes round
    state.set("draws", state["draws"].num() + 1);
    return state["draws"].toint();
  }
};

void count(const Summit& at, const char* what, double times = 1) {
  at.done().set(what, at.done()[what].num() + times);
}
double scoreOfToday(const Summit& at) { return at.done()["peakScore"].num(); }

// ---- Teams ----

Value teamAt(const Summit& at, int place) {
  for (int team = 1; team <= teams; ++team)
    if (at.state["order"]["peak" + std::to_string(team)].toint() == place)
      return at.state["teams"][std::to_string(team - 1)];
  return {};
}

const LockType::LineUp& marksOf(const Value& ptid) {
  if (ptid.num() < 0 || ptid.num() >= teams) throw Refused{"There is no such team."};
  return LockType::peak[static_cast<size_t>(ptid.num())];
}

bool plays(const Value& team, const SampleAccount& club, const Value& cid) {
  for (const char* part : {"init", "rep"})
    for (const auto& [seat, pcid] : team[part].entries())
      if (pcid != 0 && club.ownCard(pcid)["cid"] == cid) return true;
  return false;
}

Value saveTeam(const Summit& at, const Value& body) {
  const Value ptid = body["ptid"], team = body.clone();
  const Value lock = lockFor(at.club, {}, marksOf(ptid));  // only of those who were in it
  for (const auto& [id, other] : at.state["teams"].entries())
    for (const char* part : {"init", "rep"})
      for (const auto& [seat, pcid] : body[part].entries())
        if (id.text() != ptid.text() && pcid != 0 && plays(other, at.club, at.club.ownCard(pcid)["cid"]))
          throw Refused{"One of them plays in another team."};
  team.set("tid", ptid);
  at.state["teams"].set(ptid.text(), team);
  for (const auto& [pcid, mark] : lockFor(at.club, team, marksOf(ptid)).entries()) lock.set(pcid, mark);
  return {{"lock", lock}};
}

double untilRested(const Summit& at) { return timeLeft(at.server, at.state, "playsAgain", untilNext); }

Value infoOf(const Summit& at) {
  const Value lineUps = Value::record(), flags = Value::record();
  for (int place = 1; place <= teams; ++place) {
    const Value team = teamAt(at, place);
    if (team.isRecord()) lineUps.set(std::to_string(place), team.clone());
    flags.set(std::to_string(place), team.isRecord());
  }
  const Value state = at.state, steps = tables()["PeakRewardNum"];
  const double score = scoreOfToday(at);
  double next = 0;
  for (const Value& step : steps.items())
    if (step["peakCountReward"].num() > score) next = step["peakCountReward"].num() - score;
  const double now = at.server.now(), sinceBegin = timeSince(at.server, state, "began"),
               sincePaid = timeSince(at.server, state, "paid");
  return {{"teamOrder", state["order"].clone()},
          {"team", {{"teamInfo", lineUps}, {"teamFlag", flags}, {"teamShow", state["shown"].clone()}}},
          {"rank", state["rank"]},
          {"peakDailyCount", score},
          {"prePeakDailyCount", 0},
          {"peakRewardPoint", pointsAnHour * std::max(1.0, std::floor(sincePaid / anHour))},
          {"sendRewardTime", std::max(0.0, anHour - sincePaid)},
          {"nextScoreStageDistance", next},
          {"hideScore", false},
          {"maxChallengeTimes", challengesADay},
          {"peakChallengeTimes",
           challengesADay + at.done()["peakBought"].num() - at.done()["peakChallenges"].num()},
          {"buyChallengeCountCost", challengePrice},
          {"cdRemainTime", untilRested(at)},
          {"serverTime", now},
          {"endTime", now + season - std::fmod(sinceBegin, season)},
          {"seasonTag", 1}};
}

// ---- Opponents ----

Value opponent(const Value& pid, int rank) {
  const Value power = {{"power", lineOf(pid)["power"]}}, infos = Value::record(), flags = Value::record();
  for (int place = 1; place <= teams; ++place) {
    const bool isThere = place <= theirTeams;
    flags.set(std::to_string(place), isThere);
    if (isThere) infos.set(std::to_string(place), power.clone());
  }
  return Value::joined(lineOf(pid), {{"rank", rank},
                                     {"peakTeam",
                                      {{"teamOrder", {{"peak1", 1}, {"peak2", 2}, {"peak3", 3}}},
                                       {"teamShow", {{"peak1", 1}, {"peak2", 0}, {"peak3", 1}}},
                                       {"teamFlag", flags},
                                       {"teamInfo", infos}}}});
}

Value newOpponents(const Summit& at) {
  const Value offered = Value::record();
  const int draw = at.next();
  for (int slot = 1; slot <= opponentsOffered; ++slot)
    offered.set(std::to_string(slot), opponent(pidOf(draw * opponentsOffered + 9 * slot),
                                               std::max(1, at.state["rank"].toint() - slot)));
  return {{"opponents", offered}};
}

// ---- A series ----

void forgetVideos(const Summit& at, const Value& games) {
  for (const auto& [number, game] : games.entries())
    if (game.has("vid")) at.state["videos"].take(game["vid"]);
}

Value sideIn(const SampleAccount& club, const Value& team, double goals, bool won) {
  const Value side = {{"score", goals}, {"win", won}};
  if (!team.isRecord()) return side;
  side.set("team", true);
  side.set("formationID", team["formationID"]);
  if (team["captain"].num() > 0) side.set("captain", club.ownCard(team["captain"])["cid"]);
  return side;
}

Value begin(const Summit& at, const Value& pid) {
  if (at.done()["peakChallenges"].num() >= challengesADay + at.done()["peakBought"].num())
    throw Refused{"No more challenges today."};
  if (untilRested(at) > 0) throw Refused{"Your players need a break."};
  count(at, "peakChallenges");
  at.state.set("playsAgain", at.server.now() + untilNext);
  const Value id = "c" + std::to_string(at.next()), series = at.state["series"];
  series.set(id, {{"challengeId", id}, {"pid", pid}, {"list", Value::record()}});
  if (series.size() > underWay)  // the first was given up
    forgetVideos(at, series.take((*series.entries().begin()).key)["list"]);
  return {{"challengeId", id}};
}

Value seriesOf(const Summit& at, const Value& id) {
  const Value series = at.state["series"][id];
  if (series.absent()) throw Refused{"This series is over."};
  return series;
}

int wins(const Value& series, const char* side) {
  int won = 0;
  for (const auto& [number, game] : series["list"].entries()) won += game[side]["win"].truth();
  return won;
}
bool isDecided(const Value& series) {
  return series["list"].size() == teams || wins(series, "attacker") > 1 || wins(series, "defender") > 1;
}

Value shownAs(const Summit& at, const Value& series) {
  return {{"challengeId", series["challengeId"]},
          {"selfIsAttacker", true},
          {"attacker", lineOf(at.club)},
          {"defender", lineOf(series["pid"])},
          {"list", series["list"].clone()}};
}

void enter(const Summit& at, const Value& series, int game, double goals, double against, bool won,
           const Value& video = {}) {
  const SampleAccount rival = clubOf(series["pid"]);
  const Value team = teamAt(at, game), theirs = game <= theirTeams ? lineUpInUse(rival) : Value();
  const Value record = {{"attacker", sideIn(at.club, team, goals, won)},
                        {"defender", sideIn(rival, theirs, against, !won)}};
  if (video.isRecord()) {
    record.set("vid", "v" + std::to_string(at.next()));
    record.set("version", video["version"]);
    at.state["videos"].set(record["vid"], video["match"]);
  }
  series["list"].set(std::to_string(game), record);
}

// One side may have no team there; else the game is played, or the stronger one wins a rush.
Value play(const Summit& at, const Value& body, bool rushes) {
  const Value series = seriesOf(at, body["challengeId"]);
  const int game = body["challengeOrder"].toint();
  if (isDecided(series) || game != static_cast<int>(series["list"].size()) + 1)
    throw Refused{"This game has been played."};
  const Value ticket = rushes ? at.club.take("item", CommonConstants::SweepItemId) : Value();
  const Value team = teamAt(at, game);
  const bool isOwnThere = team.isRecord(), isOtherThere = game <= theirTeams;
  const Value reply = {{"needMatch", false}};
  if (rushes || !isOwnThere || !isOtherThere) {
    const bool won = isOwnThere && (!isOtherThere ||
                                    lineOf(at.club)["power"].num() >= lineOf(series["pid"])["power"].num());
    enter(at, series, game, won ? 2 : 0, won ? 0 : 1, won);
    reply.set(rushes ? "settlement" : "matchData", shownAs(at, series));
    if (rushes) reply.set("sweepConsume", {{"item", Value::list({ticket})}});
    return reply;
  }
  const Value match = matchAgainst(at.club, clubOf(series["pid"]), match::MatchType::PEAK, team);
  const std::string kind = "Peak" + std::to_string(team["ptid"].toint() + 1);
  playOnGrounds(at.club, kind.c_str(), match);
  reply.set("needMatch", true);
  reply.set("matchData", beginMatch(at.club, at.server, match, [=](const Played& played) {
              enter(at, series, game, played.goals(), played.against(), played.isWon(),
                    {{"match", played.video()}, {"version", played.sent["version"]}});
              return shownAs(at, series);
            }));
  return reply;
}

Value end(const Summit& at, const Value& id) {
  const Value series = at.state["series"][id];
  if (series.absent() || !isDecided(series)) return Value::record();  // a second call changes nothing
  const bool won = wins(series, "attacker") > 1;
  const double before = at.state["rank"].num(), after = won ? std::max(1.0, before - ranksOfAWin) : before;
  at.state.set("rank", after);
  const int score = won ? scoreOfAWin : scoreOfALoss;
  at.state.set("score", at.state["score"].num() + score);
  count(at, "peakScore", score);
  count(at, "peakGames", static_cast<double>(series["list"].size()));
  count(at, "peakWins", wins(series, "attacker"));
  const Value past = shownAs(at, series);
  past.set("match", past.take("list"));
  past.set("isNewRecord", true);
  past.set("result", won ? "victory" : "loss");
  past.set("preRank", before);
  past.set("curRank", after);
  past.set("time", at.server.now());
  const Value all = at.state["past"];
  all.insert(0, past);
  if (all.size() > seriesKept) forgetVideos(at, all.take(seriesKept)["match"]);
  at.state["series"].take(id);
  return Value::record();
}

Value history(const Summit& at) {
  const Value shown = at.state["past"].clone();
  for (const Value& one : shown.items()) one.set("timeDistance", at.server.now() - one["time"].num());
  for (const Value& one : at.state["past"].items()) one.set("isNewRecord", false);
  return {{"record", shown}};
}

// ---- Daily tasks ----

int stateOf(const Summit& at, const Value& id, const Value& task) {
  const Value done = at.done();
  if (done["peakTasks"].has(id)) return RewardStatus::Received;
  const double reached = done[task["type"] == 1 ? "peakGames" : "peakWins"].num();
  return RewardStatus::earnedIf(reached >= task["condition"].num());
}

Value tasksOf(const Summit& at) {
  const Value list = Value::list();
  for (const auto& [id, row] : tables()["PeakHonor"].entries())
    list.push({{"ID", id},
               {"type", row["type"]},
               {"condition", row["condition"]},
               {"contents", row["contents"]},
               {"status", stateOf(at, id, row)}});
  return {{"list", list},
          {"challengeCountToday", at.done()["peakGames"].num()},
          {"winChallengeCountToday", at.done()["peakWins"].num()}};
}

Value receiveTask(const Summit& at, const Value& id) {
  const Value task = tables()["PeakHonor"][id];
  if (stateOf(at, id, task) != RewardStatus::Earned) throw Refused{"This reward isn't there."};
  const Value done = at.done();
  if (!done.has("peakTasks")) done.set("peakTasks", Value::record());
  done["peakTasks"].set(id, 1);
  return {{"contents", at.club.give(task["contents"])}};
}

// ---- The shop ----

Value refreshPrice(const Summit& at) {
  const Value row = tables().row("PeakStoreRefresh", at.done()["peakRefreshes"].num() + 1);
  return row.isRecord() ? row["storeRefresh"] : Value(-1);
}

void drawOffers(const Summit& at) {
  std::vector<Value> ids;
  for (const auto& [id, row] : tables()["PeakStore"].entries()) ids.push_back(id);
  const Value offers = Value::list();
  const auto first = static_cast<size_t>(at.next());
  for (size_t place = 0; place < shopOffers; ++place)
    offers.push({{"ID", ids[(first + 4 * place) % ids.size()]}, {"buyCount", 0}});
  at.state.set("offers", offers);
  at.state.set("offersEnd", at.server.now() + shopRenews);
}

int exchangesAllowed(const Summit& at) {
  for (const Value& step : tables()["PeakRewardNum"].items())
    if (scoreOfToday(at) >= step["peakCountReward"].num()) return step["exchangeTimes"].toint();
  return 0;
}

double untilOthers(const Summit& at) { return timeLeft(at.server, at.state, "offersEnd", shopRenews); }

Value shopOf(const Summit& at) {
  if (untilOthers(at) <= 0) drawOffers(at);
  const Value done = at.done();
  return {{"mysteryBox",
           {{"d", {{"buyCount", done["boxes_d"].num()}}},
            {"pp", {{"buyCount", done["boxes_pp"].num()}, {"maxBuyCount", exchangesAllowed(at)}}}}},
          {"normalItems", at.state["offers"].clone()},
          {"nextAutoRefreshTime", untilOthers(at)},
          {"refreshPrice", refreshPrice(at)},
          {"refreshTimes", done["peakRefreshes"].num()},
          {"maxRefreshTimes", tables()["PeakStoreRefresh"].size()}};
}

Value renewOffers(const Summit& at) {
  const Value price = refreshPrice(at);
  if (price == -1) throw Refused{"You can't refresh any more today."};
  const Value cost = at.club.pay("d", price.num());
  count(at, "peakRefreshes");
  drawOffers(at);
  return {{"refreshData", at.state["offers"].clone()},
          {"refreshPrice", refreshPrice(at)},
          {"refreshTimes", at.done()["peakRefreshes"]},
          {"cost", cost}};
}

Value buyBox(const Summit& at, const Value& body) {
  const bool forPoints = body["financeType"] == "pp";
  const char* const sold = forPoints ? "boxes_pp" : "boxes_d";
  const Value row = tables()["PeakMysteryBox"]["1"], prices = row["price_d"], total = Value::record();
  const int before = at.done()[sold].toint(), bought = body["num"].toint();
  if (before + bought > (forPoints ? exchangesAllowed(at) : row["times_d"].toint()))
    throw Refused{"So many aren't there."};
  double price = 0;
  for (int box = before; box < before + bought; ++box) {
    price += forPoints ? row["price_pp"].num() : prices[static_cast<size_t>(box)].num();
    addReward(total, row["contents"]);
  }
  const Value cost = at.club.pay(forPoints ? "pp" : "d", price);
  count(at, sold, bought);
  return {{"contents", at.club.give(total)}, {"cost", cost}};
}

Value buyOffer(const Summit& at, const Value& body) {
  for (const Value& offer : at.state["offers"].items()) {
    if (offer["ID"].text() != body["itemId"].text()) continue;
    const Value row = tables()["PeakStore"][offer["ID"]];
    if (offer["buyCount"].num() >= row["timesLimit"].num()) break;
    const Value cost = at.club.pay("pp", row["price"].num());
    offer.set("buyCount", offer["buyCount"].num() + 1);
    return {{"contents", at.club.give(row["contents"])}, {"cost", cost}};
  }
  throw Refused{"You have already bought this offer."};
}

// ---- Ranks ----

Value standings(const Summit& at) {
  const Value rows = Value::list();
  const int own = at.state["rank"].toint();
  int rank = 0;
  for (const Value& one : managers().items()) {
    if (++rank == own) ++rank;
    rows.push(Value::joined(one, {{"rank", rank}, {"peakCount", std::max(0, 2400 - 50 * rank)}}));
  }
  const Value me = Value::joined(lineOf(at.club), {{"rank", own}, {"peakCount", at.state["score"]}});
  rows.push(me);
  return {{"rankList", rows}, {"player", me.clone()}};
}

void serveShop(const Summit& at) {
  at.server.on("peak/shop", [=](const Value&) { return shopOf(at); });
  at.server.on("peak/shopRefresh", [=](const Value&) { return renewOffers(at); });
  at.server.on("peak/exchangeMysteryBox", [=](const Value& body) { return buyBox(at, body); });
  at.server.on("peak/exchangeNormalItem", [=](const Value& body) { return buyOffer(at, body); });
}

void serveSeries(const Summit& at) {
  at.server.on("peak/newOpponent", [=](const Value&) { return newOpponents(at); });
  at.server.on("peak/canSweepChallenge", [](const Value&) -> Value { return {{"inSweepTime", true}}; });
  at.server.on("peak/initChallenge", [=](const Value& body) { return begin(at, body["pid"]); });
  at.server.on("peak/challenge", [=](const Value& body) { return play(at, body, false); });
  at.server.on("peak/sweepChallenge", [=](const Value& body) { return play(at, body, true); });
  at.server.on("peak/challengeOver", [=](const Value& body) { return end(at, body["challengeId"]); });
  at.server.on("peak/recordList", [=](const Value&) { return history(at); });
  at.server.on("peak/viewVideo",
               [=](const Value& body) { return replayOf(at.state["videos"][body["videoId"]]); });
  at.server.counter("peakRecord", [=]() -> Value {
    return std::ranges::count_if(at.state["past"].elements(),
                                 [](const Value& one) { return one["isNewRecord"].truth(); });
  });
}

SERVE([](const SampleAccount& club, GameServer& server) {
  const Summit at{club, server};
  serveSeries(at);
  serveShop(at);
  server.on("peak/checkOpen", [](const Value&) -> Value { return {{"open", 1}}; });
  server.on("peak/info", [=](const Value&) { return infoOf(at); });
  server.on("peak/saveTeam", [=](const Value& body) { return saveTeam(at, body); });
  server.on("peak/clearTeam", [=](const Value& body) -> Value {
    at.state["teams"].take(body["ptid"].text());
    return {{"lock", lockFor(club, {}, marksOf(body["ptid"]))}};
  });
  server.on("peak/swapTeam", [=](const Value& body) -> Value {
    at.state.set("order", body["order"]);
    return Value::record();
  });
  server.on("peak/hideTeam", [=](const Value& body) -> Value {
    at.state.set("shown", body["status"]);
    return Value::record();
  });
  server.on("peak/receivePeakPoint", [=](const Value&) -> Value {
    const Value info = infoOf(at);
    if (info["sendRewardTime"].num() > 0) throw Refused{"The next payout is yet to come."};
    club.give({{"pp", info["peakRewardPoint"]}});
    at.state.set("paid", at.server.now());
    return {{"currPeakPoint", club.info["pp"]}};
  });
  server.on("peak/resetPlayCd", [=](const Value&) -> Value {
    const Value cost = club.pay("d", 10 * std::ceil(untilRested(at) / 120));
    at.state.set("playsAgain", 0);
    return {{"cost", cost}};
  });
  server.on("peak/buyChallenge", [=](const Value&) -> Value {
    const Value cost = club.pay("d", challengePrice);
    count(at, "peakBought", boughtAtOnce);
    return {{"cost", cost}};
  });
  server.on("peak/dailyTaskInfo", [=](const Value&) { return tasksOf(at); });
  server.on("peak/receiveDailyTaskReward",
            [=](const Value& body) { return receiveTask(at, body["taskId"]); });
  server.on("peak/rank", [=](const Value&) { return standings(at); });
  server.on("peak/seasonRank", [=](const Value&) { return standings(at); });
  server.counter("peakDailyTask", [=]() -> Value {
    return std::ranges::count_if(tasksOf(at)["list"].elements(),
                                 [](const Value& task) { return task["status"] == RewardStatus::Earned; });
  });
});

}  // namespace
}  // namespace club
