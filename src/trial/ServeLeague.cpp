// The league: eight clubs of a level play each other twice. Only the results are kept; table, boards and
// incomes are worked out from them.
#include <algorithm>
#include <cmath>
#include <tuple>
#include <vector>

#include "core/Tables.h"
#include "datagen/opponents/Lineups.h"
#include "libs/Durations.h"
#include "trial/Grounds.h"
#include "trial/Honours.h"
#include "trial/League.h"
#include "trial/LineUps.h"
#include "trial/Serve.h"

namespace club {
namespace {

constexpr int clubs = 8, rounds = 2 * (clubs - 1);
constexpr int freeMatches = 4, topLevel = 10, climb = 2;  // so many go up, and as many down
constexpr double untilFreeMatch = 6 * anHour;
constexpr int prices[] = {20, 40, 80};                // in diamonds, of more matches in a day
constexpr int running = 0, prizeWaits = 1, over = 2;  // `isFinal`
constexpr int paysOnce = 1;                           // the type of a sponsor
constexpr int advanceEvery = 3;                       // wins, and a starter may improve once for free
constexpr int bestPlayers = 8;

// ---- The clubs ----

Value ownId(const SampleAccount& club) { return club.info["_id"]; }
bool isOwn(const SampleAccount& club, const Value& id) { return id == ownId(club); }

double ownPower(const SampleAccount& club) { return lineOf(club)["power"].num(); }
double powerOfClub(const SampleAccount& club, const Value& id) {
  return isOwn(club, id) ? ownPower(club) : tables()["LeagueTeam"][id]["power"].num();
}

// The highest one in which the club can win something
int levelFor(double power) {
  int level = 1;
  while (level < topLevel) {
    const Value next = tables().row("LeagueTeamLvl", level + 1);
    if (tables()["LeagueTeam"][next[0]]["power"].num() > power) break;
    ++level;
  }
  return level;
}

std::vector<Value> clubsOf(const SampleAccount& club, int level) {
  std::vector<Value> all = tables().row("LeagueTeamLvl", level).clone().elements();
  all.resize(clubs - 1);
  all.insert(all.begin(), ownId(club));
  return all;
}

// ---- The rounds ----

Value sideOf(const SampleAccount& club, const Value& id) {
  return {{"id", id}, {"type", isOwn(club, id) ? "player" : "npc"}, {"power", powerOfClub(club, id)}};
}

// One club stays, the others go round it. In the second half everybody plays where the other one did.
Value drawn(const SampleAccount& club, int level) {
  std::vector<Value> all = clubsOf(club, level);
  const Value list = Value::list();
  for (int round = 0; round < rounds; ++round) {
    const Value fixtures = Value::list();
    for (size_t i = 0; i < clubs / 2; ++i)
      fixtures.push({{"h", (round + static_cast<int>(i)) % 2 == (round < clubs - 1 ? 1 : 0) ? 1 : 0},
                     {"t1", sideOf(club, all[i])},
                     {"t2", sideOf(club, all[clubs - 1 - i])}});
    list.push(fixtures);
    std::rotate(all.begin() + 1, all.end() - 1, all.end());
  }
  return list;
}

bool plays(const Value& fixture, const Value& id) {
  return fixture["t1"]["id"] == id || fixture["t2"]["id"] == id;
}

Value fixtureOf(const Value& round, const Value& id) {
  for (const Value& fixture : round.items())
    if (plays(fixture, id)) return fixture;
  return {};
}

// The stronger side scores more, and some days are better than others.
int goalsOf(double power, double other, int luck) {
  return std::clamp(static_cast<int>(power / std::max(other, 1.0) + luck % 3 - 0.5), 0, 5);
}

void playOthers(const SampleAccount& club, const Value& round, int number) {
  int luck = number;
  for (const Value& fixture : round.items()) {
    const Value one = fixture["t1"], other = fixture["t2"];
    luck += 2;
    if (plays(fixture, ownId(club))) continue;
    one.set("goal", goalsOf(one["power"].num(), other["power"].num(), luck));
    other.set("goal", goalsOf(other["power"].num(), one["power"].num(), luck * 5 + 1));
  }
}

// ---- Table and boards ----

Value standingsOf(const SampleAccount& club, const Value& league) {
  const Value rows = Value::list();
  for (const Value& id : clubsOf(club, league["level"].toint())) {
    const Value row = {{"id", id}, {"type", isOwn(club, id) ? "player" : "npc"}};
    for (const char* none : {"win", "equal", "fail", "goal", "lose", "pwin", "score"}) row.set(none, 0);
    const auto add = [&](const char* field, double more) { row.set(field, row[field].num() + more); };
    for (const Value& round : league["rounds"].items()) {
      const Value fixture = fixtureOf(round, id);
      if (!fixture["t1"].has("goal")) break;
      const bool isFirst = fixture["t1"]["id"] == id;
      const double own = fixture[isFirst ? "t1" : "t2"]["goal"].num(),
                   other = fixture[isFirst ? "t2" : "t1"]["goal"].num();
      add(own > other ? "win" : own < other ? "fail" : "equal", 1);
      add("score", own > other ? 3 : own < other ? 0 : 1);
      add("goal", own);
      add("lose", other);
      add("pwin", own - other);
    }
    rows.push(row);
  }
  std::ranges::stable_sort(rows.elements(), std::ranges::greater(), [](const Value& row) {
    return std::tuple(row["score"].num(), row["pwin"].num(), row["goal"].num());
  });
  for (size_t place = 0; place < rows.size(); ++place) rows[place].set("pos", place);
  return rows;
}

Value standingOf(const SampleAccount& club, const Value& league) {
  for (const Value& row : standingsOf(club, league).items())
    if (isOwn(club, row["id"])) return row;
  return {};
}

int placeOf(const SampleAccount& club, const Value& league) {
  return league["round"].num() == 0 ? -1 : standingOf(club, league)["pos"].toint();
}

// Half of a club's goals are one player's, and others share the rest. Those who prepare them stand behind.
Value bestOf(const SampleAccount& club, const Value& league, bool scorers) {
  const Value best = Value::list();
  for (const Value& row : standingsOf(club, league).items()) {
    const Value id = row["id"];
    const Value side = isOwn(club, id)
                           ? datagen::accountSide(tables(), lineUpInUse(club), club.player["cards"])
                           : datagen::computerSide(tables(), tables()["LeagueTeam"][id]);
    std::vector<Value> athletes = side["athletes"].elements();
    std::erase_if(athletes, [](const Value& athlete) { return athlete["role"].num() > 25; });
    std::ranges::stable_sort(athletes, {}, [](const Value& athlete) { return athlete["role"].num(); });
    const double goals = row["goal"].num(), most = std::ceil(goals / 2);
    size_t at = scorers ? 0 : 2;
    for (const double share : {most, goals - most}) {
      if (share > 0 && at < athletes.size())
        best.push({{"tid", id},
                   {"type", row["type"]},
                   {"cid", athletes[at]["cid"]},
                   {"name", athletes[at]["name"]},
                   {"goal", share}});
      ++at;
    }
  }
  std::ranges::stable_sort(best.elements(), std::ranges::greater(),
                           [](const Value& one) { return one["goal"].num(); });
  if (best.size() > bestPlayers) best.elements().resize(bestPlayers);
  return best;
}

// ---- The season ----

void begin(const SampleAccount& club, const Value& league, int level) {
  league.set("level", level);
  league.set("rounds", drawn(club, level));
  for (const char* none : {"round", "sponsor", "fee", "wins", "income"}) league.set(none, 0);
  league.set("isFinal", running);
}

Value leagueOf(const SampleAccount& club) {
  const Value league = club.remembered("league");
  if (!league.has("rounds")) {
    begin(club, league, levelFor(ownPower(club)));
    league.set("free", freeMatches);
  }
  return league;
}

void recover(const Value& league, const GameServer& server) {
  while (league["free"].num() < freeMatches && timeLeft(server, league, "next", untilFreeMatch) <= 0) {
    league.set("free", league["free"].num() + 1);
    league.set("next", league["next"].num() + untilFreeMatch);
  }
}

int vipMatches(const SampleAccount& club) {
  return tables()["VIP"][static_cast<size_t>(club.info["vip"]["lvl"].toint())]["leagueMatches"].toint();
}

Value countsOf(const SampleAccount& club, const GameServer& server, const Value& league) {
  const Value done = today(club, server)["league"], price = Value::list();
  for (const int one : prices) price.push(one);
  const bool waits = league["free"].num() < freeMatches;
  return {{"free", league["free"]},
          {"r_t", waits ? league["next"].num() - server.now() : 0},
          {"extraMaxCount", vipMatches(club)},
          {"extraCnt", done["vip"].num()},
          {"buy", done["bought"].num()},
          {"l_buy", static_cast<double>(std::size(prices)) - done["bought"].num()},
          {"diamond", price}};
}

Value baseOf(const SampleAccount& club, const GameServer& server) {
  const Value league = leagueOf(club);
  const Value base = Value::joined(countsOf(club, server, league), {{"diff", league["level"]},
                                                                    {"leagueRanking", placeOf(club, league)},
                                                                    {"currScheduleIndex", league["round"]},
                                                                    {"isFinal", league["isFinal"]},
                                                                    {"seasonIncome", league["income"]}});
  if (league["sponsor"].num() > 0) base.set("sponserID", league["sponsor"]);
  if (league.has("before")) base.set("preSeason", league["before"]);
  return base;
}

Value doneToday(const SampleAccount& club, const GameServer& server) {
  const Value day = today(club, server);
  if (!day.has("league")) day.set("league", {{"vip", 0}, {"bought", 0}});
  return day["league"];
}

double earn(const SampleAccount& club, const Value& league, double money) {
  club.give({{"m", money}});
  league.set("income", league["income"].num() + money);
  return money;
}

Value sponsorOf(const Value& league) { return tables().row("Sponsor", league["sponsor"]); }

// ---- A match ----

void takeMatch(const SampleAccount& club, const GameServer& server, const Value& league) {
  const Value done = doneToday(club, server);
  if (league["free"].num() > 0) {
    if (league["free"].num() == freeMatches) league.set("next", server.now() + untilFreeMatch);
    league.set("free", league["free"].num() - 1);
  } else if (done["vip"].num() < vipMatches(club)) {
    done.set("vip", done["vip"].num() + 1);
  } else {
    throw Refused{"You have no matches left today."};
  }
}

// What the buildings do for the income of a home match
Value homeDetail(const Value& buildings) {
  const auto figure = [&](const char* type) {
    return tables()["Building"][type][buildings[type]["lvl"].toint()]["index"][0].num();
  };
  return {{"capacityAudience", figure("Audience")},
          {"rateParking", {{"rate", 0.5 + figure("Parking") / 10'000}, {"wave", 0.95}}},
          {"priceLighting", 10'000 + figure("Lighting")},
          {"priceBoard", 10'000 + figure("Board")},
          {"priceStore", figure("Store")}};
}

double homeIncome(const Value& league, const Value& detail) {
  const double seats = 1 + detail["capacityAudience"].num() / 100'000,
               price =
                   (detail["priceLighting"].num() + detail["priceBoard"].num() + detail["priceStore"].num()) /
                   20'000;
  return std::round(tables().row("League", league["level"])["homeIncome"].num() * seats * price *
                    detail["rateParking"]["rate"].num() * detail["rateParking"]["wave"].num());
}

// Now and then somebody who started may improve for free.
Value freeAdvance(const SampleAccount& club, const Value& league) {
  const Value list = Value::list();
  if (league["wins"].toint() % advanceEvery != 1) return list;
  for (const auto& [position, pcid] : lineUpInUse(club)["init"].entries()) {
    const Value card = club.ownCard(pcid);
    card.set("freeAdvance", card["freeAdvance"].num() + 1);
    list.push({{"pcid", pcid}, {"freeAdvance", 1}});
    break;
  }
  return list;
}

void end(const SampleAccount& club, const Value& league) {
  league.set("isFinal", prizeWaits);
  const Value standing = standingOf(club, league);
  if (standing["pos"] == 0) achieve(club, "leagueTitle");
  if (standing["win"] == rounds) achieve(club, "perfectSeason");
  for (const bool scorers : {true, false})
    if (isOwn(club, bestOf(club, league, scorers)[0]["tid"]))
      achieve(club, scorers ? "topScorer" : "topAssister");
}

Value settle(const SampleAccount& club, const GameServer& server, const Played& played) {
  const Value league = leagueOf(club), number = league["round"], round = league["rounds"][number],
              fixture = fixtureOf(round, ownId(club)), buildings = groundsOf(club, server)["list"];
  const bool isFirst = isOwn(club, fixture["t1"]["id"]), isHome = (fixture["h"] == 1) == isFirst;
  const int before = placeOf(club, league);
  fixture[isFirst ? "t1" : "t2"].set("goal", played.goals());
  fixture[isFirst ? "t2" : "t1"].set("goal", played.against());
  playOthers(club, round, number.toint());

  const Value settlement = {{"winGoals", played.goals() - played.against()},
                            {"currScheduleIndex", number},
                            {"score", round},
                            {"leaguePreRanking", before}};
  if (isHome) {
    const Value detail = homeDetail(buildings);
    settlement.set("buildsLvl", buildings);
    settlement.set("homeDetail", detail);
    settlement.set("homeIncome", earn(club, league, homeIncome(league, detail)));
  }
  if (played.isWon()) {
    league.set("wins", league["wins"].num() + 1);
    settlement.set("freeAdvance", freeAdvance(club, league));
    if (const Value sponsor = sponsorOf(league); sponsor["type"] != paysOnce)
      settlement.set("sponserMoney", earn(club, league, sponsor["reward"].num()));
  }
  league.set("round", number.num() + 1);
  if (number.num() + 1 == rounds) end(club, league);
  return settlement;
}

Value start(const SampleAccount& club, GameServer& server) {
  const Value league = leagueOf(club);
  if (league["sponsor"].num() == 0 || league["isFinal"] != running) throw Refused{"No match is due."};
  takeMatch(club, server, league);
  const Value fixture = fixtureOf(league["rounds"][league["round"]], ownId(club));
  const bool isFirst = isOwn(club, fixture["t1"]["id"]);
  const Value rival = tables()["LeagueTeam"][fixture[isFirst ? "t2" : "t1"]["id"]].clone();
  rival.set("home", (fixture["h"] == 1) == isFirst ? 1 : 0);
  return beginMatch(club, server, matchAgainst(club, rival, "league"),
                    [=, &server](const Played& played) { return settle(club, server, played); });
}

// ---- Around the matches ----

Value sign(const SampleAccount& club, const Value& id) {
  const Value league = leagueOf(club), offers = tables().row("SponsorLvl", league["level"]);
  if (league["sponsor"].num() > 0) throw Refused{"You have a sponsor."};
  for (const auto& [place, offer] : offers.entries()) {
    if (offer["ID"] != id) continue;
    league.set("sponsor", id);
    if (offer["type"] == paysOnce) league.set("fee", offer["reward"]);
    club.player.set("leagueDiff", league["level"]);
    return {};
  }
  throw Refused{"This sponsor doesn't want you."};
}

Value enter(const SampleAccount& club, const GameServer& server) {
  const Value league = leagueOf(club);
  const double fee = league["fee"].num();
  if (fee > 0) earn(club, league, fee);
  league.set("fee", 0);
  const Value next = league["rounds"][std::min(league["round"].toint(), rounds - 1)];
  return {{"base", baseOf(club, server)},
          {"scheduleContent", fixtureOf(next, ownId(club))},
          {"scores", {{"scores", standingsOf(club, league)}}},
          {"sponserMoney", fee}};
}

Value collectPrize(const SampleAccount& club) {
  const Value league = leagueOf(club);
  if (league["isFinal"] != prizeWaits) throw Refused{"There is nothing to collect."};
  const int place = placeOf(club, league);
  const Value prize = tables().row("League", league["level"])["rank" + std::to_string(place + 1) + "Income"];
  league.set("isFinal", over);
  return {{"pos", place},
          {"contents", club.give({{"m", prize}})},
          {"shooter", bestOf(club, league, true)},
          {"assister", bestOf(club, league, false)}};
}

Value beginNext(const SampleAccount& club) {
  const Value league = leagueOf(club), standing = standingOf(club, league);
  if (league["isFinal"] != over) throw Refused{"The season isn't over yet."};
  const int place = standing["pos"].toint(), level = league["level"].toint(),
            change = place < climb            ? 1
                     : place >= clubs - climb ? -1
                                              : 0;
  const Value before = {{"diff", level}};
  for (const char* field : {"score", "pwin", "goal", "pos"}) before.set(field, standing[field]);
  league.set("before", before);
  begin(club, league, std::clamp(level + change, 1, topLevel));
  club.player.set("leagueDiff", league["level"]);
  return {};
}

Value buyMatch(const SampleAccount& club, const GameServer& server) {
  const Value league = leagueOf(club), done = doneToday(club, server);
  const auto bought = static_cast<size_t>(done["bought"].toint());
  if (bought >= std::size(prices)) throw Refused{"You can't buy more today."};
  const Value cost = club.pay("d", prices[bought]);
  done.set("bought", bought + 1);
  league.set("free", league["free"].num() + 1);
  return {{"base", countsOf(club, server, league)}, {"cost", {{"num", cost["num"]}}}};
}

// Among all managers, the player stands where his league puts him.
Value ranksOf(const SampleAccount& club) {
  const Value list = managers(), me = lineOf(club);
  const auto better = std::ranges::count_if(
      list.elements(), [&](const Value& one) { return one["power"].num() > me["power"].num(); });
  list.insert(static_cast<size_t>(better), me);
  for (size_t place = 0; place < list.size(); ++place) {
    list[place].set("id", list[place]["pid"]);
    list[place].set("pos", place);
  }
  return {{"pos", better}, {"rankLeague", list}};
}

SERVE([](const SampleAccount& club, GameServer& server) {
  server.beforeEach([=, &server] {
    if (const Value league = club.remembered("league"); league.has("rounds")) recover(league, server);
  });
  server.counter("leagueLimit", [=]() -> Value {  // no more free matches come back
    const Value league = club.remembered("league");
    return league["sponsor"].num() > 0 && league["free"].num() >= freeMatches ? 1 : 0;
  });
  server.on("league/index", [=, &server](const Value&) -> Value {
    const Value base = baseOf(club, server), rivals = Value::list();
    for (const Value& id : clubsOf(club, base["diff"].toint()))
      if (!isOwn(club, id)) rivals.push({{"id", id}, {"type", "npc"}});
    return {{"base", base}, {"opponentList", rivals}};
  });
  server.on("league/sponsor", [=](const Value& body) { return sign(club, body["id"]); });
  server.on("league/schedule", [=, &server](const Value&) -> Value {
    return {{"base", baseOf(club, server)}, {"list", leagueOf(club)["rounds"]}};
  });
  server.on("league/enter", [=, &server](const Value&) { return enter(club, server); });
  server.on("league/start", [=, &server](const Value&) { return start(club, server); });
  server.on("league/reward", [=](const Value&) { return collectPrize(club); });
  server.on("league/newSeason", [=](const Value&) { return beginNext(club); });
  server.on("league/buy", [=, &server](const Value&) { return buyMatch(club, server); });
  server.on("league/rank", [=](const Value&) { return ranksOf(club); });
  server.on("league/board", [=](const Value& body) -> Value {
    const bool scorers = body["type"] == "shoot";
    return {{scorers ? "shooter" : "assister", bestOf(club, leagueOf(club), scorers)}};
  });
  server.on("league/report", [=, &server](const Value&) -> Value {
    const Value league = leagueOf(club);
    return {{"base", baseOf(club, server)},
            {"shooter", bestOf(club, league, true)},
            {"assister", bestOf(club, league, false)}};
  });
});

}  // namespace

Value leaguePlaceOf(const SampleAccount& club, const Value& pid) {
  const Value all = ranksOf(club)["rankLeague"], league = club.remembered("league");
  for (const Value& one : all.items()) {
    if (one["pid"] != pid) continue;
    const int place = one["pos"].toint();  // among all
    if (!isOwn(club, pid))                 // their league is played elsewhere
      return {{"diff", levelFor(one["power"].num())}, {"pos", place % clubs + 1}, {"totalPos", place + 1}};
    if (league["round"].num() > 0)
      return {{"diff", league["level"]}, {"pos", placeOf(club, league) + 1}, {"totalPos", place + 1}};
  }
  return {};
}

}  // namespace club
