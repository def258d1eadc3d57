#pragma once

#include "game/card/CardModel.h"

namespace club {

Value getTheWayOfGainTheCard(const CardModel& card);
bool isCanByGachaGain(const CardModel& card);  // from draws
bool isCanByScoutGain(const CardModel& card);  // from scouts
bool isCanByElseGain(const CardModel& card);   // in another way

bool isBelongToLetterCard(const CardModel& card);  // true if any letter asks for this card
bool isNeededForLetter(const Value& cid);          // true if a letter still needs this card
// Returns {letter's id: {rewardPlayer, letterPlayer}}: the card that the player receives, and the cards that
// the letter asks for. Letters that don't ask for this card have an empty record.
Value getJoinedLetterList(const CardModel& card);

}  // namespace club
