// The ways to get a card, and the letters that ask for the card.
#pragma once

#include "game/card/CardModel.h"

namespace club {

Value getTheWayOfGainTheCard(const CardModel& card);  // texts
bool isCanByGachaGain(const CardModel& card);         // by draws
bool isCanByScoutGain(const CardModel& card);         // by scouts
bool isCanByElseGain(const CardModel& card);          // in another way

bool isBelongToLetterCard(const CardModel& card);  // true if a letter is about this card
bool isNeededForLetter(const Value& cid);          // true if a letter still needs this card
// Returns {rewardPlayer, letterPlayer} by letter id. The value is {} if the letter doesn't ask for the card.
Value getJoinedLetterList(const CardModel& card);

}  // namespace club
