#include "features/letters/Letters.h"

#include <algorithm>

#include "core/Tables.h"
#include "game/reports/CustomEvent.h"
#include "game/requests/Shared.h"
#include "rules/AccountConstants.h"
#include "tessel/ReplyListeners.h"
#include "tessel/StoreKeys.h"

namespace club::letters {
namespace {

void takeList(const Value& list) {
  if (!list.isList()) return;
  stored::FootballerLetters.set(list);
  sendSafely(Changed);
}

// Moves the answered letter to the end of the list.
void takeAnswer(const Reply& reply) {
  const Value list = stored::FootballerLetters.get();
  if (reply.val.size() == 0 || !list.isList()) return;
  const auto found = std::ranges::find(list.elements(), reply.body["ID"].text(),
                                       [](const Value& record) { return record["ID"].text(); });
  if (found == list.elements().end()) return;
  const Value letter = list.take(found - list.elements().begin());
  letter.set("state", LetterState::Answered);
  list.push(letter);
  sendSafely(Changed);
}

void takeRead(const Reply& reply) {
  const Letter letter = find(reply.body["ID"]);
  if (letter.record.isRecord()) letter.record.set("read", 1);
  sendSafely(Changed);
}

LISTEN_TO_REPLIES([](ReplyListeners& on) {
  on.reply["player"].push_back([](const Reply& reply) { takeList(reply.val["letter"]["list"]); });
  on.reply[req::playerLetterInfo.path].push_back([](const Reply& reply) { takeList(reply.val["list"]); });
  on.reply[playerLetterRead.path].push_back(takeRead);
  on.reply[playerLetterReceiveReward.path].push_back(takeAnswer);
});

REPORTS({playerLetterReceiveReward.path,
         [](const Reply& reply) { reportGains(reply.val["gift"], "2", "4"); }});

}  // namespace

Value Letter::row() const { return tables()["Letter"][id().text()]; }

std::vector<Condition> Letter::conditions() const {
  std::vector<Condition> all;
  for (const std::string_view kind : {"journey3", "quest", "card"})
    for (const Value& requiredId : row()["finishCondition"][kind].items())
      all.push_back({kind, requiredId.text(), record["cond"][kind].has(requiredId.text())});
  return all;
}

Progress progressOf(const Letter& letter) {
  const std::vector<Condition> all = letter.conditions();
  return {static_cast<int>(std::ranges::count_if(all, &Condition::isMet)), static_cast<int>(all.size())};
}

std::vector<Letter> all() {
  std::vector<Letter> letters;
  for (const Value& record : stored::FootballerLetters.get().items())
    if (const Letter letter{record}; letter.row().isRecord()) letters.push_back(letter);
  return letters;
}

Letter find(const Value& id) {
  for (const Letter& letter : all())
    if (letter.id().text() == id.text()) return letter;
  return {};
}

}  // namespace club::letters
