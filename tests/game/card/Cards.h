// A club whose cards a test makes to its needs.
#pragma once

#include <gmock/gmock.h>

#include "game/account/Account.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/card/CardModel.h"
#include "support/Client.h"
#include "trial/TrialClub.h"

namespace club {

struct Cards : testing::Test {
  Client c;
  TrialClub club{1};  // so early that none of the cards that tests name are there
  Cards() { takeAccount(club.reply()); }

  // One more of the manager's own; what the test changes in its record holds.
  CardModel has(const std::string& cid, const CardGrowth& grown = {}) {
    const Value record = club.card(cid, grown);
    PlayerCardsMapModel().addCardData(record);
    return CardModel::own(record["pcid"]);
  }
};

}  // namespace club
