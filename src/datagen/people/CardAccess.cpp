// For each card, lists the kinds of boxes, rewards and events that contain it.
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
constexpr const char* defaultText = "Limited-time events";

void add(Rows& sourcesByCard, const std::string& card, const char* text) {
  Value& list = sourcesByCard.try_emplace(card, Value::list()).first->second;
  for (const Value& existing : list.items())
    if (existing.text() == text) return;
  list.push(text);
}

}  // namespace

Value makeCardSourceTable(World& world, Rng&) {
  const Value cards = world.table("Card");
  Rows sourcesByCard;
  for (const auto& [name, text] : sources)
    for (const auto& [key, row] : world.table(name).entries())
      for (const char* list : {"card", "cardPiece"})
        for (const Value& reward : row["contents"][list].items())
          if (cards.has(reward["id"].text())) add(sourcesByCard, reward["id"].text(), text);
  for (const auto& [id, card] : cards.entries())
    if (card["transferCondition"].text() == "condition" && !sourcesByCard.contains(id.text()))
      add(sourcesByCard, id.text(), defaultText);

  Value table = Value::record();
  for (const auto& [id, list] : sourcesByCard)
    table.set(id, {{"cardName", cards[id]["name"]}, {"cardAccess", list}});
  return table;
}

}  // namespace club::datagen
