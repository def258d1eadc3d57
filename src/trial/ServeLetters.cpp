// Letters from players: they come as the story goes on, and bring the one who wrote once the club has done
// what he asks for.
#include <algorithm>

#include "core/Tables.h"
#include "trial/Serve.h"

namespace club {
namespace {

constexpr int Unfinished = -1, Finished = 0, Answered = 1;

// ---- What is met ----

bool cleared(const SampleAccount& club, const Value& stage) {
  return club.player["quest"]["list"][stage]["star"].num() > 0;
}

bool isMet(const SampleAccount& club, std::string_view kind, const Value& id) {
  if (kind == "quest") return cleared(club, id);
  if (kind == "journey3")
    return std::ranges::all_of(tables()["QuestBase"][id]["questList"].elements(),
                               [&](const Value& stage) { return cleared(club, stage); });
  return std::ranges::any_of(club.player["cards"].elements(),
                             [&](const Value& card) { return card["cid"] == id; });
}

// What was met once stays so, even if the card is gone.
void judge(const SampleAccount& club, const Value& letter) {
  if (letter["state"].num() != Unfinished) return;
  bool isFinished = true;
  for (const auto& [kind, wanted] : tables()["Letter"][letter["ID"]]["finishCondition"].entries())
    for (const Value& id : wanted.items()) {
      const Value met = letter["cond"][kind];
      if (met.has(id)) continue;
      if (!isMet(club, kind.view(), id))
        isFinished = false;
      else if (met.isRecord())
        met.set(id, 1);
      else
        letter["cond"].set(kind, Value::record({{id, 1}}));
    }
  if (isFinished) letter.set("state", Finished);
}

// ---- The list, which the login tells, too ----

Value lettersOf(const SampleAccount& club) {
  const Value list = club.player["letter"]["list"];
  for (const auto& [id, row] : tables()["Letter"].entries()) {
    const bool has = std::ranges::any_of(list.elements(), [&](const Value& one) { return one["ID"] == id; });
    if (!has && cleared(club, row["openCondition"]["quest"]))
      list.push({{"ID", id}, {"state", Unfinished}, {"read", 0}, {"cond", Value::record()}});
  }
  for (const Value& letter : list.items()) judge(club, letter);
  return list;
}

Value letterOf(const SampleAccount& club, const Value& id) {
  for (const Value& letter : lettersOf(club).items())
    if (letter["ID"] == id) return letter;
  throw Refused{"There is no such letter."};
}

Value answerTo(const SampleAccount& club, const Value& letter) {
  if (letter["state"].num() == Unfinished) throw Refused{"Not all that the letter asks for is done."};
  if (letter["state"].num() == Answered) throw Refused{"You have answered this letter."};
  letter.set("state", Answered);
  return {{"gift", club.give(tables()["Letter"][letter["ID"]]["contents"])}};
}

double count(const SampleAccount& club, bool unread, bool finished) {
  return static_cast<double>(std::ranges::count_if(lettersOf(club).elements(), [&](const Value& letter) {
    return (unread && !letter["read"].truth()) || (finished && letter["state"].num() == Finished);
  }));
}

SERVE([](const SampleAccount& club, GameServer& server) {
  const Value told = club.remembered("letters");  // how many the player has seen in the list
  server.counter("letter", [=]() -> Value { return count(club, true, true); });
  server.counter("letterUnread", [=]() -> Value { return count(club, true, false); });
  for (const char* name : {"letterFinish", "letterUnReceive"})
    server.counter(name, [=]() -> Value { return count(club, false, true); });
  server.counter("letterOpen", [=]() -> Value {
    return static_cast<double>(lettersOf(club).size()) > told["seen"].num() ? 1 : 0;
  });
  server.on("letter/info", [=](const Value&) -> Value {
    const Value list = lettersOf(club);
    told.set("seen", list.size());
    return {{"list", list}};
  });
  server.on("letter/read", [=](const Value& body) {
    letterOf(club, body["ID"]).set("read", 1);
    return Value::record();
  });
  server.on("letter/receive", [=](const Value& body) { return answerTo(club, letterOf(club, body["ID"])); });
});

}  // namespace
}  // namespace club
