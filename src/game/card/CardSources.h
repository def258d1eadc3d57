// How one comes by a card, and the players' letters that ask for it.
#pragma once

#include "game/card/CardModel.h"

namespace club {

Value getTheWayOfGainTheCard(const CardModel& card);  // texts
bool isCanByGachaGain(const CardModel& card);         // by card draws,
bool isCanByScoutGain(const CardModel& card);         // by scouts,
bool isCanByElseGain(const CardModel& card);          // or in another way

bool isBelongToLetterCard(const CardModel& card);  // a letter is about it
bool isNeededForLetter(const Value& cid);          // one that he has asks for it, and hasn't got it yet
Value getJoinedLetterList(const CardModel& card);  // letters that want it: {rewardPlayer, letterPlayer} by id

}  // namespace club
