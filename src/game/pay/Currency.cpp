#include "game/pay/Currency.h"

#include <algorithm>

#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"

namespace club {
namespace {

constexpr Currency medal(std::string_view key, const char* icon, const char* shortage) {
  return {.key = key, .icon = icon, .shortageMessage = shortage, .isMedal = true};
}

constexpr Currency all[] = {
    {"d", "Common/Images/Common/Icon_Diamond.png", "diamondNotEnoughAndBuy", [] { go(Recharge); },
     [](double oldBalance, double newBalance) { sendSafely(ConsumeDiamond, oldBalance - newBalance); }},
    {"bkd", "Common/Images/Common/Icon_BlackDiamond.png", "store_gacha_tip_3",
     [] { go(Recharge, "", 0, true); },
     [](double oldBalance, double newBalance) { sendSafely(ConsumeBlackDiamond, oldBalance - newBalance); }},
    {"m", "Common/Images/Common/Icon_Gold.png", "store_gacha_tip_2", [] { go(Shop, "item"); },
     [](double, double newBalance) { sendSafely(PlayerInfoModel_SetMoney, newBalance); }},
    {"sp", "Common/Images/Common/Icon_Strength.png", "strengthNotEnoughAndBuy", [] { go(BuyEnergy); }},
    {"h", "Common/Images/Common/Icon_Honor.png", "honorStore_nil_money"},
    {"lp", "Scene/Ladder/Images/HonorIcon2.png", "landder_shop_no_full"},
    {"pp", "Common/Images/Common/Icon_Peak.png"},
    {"fp", "Common/Images/Common/Icon_Friendship.png", "", nullptr,
     [](double, double) { sendSafely(FriendsShipChanged); }},
    {"sd", "Common/Images/Common/Icon_Stardust.png", "medal_upgrade_fail1"},
    {"bs", "Common/Images/Common/Icon_Benediction.png", "medal_upgrade_fail2"},
    medal("silverM", "Scene/Arena/Images/Main/Medal1.png", "not_enough_silverM"),
    medal("goldenM", "Scene/Arena/Images/Main/Medal2.png", "not_enough_goldenM"),
    medal("blackM", "Scene/Arena/Images/Main/Medal3.png", "not_enough_blackM"),
    medal("platinumM", "Scene/Arena/Images/Main/Medal4.png", "not_enough_platinumM")};
static_assert(std::ranges::equal(all, currencyNames, {}, &Currency::key, &CurrencyName::key));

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
