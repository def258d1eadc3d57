// All that can be paid with, by the server's names: "d" for diamonds, "m" for money, "blackM" for medals of
// an arena. What can be won, too, has a row in `goods/Kinds.cpp` besides.
//
//   icon->sprite = currencyIcon(offer["type"].text());
//   left->set(balanceOf("lp"));
#pragma once

#include <span>
#include <string>
#include <string_view>

#include "core/EventSystem.h"

namespace club {

inline constexpr Event<> ArenaChanged{"ArenaModelInfo"};  // the arena's record, as after `setBalance`

struct Currency {
  std::string_view key;
  const char* words;  // for who reads a screen in place of seeing it
  const char* icon;
  const char* shortage = "";     // what a player reads who has too little; "" leaves that to the server
  void (*openShop)() = nullptr;  // to where there is more, if he likes
  void (*reportChange)(double before, double now) = nullptr;  // more than that the profile has changed
  bool isMedal = false;  // which came with the arena's record; the profile has all others
};
std::span<const Currency> currencies();
const Currency* currencyOf(std::string_view key);  // null for what can't be paid with

double balanceOf(std::string_view currency);             // of the profile's other numbers, too: "exp"
void setBalance(std::string_view currency, double now);  // and tells of it
std::string currencyIcon(std::string_view currency);     // "" for none

}  // namespace club
