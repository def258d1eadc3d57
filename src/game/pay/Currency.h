// All currencies, by the server's names: "d" for diamonds, "m" for money, "blackM" for one of the arena's
// medals. Currencies that can be won also have a row in `items/Kinds.cpp`.
//
//   icon->sprite = currencyIcon(offer["type"].text());
//   left->set(balanceOf("lp"));
#pragma once

#include <span>
#include <string>
#include <string_view>

#include "core/EventSystem.h"

namespace club {

// Sent after a change to the arena's record, for example by `setBalance`
inline constexpr Event<> ArenaChanged{"ArenaModelInfo"};

struct Currency {
  std::string_view key;
  const char* terminalName;
  const char* icon;
  const char* shortage = "";     // text for a player who has too little; "" if only the server checks this
  void (*openShop)() = nullptr;  // opens the screen where the player can get more
  // Sends additional events after a change of the balance
  void (*reportChange)(double before, double now) = nullptr;
  bool isMedal = false;  // medals are stored in the arena's record, and all other currencies in the profile
};
std::span<const Currency> currencies();
const Currency* findCurrency(std::string_view key);  // null if `key` isn't a currency

double balanceOf(std::string_view currency);  // also works for other numbers of the profile, such as "exp"
void setBalance(std::string_view currency, double now);  // also sends the events
std::string currencyIcon(std::string_view currency);     // "" for an unknown currency

}  // namespace club
