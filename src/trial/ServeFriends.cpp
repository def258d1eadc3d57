// Friends. Whoever is asked accepts at once, and some apply themselves. They give back the energy that they get.
#include "core/GameRules.h"
#include "trial/Honours.h"
#include "trial/Serve.h"

namespace club {
namespace {

constexpr size_t friendsLimit = 50;
constexpr size_t recordsKept = 20, giftsKept = 60;
constexpr int giftsADay = 30, energyOfAGift = 5;
constexpr const char* applicants[] = {"manager31", "manager34", "manager37"};

// `friends` and `requests` by `pid`, `gifts` by their own id, `records` of friendly matches by theirs
struct Circle {
  TrialClub club;
  GameServer& server;
  Value state, friends = state["friends"], requests = state["requests"], gifts = state["gifts"],
               records = state["records"];

  std::string newId() const { return state.add("lastId", 1).text(); }
};

// Records have growing ids: the first is the oldest.
void keepLatest(const Value& records, size_t count) {
  while (records.size() > count) records.take((*records.entries().begin()).key);
}

Value firstCircle(const TrialClub& club) {
  const Value requests = Value::record();
  for (const char* pid : applicants) requests.set(pid, club.now());
  return {{"friends", Value::record()},
          {"requests", requests},
          {"gifts", Value::record()},
          {"records", Value::record()},
          {"news", 0}};
}

// ---- Who is a friend ----

void befriend(const Circle& of, const Value& pid) {
  if (of.friends.has(pid)) return;
  if (of.friends.size() >= friendsLimit) throw Refused{"You have too many friends."};
  requireManager(pid);
  of.friends.set(pid, Value::record());
  of.requests.set(pid, {});
  of.club.info.set("friendsCount", of.friends.size());
}

Value request(const Circle& of, const Value& request) {
  for (const Value& one : request.items()) {
    if (of.friends.has(one["pid"])) continue;
    befriend(of, one["pid"]);
    of.state.add("news", 1);
  }
  return {{"ok", true}};
}

Value found(const Circle& of, const Value& body) {
  const Value list = Value::record(), all = managers();
  int count = 0;
  for (const Value& one : all.items()) {
    if (one["sid"].text() != body["sid"].text() || of.friends.has(one["pid"]) ||
        one["name"].text().find(body["name"].text()) == std::string::npos)
      continue;
    if (++count <= friends::maxSearchResults) list.set(one["pid"], one);
  }
  return {{"list", list}, {"count", count}};
}

Value remove(const Circle& of, const Value& pid) {
  if (of.friends.take(pid).isAbsent()) throw Refused{"You aren't friends."};
  of.club.info.set("friendsCount", of.friends.size());
  return Value::record();
}

void serveFriendship(const Circle& of) {
  GameServer& server = of.server;
  server.on("friends/find", [=](const Value& body) { return found(of, body); });
  server.on("friends/request", [=](const Value& body) { return request(of, body["pidArray"]); });
  server.on("friends/listRequest", [=](const Value&) -> Value {
    const Value all = Value::record();
    for (const auto& [pid, since] : of.requests.entries())
      all.set(pid, Value::joined(managerRow(pid), {{"c_t", since}}));
    return all;
  });
  server.on("friends/accept", [=](const Value& body) -> Value {
    if (!of.requests.has(body["pid"])) throw Refused{"This application no longer exists."};
    befriend(of, body["pid"]);
    return Value::record({{body["pid"], managerRow(body["pid"])}});
  });
  server.on("friends/reject", [=](const Value& body) -> Value {
    if (of.requests.take(body["pid"]).isAbsent()) throw Refused{"This application no longer exists."};
    return Value::list({body["pid"]});
  });
  server.on("friends/remove", [=](const Value& body) { return remove(of, body["pid"]); });
  server.counter("friendReq", [=] { return Value(of.requests.size()); });
  server.counter("friendAcp", [=] { return of.state["news"]; });
}

// ---- Energy, to and fro ----

bool isGiven(const Circle& of, const Value& pid) { return today(of.club)["given"][pid].isTrue(); }

Value giftsLeft(const Circle& of) { return giftsADay - static_cast<int>(today(of.club)["given"].size()); }

void give(const Circle& of, const Value& pid) {
  const Value done = today(of.club);
  done.recordAt("given").set(pid, true);
  of.gifts.set(of.newId(), {{"pid", pid}, {"c_t", of.club.now()}});
  keepLatest(of.gifts, giftsKept);
}

Value donate(const Circle& of, const Value& pids) {
  for (const Value& pid : pids.items()) give(of, pid);
  return {{"contents", of.club.give({{"fp", pids.size()}})}, {"limit", giftsLeft(of)}, {"pids", pids}};
}

Value donateToOne(const Circle& of, const Value& pid) {
  if (!of.friends.has(pid)) throw Refused{"You aren't friends."};
  if (isGiven(of, pid) || giftsLeft(of).num() <= 0) throw Refused{"You have reached today's limit."};
  return donate(of, Value::list({pid}));
}

Value donateToAll(const Circle& of) {
  const Value pids = Value::list();
  for (const auto& [pid, since] : of.friends.entries())
    if (!isGiven(of, pid) && static_cast<double>(pids.size()) < giftsLeft(of).num()) pids.push(pid);
  of.server.countDeed("friends/donateSp", static_cast<double>(pids.size()));
  return donate(of, pids);
}

Value receive(const Circle& of, const Value& body) {
  const Value done = today(of.club), received = Value::list();
  const bool takesAll = body["type"].num() == 1;
  for (const auto& [id, gift] : of.gifts.entries())
    if ((takesAll || id == body["id"].text()) && done["received"].num() < giftsADay) {
      received.push(id);
      done.add("received", 1);
    }
  if (received.size() == 0) throw Refused{"There is nothing to receive today."};
  for (const Value& id : received.items()) of.gifts.set(id, {});
  const double energy = energyOfAGift * static_cast<double>(received.size());
  of.club.info.add("sp", energy);
  const Value answer = {{"received", received}, {"limit", done["received"]}};
  if (takesAll)
    answer.set("sp", energy);
  else
    answer.set("contents", {{"sp", energy}});
  return answer;
}

void serveGifts(const Circle& of) {
  GameServer& server = of.server;
  server.on("friends/index", [=](const Value&) -> Value {
    const Value mails = Value::list(), senders = Value::record();
    for (const auto& [id, gift] : of.gifts.entries()) {
      mails.push(Value::joined(gift, {{"id", id}}));
      senders.set(gift["pid"], managerRow(gift["pid"]));
    }
    return {{"friendsCount", of.friends.size()},
            {"friendsLimit", friendsLimit},
            {"receiveLimit", today(of.club)["received"].num()},
            {"mails", mails},
            {"friends", senders}};
  });
  server.on("friends/listFriends", [=](const Value&) -> Value {
    const Value all = Value::record();
    for (const auto& [pid, since] : of.friends.entries())
      all.set(pid, Value::joined(managerRow(pid), {{"donate", isGiven(of, pid) ? 1 : 0}}));
    of.state.set("news", 0);
    return {{"friends", all}, {"donateLimit", giftsLeft(of)}};
  });
  server.on("friends/donateSp", [=](const Value& body) { return donateToOne(of, body["pid"]); });
  server.on("friends/donateSpAll", [=](const Value&) { return donateToAll(of); });
  server.on("friends/receiveSp", [=](const Value& body) { return receive(of, body); });
  server.counter("friendSp", [=] { return Value(of.gifts.size()); });
}

// ---- Friendly matches ----

Value keep(const Circle& of, const Value& pid, const Played& played) {
  if (played.isWon()) recordAchievement(of.club, "friendly");
  of.records.set(of.newId(), {{"home", 1},
                              {"homeScore", played.goalsFor()},
                              {"awayScore", played.goalsAgainst()},
                              {"c_t", of.club.now()},
                              {"version", played.request["version"]},
                              {"opponent", managerRow(pid)},
                              {"match", played.video()},
                              {"isNew", true}});
  keepLatest(of.records, recordsKept);
  return Value::record();
}

int unseenMatchCount(const Circle& of) {
  int count = 0;
  for (const auto& [id, record] : of.records.entries()) count += record["isNew"].isTrue();
  return count;
}

void serveMatches(const Circle& of) {
  GameServer& server = of.server;
  server.on("friends/match", [=, &server](const Value& body) {
    const Value pid = body["pid"];
    if (!of.friends.has(pid)) throw Refused{"You aren't friends."};
    return beginMatch(of.club, server, matchAgainst(of.club, clubOf(pid), "friend"),
                      [=](const Played& played) { return keep(of, pid, played); });
  });
  server.on("friends/listRecords", [=](const Value&) -> Value {
    const Value all = Value::record();
    for (const auto& [id, record] : of.records.entries()) {
      record.set("isNew", false);
      const Value line = record.clone();
      line.take("match");
      line.set("vid", id);
      all.set(id, line);
    }
    return all;
  });
  server.on("friends/video", [=](const Value& body) -> Value {
    return replayOf(of.records[body["videoID"].text()]["match"]);
  });
  server.on("friends/delRecord", [=](const Value& body) -> Value {
    const Value gone = Value::list();
    for (const auto& [id, record] : of.records.entries())
      if (body["type"].num() == 1 || id == body["id"].text()) gone.push(id);
    for (const Value& id : gone.items()) of.records.set(id, {});
    return gone;
  });
  server.counter("friendMatch", [=] { return Value(unseenMatchCount(of)); });
}

SERVE([](const TrialClub& club, GameServer& server) {
  const Circle circle{club, server, club.modeState("friends", firstCircle(club))};
  server.counter("friend", [=]() -> Value {  // all that waits among friends
    return static_cast<double>(circle.requests.size() + circle.gifts.size()) + circle.state["news"].num() +
           unseenMatchCount(circle);
  });
  serveFriendship(circle);
  serveGifts(circle);
  serveMatches(circle);
});

}  // namespace
}  // namespace club
