// Each sticker and each medal has an id. No two stickers of a club have the same id, and no two medals.
#pragma once

#include "trial/TrialClub.h"

namespace club {

// The names of three fields: the item's id, the items in the bag, and the items on a card
struct ItemIdFields {
  const char *id, *bagKey, *cardKey;
};
inline constexpr ItemIdFields stickerIdFields{"ptid", "paster", "paster"},
    medalIdFields{"pmid", "medal", "medals"};

Value createItemId(const TrialClub& club, const ItemIdFields& fields);

// Gives new ids to duplicates, because earlier versions assigned some ids twice.
void replaceDuplicateIds(const TrialClub& club);

}  // namespace club
