// Ids for a club's stickers and medals
#pragma once

#include "trial/TrialClub.h"

namespace club {

struct ItemStorageKeys {
  const char *idKey, *bagKey, *cardKey;
};
inline constexpr ItemStorageKeys stickerStorageKeys{"ptid", "paster", "paster"},
    medalStorageKeys{"pmid", "medal", "medals"};

Value allocateItemId(const TrialClub& club, const ItemStorageKeys& fields);

// Earlier versions assigned some ids twice.
void replaceDuplicateIds(const TrialClub& club);

}  // namespace club
