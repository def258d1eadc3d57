// Stickers and medals are known by numbers. None comes twice, in the bag and on cards alike.
#pragma once

#include "trial/TrialClub.h"

namespace club {

// What the records call the number, the bag and the place on a card
struct NumberedItemKind {
  const char *id, *bagKey, *cardKey;
};
inline constexpr NumberedItemKind numberedStickers{"ptid", "paster", "paster"},
    numberedMedals{"pmid", "medal", "medals"};

Value nextItemNumber(const TrialClub& club, const NumberedItemKind& things);

// Earlier versions gave some numbers twice: whatever has another's gets one of its own.
void renumberDuplicates(const TrialClub& club);

}  // namespace club
