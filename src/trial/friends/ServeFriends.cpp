// Friends, gifts of energy, and friendly matches
#include "libs/Text.h"
#include "rules/GameRules.h"
#include "trial/Serve.h"
#include "trial/honours/Honours.h"

namespace club {
namespace {

constexpr size_t friendsLimit = 50;
constexpr size_t maxRecords = 20, maxGifts = 60;
constexpr int energyPerGift = 5;
constexpr const char* applicants[] = {"manager31", "manager34", "manager37"};

struct FriendList {
  TrialClub club;
  GameServer& server;
  Value state, friends = state["friends"], requests = state["requests"], gifts = state["gifts"],
               records = state["records"];

  std::string newId() const { return state.add("lastId", 1).text(); }
};

void keepLatest(const Value& records, size_t count) {
  while (records.size() > count) takeOldest(records);
}

Value initialState(const TrialClub& club) {
  const Value requests = Value::record();
  for (const char* pid : applicants) requests.set(pid, club.now());
  return {{"friends", Value::record()},
          {"requests", requests},
          {"gifts", Value::record()},
          {"records", Value::record()},
          {"news", 0}};
}

// ---- Friendships ----

void befriend(const FriendList& list, const Value& pid) {
  if (list.friends.has(pid)) return;
  if (list.friends.size() >= friendsLimit) throw Refused{"Your friends list is full. Remove a friend first."};
  requireExistingManager(pid);
  list.friends.set(pid, Value::record());
  list.requests.take(pid);
  list.club.info.set("friendsCount", list.friends.size());
}

// Other managers accept at once.
Value sendRequests(const FriendList& list, const Value& rows) {
  for (const Value& manager : rows.items()) {
    if (list.friends.has(manager["pid"])) continue;
    befriend(list, manager["pid"]);
    list.state.add("news", 1);
  }
  return {{"ok", true}};
}

Value search(const FriendList& list, const Value& body) {
  const Value results = Value::record(), candidates = managers();
  const std::string name = toLowerCase(body["name"].text());
  int count = 0;
  for (const Value& manager : candidates.items()) {
    if (manager["sid"].text() != body["sid"].text() || list.friends.has(manager["pid"]) ||
        toLowerCase(manager["name"].text()).find(name) == std::string::npos)
      continue;
    if (++count <= friends::maxSearchResults) results.set(manager["pid"], manager);
  }
  return {{"list", results}, {"count", count}};
}

Value remove(const FriendList& list, const Value& pid) {
  if (list.friends.take(pid).isAbsent()) throw Refused{"You aren't friends with this manager."};
  list.club.info.set("friendsCount", list.friends.size());
  return Value::record();
}

void serveFriendship(const FriendList& list) {
  GameServer& server = list.server;
  server.on("friends/find", [=](const Value& body) { return search(list, body); });
  server.on("friends/request", [=](const Value& body) { return sendRequests(list, body["pidArray"]); });
  server.on("friends/listRequest", [=](const Value&) -> Value {
    const Value requests = Value::record();
    for (const auto& [pid, since] : list.requests.entries())
      requests.set(pid, Value::joinDisjointRecords(managerRow(pid), {{"c_t", since}}));
    return requests;
  });
  server.on("friends/accept", [=](const Value& body) -> Value {
    if (!list.requests.has(body["pid"])) throw Refused{"This friend request no longer exists."};
    befriend(list, body["pid"]);
    return Value::record({{body["pid"], managerRow(body["pid"])}});
  });
  server.on("friends/reject", [=](const Value& body) -> Value {
    if (list.requests.take(body["pid"]).isAbsent()) throw Refused{"This friend request no longer exists."};
    return Value::list({body["pid"]});
  });
  server.on("friends/remove", [=](const Value& body) { return remove(list, body["pid"]); });
  server.counter("friendReq", [=] { return Value(list.requests.size()); });
  server.counter("friendAcp", [=] { return list.state["news"]; });
}

// ---- Gifts of energy ----

bool hasGivenTo(const FriendList& list, const Value& pid) {
  return today(list.club, "friends")["given"][pid].isTruthy();
}

int giftsLeft(const FriendList& list) {
  return friends::giftsPerDay - static_cast<int>(today(list.club, "friends")["given"].size());
}

// The friend sends a gift back at once.
void exchangeGifts(const FriendList& list, const Value& pid) {
  today(list.club, "friends").ensureRecordAt("given").set(pid, true);
  list.gifts.set(list.newId(), {{"pid", pid}, {"c_t", list.club.now()}});
  keepLatest(list.gifts, maxGifts);
}

Value donate(const FriendList& list, const Value& pids) {
  for (const Value& pid : pids.items()) exchangeGifts(list, pid);
  return {{"contents", list.club.give({{"fp", pids.size()}})}, {"limit", giftsLeft(list)}, {"pids", pids}};
}

Value donateToOne(const FriendList& list, const Value& pid) {
  if (!list.friends.has(pid)) throw Refused{"You aren't friends with this manager."};
  if (hasGivenTo(list, pid) || giftsLeft(list) <= 0)
    throw Refused{"You can't send this friend any more energy today."};
  return donate(list, Value::list({pid}));
}

Value donateToAll(const FriendList& list) {
  const Value pids = Value::list();
  for (const auto& [pid, friendship] : list.friends.entries())
    if (!hasGivenTo(list, pid) && static_cast<int>(pids.size()) < giftsLeft(list)) pids.push(pid);
  if (pids.size() == 0) throw Refused{"You can't send any more energy today."};
  list.server.countAction("friends/donateSp", static_cast<double>(pids.size()));
  return donate(list, pids);
}

Value receive(const FriendList& list, const Value& body) {
  const Value dayRecord = today(list.club, "friends"), received = Value::list();
  const bool takesAll = body["type"].num() == 1;
  for (const auto& [id, gift] : list.gifts.entries())
    if ((takesAll || id == body["id"].text()) && dayRecord["received"].num() < friends::giftsPerDay) {
      received.push(id);
      dayRecord.add("received", 1);
    }
  if (received.size() == 0) throw Refused{"You can't collect any more gifts today."};
  for (const Value& id : received.items()) list.gifts.take(id);
  const double energy = energyPerGift * static_cast<double>(received.size());
  list.club.info.add("sp", energy);
  const Value reply = {{"received", received}, {"limit", dayRecord["received"]}};
  if (takesAll)
    reply.set("sp", energy);
  else
    reply.set("contents", {{"sp", energy}});
  return reply;
}

void serveGifts(const FriendList& list) {
  GameServer& server = list.server;
  server.on("friends/index", [=](const Value&) -> Value {
    const Value mails = Value::list(), senders = Value::record();
    for (const auto& [id, gift] : list.gifts.entries()) {
      mails.push(Value::joinDisjointRecords(gift, {{"id", id}}));
      senders.set(gift["pid"], managerRow(gift["pid"]));
    }
    return {{"friendsCount", list.friends.size()},
            {"friendsLimit", friendsLimit},
            {"receiveLimit", today(list.club, "friends")["received"].num()},
            {"mails", mails},
            {"friends", senders}};
  });
  server.on("friends/listFriends", [=](const Value&) -> Value {
    const Value friends = Value::record();
    for (const auto& [pid, friendship] : list.friends.entries())
      friends.set(pid,
                  Value::joinDisjointRecords(managerRow(pid), {{"donate", hasGivenTo(list, pid) ? 1 : 0}}));
    list.state.set("news", 0);
    return {{"friends", friends}, {"donateLimit", giftsLeft(list)}};
  });
  server.on("friends/donateSp", [=](const Value& body) { return donateToOne(list, body["pid"]); });
  server.on("friends/donateSpAll", [=](const Value&) { return donateToAll(list); });
  server.on("friends/receiveSp", [=](const Value& body) { return receive(list, body); });
  server.counter("friendSp", [=] { return Value(list.gifts.size()); });
}

// ---- Friendly matches ----

Value saveResult(const FriendList& list, const Value& pid, const PlayedMatch& played) {
  if (played.isWon()) recordAchievement(list.club, "friendly");
  list.records.set(list.newId(), {{"home", 1},
                                  {"homeScore", played.goalsFor()},
                                  {"awayScore", played.goalsAgainst()},
                                  {"c_t", list.club.now()},
                                  {"version", played.request["version"]},
                                  {"opponent", managerRow(pid)},
                                  {"match", played.recording()},
                                  {"isNew", true}});
  keepLatest(list.records, maxRecords);
  return Value::record();
}

int unseenMatchCount(const FriendList& list) {
  int count = 0;
  for (const auto& [id, record] : list.records.entries()) count += record["isNew"].isTruthy();
  return count;
}

void serveMatches(const FriendList& list) {
  GameServer& server = list.server;
  server.on("friends/match", [=, &server](const Value& body) {
    const Value pid = body["pid"];
    if (!list.friends.has(pid)) throw Refused{"You aren't friends with this manager."};
    return beginMatch(list.club, server, matchAgainst(list.club, clubOf(pid), match::MatchType::FRIEND),
                      [=](const PlayedMatch& played) { return saveResult(list, pid, played); });
  });
  server.on("friends/listRecords", [=](const Value&) -> Value {
    const Value rows = Value::record();
    for (const auto& [id, record] : list.records.entries()) {
      record.set("isNew", false);
      const Value row = record.clone();
      row.take("match");
      row.set("vid", id);
      rows.set(id, row);
    }
    return rows;
  });
  server.on("friends/video", [=](const Value& body) -> Value {
    return replayOf(list.records[body["videoID"].text()]["match"]);
  });
  server.on("friends/delRecord", [=](const Value& body) -> Value {
    const Value deletedIds = Value::list();
    for (const auto& [id, record] : list.records.entries())
      if (body["type"].num() == 1 || id == body["id"].text()) deletedIds.push(id);
    for (const Value& id : deletedIds.items()) list.records.take(id);
    return deletedIds;
  });
  server.counter("friendMatch", [=] { return Value(unseenMatchCount(list)); });
}

SERVE([](const TrialClub& club, GameServer& server) {
  const FriendList list{club, server, club.modeState("friends", initialState(club))};
  server.counter("friend", [=]() -> Value {
    return static_cast<double>(list.requests.size() + list.gifts.size()) + list.state["news"].num() +
           unseenMatchCount(list);
  });
  serveFriendship(list);
  serveGifts(list);
  serveMatches(list);
});

}  // namespace
}  // namespace club
