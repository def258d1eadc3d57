#include "game/pay/Currency.h"

#include <algorithm>

#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"

namespace club {
namespace {

constexpr Currency medal(std::string_view key, const char* terminalName, const char* icon,
                         const char* shortage) {
  return {
      .key = key, .terminalName = terminalName, .icon = icon, .shortageMessage = shortage, .isMedal = true};
}

constexpr Currency all[] = {
    {"d", "diamonds", "Common/Images/Common/Icon_Diamond.png", "diamondNotEnoughAndBuy", [] { go(Recharge); },
     [](double oldBalance, double newBalance) { sendSafely(ConsumeDiamond, oldBalance - newBalance); }},
    {"bkd", "black diamonds", "Common/Images/Common/Icon_BlackDiamond.png", "store_gacha_tip_3",
     [] { go(Recharge, "", 0, true); },
     [](double oldBalance, double newBalance) { sendSafely(ConsumeBlackDiamond, oldBalance - newBalance); }},
    {"m", "money", "Common/Images/Common/Icon_Gold.png", "store_gacha_tip_2", [] { go(Shop, "item"); },
     [](double, double newBalance) { sendSafely(PlayerInfoModel_SetMoney, newBalance); }},
    {"sp", "energy", "Common/Images/Common/Icon_Strength.png", "strengthNotEnoughAndBuy",
     [] { go(BuyEnergy); }},
    {"h", "honour diamonds", "Common/Images/Common/Icon_Honor.png", "honorStore_nil_money"},
    {"lp", "honour", "Scene/Ladder/Images/HonorIcon2.png", "landder_shop_no_full"},
    {"pp", "peak points", "Common/Images/Common/Icon_Peak.png"},
    {"fp", "friendship points", "Common/Images/Common/Icon_Friendship.png", "", nullptr,
     [](double, double) { sendSafely(FriendsShipChanged); }},
    {"sd", "Will Essence", "Common/Images/Common/Icon_Stardust.png", "medal_upgrade_fail1"},
    {"bs", "Star Charms", "Common/Images/Common/Icon_Benediction.png", "medal_upgrade_fail2"},
    medal("silverM", "silver medals", "Scene/Arena/Images/Main/Medal1.png", "not_enough_silverM"),
    medal("goldenM", "gold medals", "Scene/Arena/Images/Main/Medal2.png", "not_enough_goldenM"),
    medal("blackM", "black gold medals", "Scene/Arena/Images/Main/Medal3.png", "not_enough_blackM"),
    medal("platinumM", "platinum medals", "Scene/Arena/Images/Main/Medal4.png", "not_enough_platinumM")};

}  // namespace

std::span<const Currency> currencies() { return all; }

const Currency* findCurrency(std::string_view key) {
  const auto* found = std::ranges::find(all, key, &Currency::key);
  return found == std::end(all) ? nullptr : found;
}

double balanceOf(std::string_view key) {
  const Currency* currency = findCurrency(key);
  return (currency && currency->isMedal ? stored::ArenaInfo : stored::PlayerInfo).get()[key].num();
}

void setBalance(std::string_view key, double newBalance) {
  const Currency* currency = findCurrency(key);
  if (!currency) return;
  const Value record = (currency->isMedal ? stored::ArenaInfo : stored::PlayerInfo).get();
  if (!record.isRecord()) return;
  const double oldBalance = record[key].num();
  record.set(key, newBalance);
  if (currency->announceChange) currency->announceChange(oldBalance, newBalance);
  sendSafely(currency->isMedal ? ArenaChanged : PlayerInfo);
}

std::string currencyIcon(std::string_view key) {
  const Currency* currency = findCurrency(key);
  return currency ? std::string("Assets/MorvaneRes/Game/UI/") + currency->icon : "";
}

}  // namespace club
