// The bag: opening boxes, and making equipment from fragments
#include "core/Tables.h"
#include "rules/TableConstants.h"
#include "trial/Chance.h"
#include "trial/Serve.h"

namespace club {
namespace {

// ---- Boxes ----

Value contentOf(const Value& row) { return tables()["ItemContent"][row.text()]["contents"]; }

Value open(const TrialClub& club, const Value& id, const Value& choice) {
  const Value row = tables()["Item"][id.text()], options = row["itemContent"], contents = Value::record();
  if (row["usage"].num() != 1 || options.size() == 0) throw Refused{"This item can't be opened."};
  switch (row["newItem"].toint()) {
    case ProbabilityType::Must:
      for (const Value& option : options.items()) addReward(contents, contentOf(option));
      return contents;
    case ProbabilityType::Random: return contentOf(nextInCycle(club, id.text(), options));
    default:
      for (const Value& option : options.items())
        if (option.text() == choice.text()) return contentOf(option);
      throw Refused{"Select one of the items."};
  }
}

Value use(const TrialClub& club, const Value& id, int count, const Value& choice) {
  const Value remainingItem = club.take("item", id, count), total = Value::record();
  for (int i = 0; i < count; ++i) addReward(total, open(club, id, choice));
  return {{"item", remainingItem}, {"contents", club.give(total)}};
}

// ---- Equipment ----

Value makeEquipment(const TrialClub& club, const Value& eid) {
  const int pieceCount = tables()["Equipment"][eid.text()]["pieceNum"].toint();
  const Value pieces = club.take("equipPiece", eid, pieceCount);
  const Value equipment = club.give({{"eqs", makeItemList(eid)}})["eqs"][0];
  return {{"add_equip", {{"eid", eid}, {"num", equipment["num"]}}}, {"del_piece", pieces}};
}

SERVE([](const TrialClub& club, GameServer& server) {
  server.on("store/useItem", [=](const Value& body) {
    return use(club, body["id"], requireCount(body["num"]), body["selectID"]);
  });
  server.on("store/multiUseItem",
            [=](const Value& body) { return use(club, body["id"], itemCount(club, body["id"]), {}); });
  server.on("equip/incorporate", [=](const Value& body) { return makeEquipment(club, body["eid"]); });
  const Value bag = club.modeState("bag", {{"news", 1}});
  server.counter("item", [bag] { return bag["news"]; });
  server.on("item/viewItem", [bag](const Value&) {
    bag.set("news", 0);
    return Value::record();
  });
});

}  // namespace
}  // namespace club
