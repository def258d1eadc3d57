// Which letters ask for a card: the conditions of `Letter` the other way round.
#include <map>

#include "datagen/opponents/Tables.h"

namespace club::datagen {

Value makeLetterCards(World& world, Rng&) {
  std::map<std::string, Value> letters;  // by card
  for (const auto& [id, letter] : world.table("Letter").entries())
    for (const Value& card : letter["finishCondition"]["card"].items())
      letters.try_emplace(card.text(), Value::list()).first->second.push(id);
  Value table = Value::record();
  for (const auto& [card, list] : letters) table.set(card, list);
  return table;
}

}  // namespace club::datagen
