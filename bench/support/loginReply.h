// A login reply of a player with 4,000 cards and 4,000 items, about 2 MB.
#pragma once

#include <string>

#include "libs/Json.h"

namespace club {

inline std::string loginReply(int cardsAndItems = 4000) {
  Value cards = Value::list(), items = Value::record();
  for (int i = 0; i < cardsAndItems; ++i) {
    cards.push(
        {{"pcid", 100000 + i},
         {"cid", "Card_" + std::to_string(i % 700)},
         {"lvl", i % 80},
         {"exp", i * 37.5},
         {"upgrade", 3},
         {"lock", i % 2 == 0},
         {"skills",
          Value::list(
              {{{"sid", "A01_1"}, {"lvl", 3}}, {{"sid", "B02"}, {"lvl", 1}}, {{"sid", "C11"}, {"lvl", 7}}})},
         {"equips", Value::list({{{"eid", 1001}, {"isEquip", 1}}, {{"eid", 1002}, {"isEquip", 0}}})},
         {"abilities", {{"pass", 120}, {"dribble", 88}, {"shoot", 97}, {"intercept", 45}, {"steal", 51}}},
         {"training", {{"chapter", 2}, {"stage", 4}, {"finished", Value::list({1, 2, 3, 4, 5, 6})}}},
         {"chemistry", Value::list({"Card_12", "Card_77", "Card_105"})},
         {"nickname", "A name longer than fourteen letters"}});
    items.set(std::to_string(5000 + i), {{"id", 5000 + i}, {"num", i % 99}, {"time", 1700000000 + i}});
  }
  return toJson({{"r", 0}, {"d", {{"player", {{"cards", cards}, {"items", items}}}}}});
}

}  // namespace club
