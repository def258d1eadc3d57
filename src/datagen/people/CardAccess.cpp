// Lists where players can get each card: in card boxes, rewards or events. Draws and scouts aren't listed.
#include "datagen/people/Tables.h"

namespace club::datagen {
namespace {

struct Source {
  const char *table, *text;
};
constexpr Source sources[] = {
    {"ItemContent", "Card boxes"},
    {"HonorReward", "Honour rewards"},
    {"Letter", "Player letters"},
    {"SpecificMatchReward", "Special Tournament"},
};
constexpr const char* otherwise = "Limited-time events";

void add(Rows& ways, const std::string& card, const char* text) {
  Value& list = ways.try_emplace(card, Value::list()).first->second;
  for (const Value& known : list.items())
    if (known.text() == text) return;
  list.push(text);
}

}  // namespace

Value makeCardAccessTable(World& world, Rng&) {
  const Value cards = world.table("Card");
  Rows ways;
  for (const auto& [name, text] : sources)
    for (const auto& [key, row] : world.table(name).entries())
      for (const char* list : {"card", "cardPiece"})
        for (const Value& reward : row["contents"][list].items())
          if (cards.has(reward["id"].text())) add(ways, reward["id"].text(), text);
  for (const auto& [id, card] : cards.entries())
    if (card["transferCondition"].text() == "condition" && !ways.contains(id.text()))
      add(ways, id.text(), otherwise);

  Value table = Value::record();
  for (const auto& [id, list] : ways) table.set(id, {{"cardName", cards[id]["name"]}, {"cardAccess", list}});
  return table;
}

}  // namespace club::datagen
