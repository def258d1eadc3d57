// Each sticker and each medal has a number, which is unique among all items in the bag and on cards.
#pragma once

#include "trial/TrialClub.h"

namespace club {

// Names of fields: the item's number, the list of items in the bag, and the list of items on a card
struct NumberedItemKind {
  const char *id, *bagKey, *cardKey;
};
inline constexpr NumberedItemKind numberedStickers{"ptid", "paster", "paster"},
    numberedMedals{"pmid", "medal", "medals"};

Value nextItemNumber(const TrialClub& club, const NumberedItemKind& things);

// Gives new numbers to duplicates, because earlier versions assigned some numbers twice.
void renumberDuplicates(const TrialClub& club);

}  // namespace club
