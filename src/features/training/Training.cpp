#include "features/training/Training.h"

#include "game/account/PlayerCardsMapModel.h"
#include "game/reports/CustomEvent.h"
#include "game/requests/Shared.h"
#include "host/NativeEvents.h"
#include "host/Session.h"
#include "tessel/ReplyListeners.h"

namespace club::training {
namespace {

void storeAttempts(const Reply& reply) {
  service<Attempts>().reply = reply.val;
  sendSafely(AttemptsChanged);
}

void countAttempt(const Value& gameID) {
  const Value reply = attempts().reply;
  if (!reply.isRecord()) return;
  const bool isQuiz = gameID == findDiscipline(Quiz).gameID;
  const Value record = isQuiz ? reply["question"] : reply;
  const char* const field = isQuiz ? "f_cnt" : "times";
  record.add(field, 1);
  sendSafely(AttemptsChanged);
}

void applyOutcome(const Value& outcome, const Value& gameID) {
  if (const Value card = outcome["cardInfo"]; card.isRecord()) {
    if (outcome.has("pcid")) card.set("pcid", outcome["pcid"]);
    PlayerCardsMapModel().resetCardData(card);
  }
  countAttempt(gameID);
}

LISTEN_TO_REPLIES([](ReplyListeners& on) {
  on.reply[littleGameInfo.path].push_back(storeAttempts);
  for (const char* path : {req::littleGamePlay.path, littleGameSweep.path})
    on.reply[path].push_back([](const Reply& reply) { applyOutcome(reply.val, reply.body["gameID"]); });
  on.reply[littleGameAnswer.path].push_back([](const Reply& reply) {
    const Value settlement = reply.val["settlement"];
    if (settlement.isRecord()) applyOutcome(settlement["result"], findDiscipline(Quiz).gameID);
  });
});

void reportTraining(const Value& gameID) {
  constexpr int trainingCounterId = 5;
  report("Training");
  natevt().trig(native::PelloryBISendCounterCoregame, trainingCounterId, gameID, true);
}

REPORTS({req::littleGamePlay.path, [](const Reply& reply) { reportTraining(reply.body["gameID"]); }},
        {littleGameAnswer.path, [](const Reply& reply) {
           if (reply.val["settlement"].isRecord()) reportTraining(findDiscipline(Quiz).gameID);
         }});

}  // namespace

Attempts attempts() { return service<Attempts>(); }

}  // namespace club::training
