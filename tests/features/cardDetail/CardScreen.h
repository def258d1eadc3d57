// For tests of a card's screen. The club has a card of quality 4, developed as far as the test needs.
#pragma once

#include "core/Tables.h"
#include "features/cardDetail/Parts.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/account/Stock.h"
#include "support/ClubTest.h"

namespace club::cardDetail {

struct CardScreen : ClubTest {
  static constexpr const char* cid = "Acudim4";

  CardScreen() : ClubTest({.level = 20}) {
    for (const char* forMedals : {"sd", "bs"}) club.info.set(forMedals, 100'000);
    logInAgain();
  }

  CardModel has(const CardLevels& grown = {}, const char* of = cid) {
    const Value record = club.card(of, grown);
    PlayerCardsMapModel().addCardData(record.clone());
    return CardModel::owned(record["pcid"]);
  }
  void openCard(const CardModel& card, int page = 0) {
    open(CardDetail, Value::list({card.getPcid()}), 0, Value(), page);
  }
  // Returns the server's record of the card
  Value kept(const CardModel& card) const {
    for (const Value& record : club.player["cards"].items())
      if (record["pcid"] == card.getPcid()) return record;
    return {};
  }
  void give(const CountStock& stock, const Value& id, int count) {
    const Value total = club.give({{stock.reward, makeItemList(id, count)}})[stock.reward][0];
    stock.setNum(id, total["num"]);
  }
  // Gives the player all equipment that the card still needs.
  void giveEquipment(const CardModel& card) {
    for (const Value& slot : card.getEquips().items())
      if (!slot["isEquip"].isTruthy()) give(EquipsMapModel, slot["eid"], 1);
  }
};

}  // namespace club::cardDetail
