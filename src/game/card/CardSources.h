// Finds out how the player can get a card, and which letters ask for the card.
#pragma once

#include "game/card/CardModel.h"

namespace club {

Value getTheWayOfGainTheCard(const CardModel& card);
bool isCanByGachaGain(const CardModel& card);  // true if the player can draw the card
bool isCanByScoutGain(const CardModel& card);  // true if scouts can find the card
bool isCanByElseGain(const CardModel& card);   // true if there are other ways

bool isNeededForLetter(const Value& cid);  // true if a letter asks for this card and none has counted it yet
// Maps each letter's id to {rewardPlayer, letterPlayer}, or to {} if the letter doesn't need the card.
Value getJoinedLetterList(const CardModel& card);

}  // namespace club
