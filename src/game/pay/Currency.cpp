#include "game/pay/Currency.h"

#include <algorithm>

#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"

namespace club {
namespace {

template <auto get>
double read() {
  return (PlayerInfoModel().*get)();
}
template <auto set>
void write(double now) {
  (PlayerInfoModel().*set)(now);
}

using Me = PlayerInfoModel;
constexpr Currency all[] = {
    {"d", "Common/Images/Common/Icon_Diamond.png", "diamondNotEnoughAndBuy", [] { go(Recharge); },
     read<&Me::getDiamond>, write<&Me::setDiamond>},
    {"bkd", "Common/Images/Common/Icon_BlackDiamond.png", "store_gacha_tip_3",
     [] { go(Recharge, "", 0, true); }, read<&Me::getBlackDiamond>, write<&Me::setBlackDiamond>},
    {"m", "Common/Images/Common/Icon_Gold.png", "store_gacha_tip_2", [] { go(Shop, "item"); },
     read<&Me::getMoney>, write<&Me::setMoney>},
    {"sp", "Common/Images/Common/Icon_Strength.png", "strengthNotEnoughAndBuy", [] { go(BuyEnergy); },
     read<&Me::getStrengthPower>, write<&Me::setStrength>},
    {"h", "Common/Images/Common/Icon_Honor.png", "honorStore_nil_money", nullptr, read<&Me::getHonorDiamond>,
     write<&Me::setHonorDiamond>},
    {"lp", "Scene/Ladder/Images/HonorIcon2.png", "landder_shop_no_full", nullptr, read<&Me::getLadderHonor>,
     write<&Me::setLadderHonor>},
    {"pp", "Common/Images/Common/Icon_Peak.png", "", nullptr, read<&Me::getPeakDiamond>,
     write<&Me::setPeakDiamond>},
    {"fp", "Common/Images/Common/Icon_Friendship.png", "", nullptr, read<&Me::getFriendshipPoint>,
     write<&Me::setFriendshipPoint>},
    {"sd", "Common/Images/Common/Icon_Stardust.png", "medal_upgrade_fail1", nullptr,
     read<&Me::getStardustCount>, write<&Me::setStardustCount>},
    {"bs", "Common/Images/Common/Icon_Benediction.png", "medal_upgrade_fail2", nullptr,
     read<&Me::getBenedictionCount>, write<&Me::setBenedictionCount>},
    {"silverM", "Scene/Arena/Images/Main/Medal1.png", "not_enough_silverM"},
    {"goldenM", "Scene/Arena/Images/Main/Medal2.png", "not_enough_goldenM"},
    {"blackM", "Scene/Arena/Images/Main/Medal3.png", "not_enough_blackM"},
    {"platinumM", "Scene/Arena/Images/Main/Medal4.png", "not_enough_platinumM"}};

}  // namespace

std::span<const Currency> currencies() { return all; }

const Currency* currencyOf(std::string_view key) {
  const auto* found = std::ranges::find(all, key, &Currency::key);
  return found == std::end(all) ? nullptr : found;
}

double balanceOf(std::string_view key) {
  const Currency* currency = currencyOf(key);
  if (!currency) return 0;
  return currency->read ? currency->read() : stored::ArenaInfo.get()[key].num();
}

void setBalance(std::string_view key, double now) {
  const Currency* currency = currencyOf(key);
  if (!currency) return;
  if (currency->write) return currency->write(now);
  const Value arena = stored::ArenaInfo.get();
  if (!arena.isRecord()) return;  // it brings them when it comes
  arena.set(key, now);
  announce(ArenaChanged);
}

std::string currencyIcon(std::string_view key) {
  const Currency* currency = currencyOf(key);
  return currency ? std::string("Assets/MorvaneRes/Game/UI/") + currency->icon : "";
}

}  // namespace club
