// Ids of stickers and medals, unique within a club.
#pragma once

#include "trial/TrialClub.h"

namespace club {

// Names of fields: an item's id, the items in the bag, and the items on a card
struct ItemIdFields {
  const char *id, *bagKey, *cardKey;
};
inline constexpr ItemIdFields stickerIdFields{"ptid", "paster", "paster"},
    medalIdFields{"pmid", "medal", "medals"};

Value createItemId(const TrialClub& club, const ItemIdFields& fields);

// Earlier versions assigned some ids twice.
void replaceDuplicateIds(const TrialClub& club);

}  // namespace club
