// Letters from footballers who want to join the club
#include <algorithm>

#include "core/Tables.h"
#include "rules/AccountConstants.h"
#include "trial/Serve.h"
#include "trial/story/Story.h"

namespace club {
using namespace LetterState;

namespace {

// ---- Conditions ----

bool isMet(const TrialClub& club, const Value& players, std::string_view kind, const Value& id) {
  if (kind == "quest") return hasCleared(club, id);
  if (kind == "journey3")
    return std::ranges::all_of(tables()["QuestBase"][id]["questList"].elements(),
                               [&](const Value& stage) { return hasCleared(club, stage); });
  return players.has(id);
}

// A condition stays met even if the player later sells a required card.
void updateState(const TrialClub& club, const Value& players, const Value& letter) {
  if (letter["state"].num() != ConditionsNotMet) return;
  bool isFinished = true;
  for (const auto& [kind, ids] : tables()["Letter"][letter["ID"]]["finishCondition"].entries())
    for (const Value& id : ids.items()) {
      const Value metConditions = letter["cond"].ensureRecordAt(kind);
      if (metConditions.has(id)) continue;
      if (!isMet(club, players, kind.view(), id))
        isFinished = false;
      else
        metConditions.set(id, 1);
    }
  if (isFinished) letter.set("state", ConditionsMet);
}

// ---- The list, which the login also returns ----

Value updatedLettersOf(const TrialClub& club) {
  const Value list = club.player["letter"]["list"];
  for (const auto& [id, row] : tables()["Letter"].entries()) {
    const bool hasLetter =
        std::ranges::any_of(list.elements(), [&](const Value& letter) { return letter["ID"] == id; });
    if (!hasLetter && hasCleared(club, row["openCondition"]["quest"]))
      list.push({{"ID", id}, {"state", ConditionsNotMet}, {"read", 0}, {"cond", Value::record()}});
  }
  const Value players = club.players();
  for (const Value& letter : list.items()) updateState(club, players, letter);
  return list;
}

Value letterOf(const TrialClub& club, const Value& id) {
  for (const Value& letter : updatedLettersOf(club).items())
    if (letter["ID"] == id) return letter;
  throw Refused{"This letter doesn't exist."};
}

Value replyTo(const TrialClub& club, const Value& letter) {
  if (letter["state"].num() == ConditionsNotMet) throw Refused{"Meet all of the letter's conditions first."};
  if (letter["state"].num() == Answered) throw Refused{"You have already answered this letter."};
  letter.set("state", Answered);
  return {{"gift", club.give(tables()["Letter"][letter["ID"]]["contents"])}};
}

Value counts(const TrialClub& club, const Value& seenCount) {
  const Value list = updatedLettersOf(club);
  int unreadCount = 0, finishedCount = 0, waitingCount = 0;
  for (const Value& letter : list.items()) {
    const bool isUnread = !letter["read"].isTruthy(), isFinished = letter["state"].num() == ConditionsMet;
    unreadCount += isUnread;
    finishedCount += isFinished;
    waitingCount += isUnread || isFinished;
  }
  return {{"letter", waitingCount},
          {"letterUnread", unreadCount},
          {"letterFinish", finishedCount},
          {"letterUnReceive", finishedCount},
          {"letterOpen", static_cast<double>(list.size()) > seenCount.num() ? 1 : 0}};
}

SERVE([](const TrialClub& club, GameServer& server) {
  const Value state = club.modeState("letters");
  server.counters([=] { return counts(club, state["seen"]); });
  server.on("letter/info", [=](const Value&) -> Value {
    const Value list = updatedLettersOf(club);
    state.set("seen", list.size());
    return {{"list", list}};
  });
  server.on("letter/read", [=](const Value& body) {
    letterOf(club, body["ID"]).set("read", 1);
    return Value::record();
  });
  server.on("letter/receive", [=](const Value& body) { return replyTo(club, letterOf(club, body["ID"])); });
});

}  // namespace
}  // namespace club
