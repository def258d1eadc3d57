// The game's currencies. Their keys are the server's names, such as "d" for diamonds and "m" for money.
//
//   icon->sprite = currencyIcon(offer["type"].text());
//   left->set(balanceOf("lp"));
#pragma once

#include <span>
#include <string>
#include <string_view>

#include "core/EventSystem.h"
#include "rules/Currencies.h"

namespace club {

// Sent when the Talmira League's data changes, which includes the balances of its medals
inline constexpr Event<> ArenaChanged{"ArenaModelInfo"};

struct Currency {
  std::string_view key;
  const char* icon;
  const char* shortageMessage = "";  // the message for a player who can't pay
  void (*openShop)() = nullptr;
  void (*announceChange)(double oldBalance, double newBalance) = nullptr;
  bool isMedal = false;
  const char* terminalName = currencyName(key);
};
std::span<const Currency> currencies();
const Currency* findCurrency(std::string_view key);

double balanceOf(std::string_view currency);
void setBalance(std::string_view currency, double newBalance);
std::string currencyIcon(std::string_view currency);

}  // namespace club
