// The game's currencies: their keys in requests, replies and tables, and their names
#pragma once

#include <algorithm>
#include <iterator>
#include <stdexcept>
#include <string_view>

namespace club {

struct CurrencyName {
  std::string_view key;
  const char* name;
};
inline constexpr CurrencyName currencyNames[] = {{"d", "diamonds"},
                                                 {"bkd", "black diamonds"},
                                                 {"m", "money"},
                                                 {"sp", "energy"},
                                                 {"h", "honour diamonds"},
                                                 {"lp", "honour"},
                                                 {"pp", "peak points"},
                                                 {"fp", "friendship points"},
                                                 {"sd", "Will Essence"},
                                                 {"bs", "Star Charms"},
                                                 {"silverM", "silver medals"},
                                                 {"goldenM", "gold medals"},
                                                 {"blackM", "black gold medals"},
                                                 {"platinumM", "platinum medals"}};

constexpr const char* currencyName(std::string_view key) {
  const auto* currency = std::ranges::find(currencyNames, key, &CurrencyName::key);
  if (currency == std::end(currencyNames)) throw std::invalid_argument("unknown currency");
  return currency->name;
}

}  // namespace club
