// The stickers, numbered in the order of data/source/Stickers.json
#include <array>

#include "datagen/people/Tables.h"

namespace club::datagen {
namespace {

struct Kind {
  int combinePieces, splitPieces;
  int quality;
};
constexpr std::array<Kind, 4> kinds = {{{}, {20, 5, 4}, {40, 10, 5}, {60, 15, 6}}};  // by `PasterMainType`

}  // namespace

Value makeStickerTable(World& world, Rng&) {
  Value table = Value::record();
  for (const Value& sticker : world.list("Stickers").items()) {
    const std::string id = std::to_string(table.size() + 1);
    const Kind& kind = kinds.at(static_cast<size_t>(sticker["type"].num()));
    const bool fitsAll = !sticker.has("player");
    int quality = kind.quality;
    Value cards = Value::list();
    if (!fitsAll) {
      const CollectibleFootballer& footballer = world.footballer(sticker["player"].text());
      quality = footballer.qualities.front();
      for (const int each : footballer.qualities) cards.push(footballer.cardId(each));
    }
    table.set(
        id, {{"ID", id},
             {"name", sticker["name"]},
             {"desc", sticker["desc"]},
             {"desc2", fitsAll ? "Fits every card." : "Fits every card of " + sticker["player"].text() + "."},
             {"quality", quality},
             {"type", sticker["type"]},
             {"skill", sticker["skill"].text()},
             {"skillLv", sticker.has("levels") ? sticker["levels"] : Value(1)},
             {"all", fitsAll ? 1 : 0},
             {"cardID", cards},
             {"combinePieces", kind.combinePieces},
             {"splitPieces", kind.splitPieces},
             {"pasterStore", Value::list({"0"})}});
  }
  return table;
}

}  // namespace club::datagen
