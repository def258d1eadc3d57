// The commentators' clips with the names of the best footballers: one for normal play and one for a shot.
#include "datagen/people/Tables.h"

namespace club::datagen {

Value makeCardNameCommentTable(World& world, Rng&) {
  constexpr int starQuality = 7;
  Rows rows;
  for (const CollectibleFootballer& person : world.people) {
    if (person.qualities.front() < starQuality) continue;
    for (const int quality : person.qualities)
      rows[person.cardId(quality)] = {{"commentNormal", person.key + "_n"},
                                      {"commentPassion", person.key + "_p"}};
  }
  return tableFromRows(rows);
}

}  // namespace club::datagen
