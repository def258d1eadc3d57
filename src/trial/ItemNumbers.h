// Stickers and medals have numbers, which are unique in the bag and on cards.
#pragma once

#include "trial/TrialClub.h"

namespace club {

// Field names: the number in a record, the items in the bag, and the items on a card
struct NumberedItemKind {
  const char *id, *bagKey, *cardKey;
};
inline constexpr NumberedItemKind numberedStickers{"ptid", "paster", "paster"},
    numberedMedals{"pmid", "medal", "medals"};

Value nextItemNumber(const TrialClub& club, const NumberedItemKind& things);

// Earlier versions assigned some numbers twice. Gives duplicates new numbers.
void renumberDuplicates(const TrialClub& club);

}  // namespace club
