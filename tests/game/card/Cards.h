// A club whose cards a test can define.
#pragma once

#include <gmock/gmock.h>

#include "game/account/PlayerCardsMapModel.h"
#include "game/card/CardModel.h"
#include "support/Account.h"
#include "support/Client.h"
#include "trial/TrialClub.h"

namespace club {

struct Cards : testing::Test {
  Client c;
  TrialClub club{1};  // a low level, so that the club has none of the cards that tests name
  Cards() { applyAccount(club.reply()); }

  // Adds a card to the manager's club. Tests may change its record.
  CardModel add(const std::string& cid, const CardLevels& grown = {}) {
    const Value record = club.card(cid, grown);
    PlayerCardsMapModel().addCardData(record);
    return CardModel::owned(record["pcid"]);
  }
};

}  // namespace club
