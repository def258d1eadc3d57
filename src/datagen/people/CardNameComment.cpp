// Recordings of star footballers' names for the commentators
#include "datagen/people/Tables.h"

namespace club::datagen {

Value makeSpokenNameTable(World& world, Rng&) {
  constexpr int starQuality = 7;
  Rows rows;
  for (const CollectibleFootballer& footballer : world.people) {
    if (footballer.qualities.front() < starQuality) continue;
    for (const int quality : footballer.qualities)
      rows[footballer.cardId(quality)] = {{"commentNormal", footballer.key + "_n"},
                                          {"commentPassion", footballer.key + "_p"}};
  }
  return tableFromRows(rows);
}

}  // namespace club::datagen
