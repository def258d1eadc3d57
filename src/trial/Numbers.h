// Stickers and medals are known by numbers. None comes twice, in the bag and on cards alike.
#pragma once

#include "trial/SampleAccount.h"

namespace club {

// What the records call the number, the bag and the place on a card
struct Numbered {
  const char *id, *inBag, *onCard;
};
inline constexpr Numbered numberedStickers{"ptid", "paster", "paster"},
    numberedMedals{"pmid", "medal", "medals"};

Value newNumber(const SampleAccount& club, const Numbered& things);

// Earlier versions gave some numbers twice: whatever has another's gets one of its own.
void tellTwinsApart(const SampleAccount& club);

}  // namespace club
