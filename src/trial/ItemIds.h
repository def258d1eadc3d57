#pragma once

#include "trial/TrialClub.h"

namespace club {

struct ItemIdFields {
  const char *id, *bagKey, *cardKey;
};
inline constexpr ItemIdFields stickerIdFields{"ptid", "paster", "paster"},
    medalIdFields{"pmid", "medal", "medals"};

Value createItemId(const TrialClub& club, const ItemIdFields& fields);

// Earlier versions assigned some ids twice.
void replaceDuplicateIds(const TrialClub& club);

}  // namespace club
