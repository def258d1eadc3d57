#include "features/training/Training.h"

#include "game/account/PlayerCardsMapModel.h"
#include "game/reports/CustomEvent.h"
#include "game/requests/Quest.h"
#include "host/NativeEvents.h"
#include "host/Session.h"
#include "tessel/RequestListeners.h"

namespace club::training {
namespace {

void takeTries(const Reply& told) {
  service<Tries>().reply = told.val;
  announce(AttemptsChanged);
}

void countTry(const Value& gameID) {
  const Value reply = tries().reply;
  if (!reply.isRecord()) return;
  const bool isQuiz = gameID == findDiscipline(Quiz).gameID;
  const Value counted = isQuiz ? reply["question"] : reply;
  const char* const used = isQuiz ? "f_cnt" : "times";
  counted.add(used, 1);
  announce(AttemptsChanged);
}

void takeOutcome(const Value& outcome, const Value& gameID) {
  if (const Value card = outcome["cardInfo"]; card.isRecord()) {
    // The quiz's reply has the card's id outside the card's record
    if (outcome.has("pcid")) card.set("pcid", outcome["pcid"]);
    PlayerCardsMapModel().resetCardData(card);
  }
  countTry(gameID);
}

LISTEN_TO_REQUESTS([](RequestListeners& on) {
  on.reply[req::littleGameInfo.path].push_back(takeTries);
  for (const char* path : {req::littleGamePlay.path, req::littleGameSweep.path})
    on.reply[path].push_back([](const Reply& done) { takeOutcome(done.val, done.body["gameID"]); });
  on.reply[req::littleGameAnswer.path].push_back([](const Reply& answered) {
    const Value settled = answered.val["settlement"];
    if (settled.isRecord()) takeOutcome(settled["result"], findDiscipline(Quiz).gameID);
  });
});

void reportTraining(const Value& gameID) {
  constexpr int counter = 5;
  report("Training");
  natevt().trig(native::PelloryBISendCounterCoregame, counter, gameID, true);
}

REPORTS({req::littleGamePlay.path, [](const Reply& played) { reportTraining(played.body["gameID"]); }},
        {req::littleGameAnswer.path, [](const Reply& answered) {
           if (answered.val["settlement"].isRecord()) reportTraining(findDiscipline(Quiz).gameID);
         }});

}  // namespace

Tries tries() { return service<Tries>(); }

}  // namespace club::training
