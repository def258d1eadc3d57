// The ways to get a card, and the letters that ask for the card.
#pragma once

#include "game/card/CardModel.h"

namespace club {

Value getTheWayOfGainTheCard(const CardModel& card);  // texts
bool isCanByGachaGain(const CardModel& card);         // by draws
bool isCanByScoutGain(const CardModel& card);         // by scouts
bool isCanByElseGain(const CardModel& card);          // in another way

bool isBelongToLetterCard(const CardModel& card);  // a letter is about this card
bool isNeededForLetter(const Value& cid);  // a letter asks for this card, and the player doesn't have it yet
// Letters that ask for the card: {rewardPlayer, letterPlayer} by id
Value getJoinedLetterList(const CardModel& card);

}  // namespace club
