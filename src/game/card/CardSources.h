// Finds out how the player can get a card, and which letters ask for the card.
#pragma once

#include "game/card/CardModel.h"

namespace club {

Value getCardSources(const CardModel& card);
bool canGetFromDraws(const CardModel& card);
bool canGetFromScouts(const CardModel& card);
bool canGetOtherwise(const CardModel& card);

bool isNeededForLetter(const Value& cid);  // true if a letter asks for this card and none has counted it yet
// Maps each letter's id to {rewardPlayer, letterPlayer}, or to {} if the letter doesn't need the card.
Value getUsesInLetters(const CardModel& card);

}  // namespace club
