// The ways to get a card, and the letters that ask for the card
#pragma once

#include "game/card/CardModel.h"

namespace club {

Value getTheWayOfGainTheCard(const CardModel& card);  // texts that describe the ways
bool isCanByGachaGain(const CardModel& card);         // true if draws can give the card
bool isCanByScoutGain(const CardModel& card);         // true if scouts can find the card
bool isCanByElseGain(const CardModel& card);          // true if there is another way

bool isBelongToLetterCard(const CardModel& card);  // true if any letter asks for this card
bool isNeededForLetter(const Value& cid);          // true if a letter still needs this card
// Returns {letter's id: record} for all letters. If a letter asks for the card, its record is {rewardPlayer,
// letterPlayer}: the card that the player receives, and the cards that the letter asks for. Otherwise the
// record is empty.
Value getJoinedLetterList(const CardModel& card);

}  // namespace club
