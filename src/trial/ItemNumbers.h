// Each sticker and each medal has a number. No two stickers of a club have the same number, and no two
// medals.
#pragma once

#include "trial/TrialClub.h"

namespace club {

// The names of three fields: the item's number, the items in the bag, and the items on a card
struct NumberedItemKind {
  const char *id, *bagKey, *cardKey;
};
inline constexpr NumberedItemKind numberedStickers{"ptid", "paster", "paster"},
    numberedMedals{"pmid", "medal", "medals"};

Value nextItemNumber(const TrialClub& club, const NumberedItemKind& things);

// Gives new numbers to duplicates, because earlier versions assigned some numbers twice.
void renumberDuplicates(const TrialClub& club);

}  // namespace club
