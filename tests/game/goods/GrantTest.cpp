#include "game/account/Account.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/account/PlayerGenericModel.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Stock.h"
#include "game/goods/Grant.h"
#include "support/Client.h"
#include "trial/SampleAccount.h"

namespace club {
namespace {

Value one(const Value& id) { return Value::list({{{"id", id}, {"num", 1}}}); }

TEST(Grant, GoesThroughTheAccountInItsOrder) {
  Client c;
  SampleAccount club;
  takeAccount(club.reply());
  std::vector<std::string_view> told;
  const auto hear = [&told](const auto&... all) {
    (events().addEvent(all, [&told, name = all.name] { told.push_back(name); }), ...);
  };
  hear(ConsumeDiamond, PlayerInfo, PlayerCardsMapModel_AddCardData, PlayerCardsMapModel_UpdateFromReward,
       ItemsMapModel.changed, ItemsMapModel.rewarded, EquipsMapModel.rewarded, EquipPieceMapModel.rewarded,
       PlayerCapacity_Change, PlayerPiecesMapModel.rewarded, CardPastersMapModel.rewarded,
       PasterPiecesMapModel.rewarded, PlayerMedalsMapModel.rewarded);
  events().addEvent(ConsumeDiamond, [] { throw std::runtime_error("broken"); });
  grant(club.give({{"medal", one("1001")},
                   {"redPacket", one(5001)},
                   {"pasterPiece", one(1)},
                   {"paster", one("1")},
                   {"cardPiece", one("Ardoisier4")},
                   {"bagLimit", 10},
                   {"equipPiece", one("1101")},
                   {"eqs", one("1101")},
                   {"item", one(1001)},
                   {"card", one("Ardoisier4")},
                   {"d", 50}}));
  EXPECT_EQ(told, (std::vector<std::string_view>{
                      "ConsumeDiamond", "PlayerInfo", "PlayerInfo", "PlayerCardsMapModel_AddCardData",
                      "PlayerCardsMapModel_UpdateFromReward", "ItemsMapModel_ResetItemNum",
                      "ItemsMapModel_UpdateFromReward", "EquipsMapModel_UpdateFromReward",
                      "EquipPieceMapModel_UpdateFromReward", "PlayerCapacity_Change",
                      "PlayerPiecesMapModel_UpdateFromReward", "CardPastersMapModel_UpdateFromReward",
                      "PasterPiecesMapModel_UpdateFromReward", "ItemsMapModel_ResetItemNum",
                      "MedalsMapModel_UpdateFromReward"}));
  EXPECT_NE(c.errors().find("broken"), std::string::npos);
  told.clear();
  grant(Value::record());
  EXPECT_EQ(told, std::vector<std::string_view>{"PlayerInfo"});
  grant("odd");
  EXPECT_NE(c.errors(), "");
}

}  // namespace
}  // namespace club
