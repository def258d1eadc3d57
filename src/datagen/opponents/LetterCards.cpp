// For each card, lists the letters that ask for it.
#include "datagen/opponents/Tables.h"

namespace club::datagen {

Value makeLettersByCardTable(World& world, Rng&) {
  Rows letters;
  for (const auto& [id, letter] : world.table("Letter").entries())
    for (const Value& card : letter["finishCondition"]["card"].items())
      letters.try_emplace(card.text(), Value::list()).first->second.push(id);
  return tableFromRows(letters);
}

}  // namespace club::datagen
