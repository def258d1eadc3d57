// After a reward by the trial server, the client must have the same club as after its next login.
#include <gmock/gmock.h>

#include "game/items/Grant.h"
#include "game/items/Kinds.h"
#include "libs/Json.h"
#include "support/Account.h"
#include "support/Client.h"
#include "tessel/StoreKeys.h"
#include "trial/ReplyFormat.h"
#include "trial/TrialClub.h"

namespace club {
namespace {

const StoreKey* const kept[] = {
    &stored::PlayerInfo,      &stored::PlayerCardsByPcid,   &stored::CardPcidsByCid,
    &stored::ItemsInBag,      &stored::EquipmentInBag,      &stored::EquipPiece,
    &stored::RedPacketsInBag, &stored::PlayerCardPieces,    &stored::StickersInBag,
    &stored::MedalsInBag,     &stored::PlayerStickerPieces, &stored::MiscPlayerData};

// Replies contain the gain in some records. The account doesn't store it.
Value withoutGains(const Value& map) {
  const Value all = formatted(map);
  for (const auto& [key, record] : all.entries())
    if (record.isRecord()) record.set("add", {});
  return all;
}

TEST(Rewards, TheClientsAccountMatchesTheServersAfterEachReward) {
  Client c;
  TrialClub club;
  applyAccount(club.reply());
  const Value rewards[] = {
      {{"d", 50}, {"m", 300}, {"sp", 5}, {"exp", 5000}, {"bagLimit", 2}, {"csp", 1}, {"lp", 4}, {"fp", 3}},
      {{"item", makeItemList(1001, 5)},
       {"eqs", makeItemList("1101")},
       {"equipPiece", makeItemList("1102", 3)}},
      {{"item", makeItemList(1001, -2)},
       {"redPacket", makeItemList(5001, 2)},
       {"pasterPiece", makeItemList(3, 4)}},
      {{"card", makeItemList("Ardoisier4", 2)}, {"cardPiece", makeItemList("Ardoisier4", 9)}},
      {{"paster", makeItemList("1")}, {"medal", makeItemList("1001", 2)}},
  };
  for (const Value& reward : rewards) {
    grant(club.give(reward));
    std::vector<Value> given;
    for (const StoreKey* key : kept) given.push_back(withoutGains(key->get()));
    applyAccount(club.reply());
    for (size_t i = 0; i < given.size(); ++i)
      EXPECT_EQ(given[i], withoutGains(kept[i]->get())) << kept[i]->key << " after " << toJson(reward);
  }
}

TEST(Rewards, ArenaMedalRewardsIncreaseTheArenasMedalBalance) {
  Client c;
  TrialClub club;
  applyAccount(club.reply());
  stored::ArenaInfo.set({{"blackM", 40}});
  grant(club.give({{"blackM", 5}}));
  EXPECT_EQ(stored::ArenaInfo.get()["blackM"], 45);
  EXPECT_EQ(club.info["blackM"], 5);
}

// Also covers currencies that are added later
TEST(Rewards, GrantingAnyCurrencyIncreasesItsBalance) {
  Client c;
  TrialClub club;
  applyAccount(club.reply());
  stored::ArenaInfo.set(Value::record());
  for (const ItemKind& kind : itemKinds()) {
    if (!kind.item) continue;
    const GameItem item = GameItem::ofCurrency(kind.key, 5);
    const double before = item.ownedCount();
    grant(club.give({{kind.key, 5}}));
    EXPECT_EQ(item.ownedCount(), before + 5) << kind.key;
  }
}

TEST(Rewards, OneRewardCanRaiseTheLevelSeveralTimes) {
  Client c;
  TrialClub club(1);
  club.info.set("sp", 10);
  const Value exp = club.give({{"exp", 60}})["exp"];  // 25 are needed for level 2, and 30 more for level 3
  EXPECT_EQ(exp, Value({{"exp", 5}, {"lvl", 3}, {"sp", 50}, {"addExp", 60}, {"addSp", 40}}));
}

}  // namespace
}  // namespace club
