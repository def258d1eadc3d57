#include "game/account/PlayerCardsMapModel.h"
#include "game/account/PlayerGenericModel.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Stock.h"
#include "game/items/Grant.h"
#include "support/Account.h"
#include "support/Client.h"
#include "trial/TrialClub.h"

namespace club {
namespace {

TEST(Grant, AnnouncesAccountChangesInAFixedOrder) {
  Client c;
  TrialClub club;
  applyAccount(club.reply());
  std::vector<std::string_view> told;
  const auto hear = [&told](const auto&... all) {
    (events().addEvent(all, [&told, name = all.name] { told.push_back(name); }), ...);
  };
  hear(ConsumeDiamond, PlayerInfo, PlayerCardsMapModel_AddCardData, ItemsMapModel.changed,
       EquipsMapModel.changed, EquipPieceMapModel.changed, PlayerCapacity_Change,
       PlayerPiecesMapModel.changed, CardPastersMapModel.changed, PasterPiecesMapModel.changed,
       PlayerMedalsMapModel.changed);
  events().addEvent(ConsumeDiamond, [] { throw std::runtime_error("broken"); });
  grant(club.give({{"medal", makeItemList("1001")},
                   {"redPacket", makeItemList(5001)},
                   {"pasterPiece", makeItemList(1)},
                   {"paster", makeItemList("1")},
                   {"cardPiece", makeItemList("Ardoisier4")},
                   {"bagLimit", 10},
                   {"equipPiece", makeItemList("1101")},
                   {"eqs", makeItemList("1101")},
                   {"item", makeItemList(1001)},
                   {"card", makeItemList("Ardoisier4")},
                   {"d", 50}}));
  EXPECT_EQ(
      told,
      (std::vector<std::string_view>{
          "ConsumeDiamond", "PlayerInfo", "PlayerInfo", "PlayerCardsMapModel_AddCardData",
          "ItemsMapModel_ResetItemNum", "EquipsMapModel_ResetEquipNum", "EquipPieceMapModel_ResetItemNum",
          "PlayerCapacity_Change", "PlayerPiecesMapModel_Touched", "CardPastersMapModel_Touched",
          "PasterPiecesMapModel_Touched", "ItemsMapModel_ResetItemNum", "MedalsMapModel_Touched"}));
  EXPECT_NE(c.errors().find("broken"), std::string::npos);
  told.clear();
  grant(Value::record());
  EXPECT_EQ(told, std::vector<std::string_view>{"PlayerInfo"});
  grant("odd");
  EXPECT_NE(c.errors(), "");
}

}  // namespace
}  // namespace club
