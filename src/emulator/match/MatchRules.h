// Functions of the match that teams and athletes call while they act. Some events only set flags, which
// MatchFrame.cpp processes at the end of the frame: a foul, an offside, or a penalty that the goalkeeper
// catches in a shoot-out.
#pragma once

#include <cstdint>
#include <span>

namespace emulator {

struct Athlete;
struct Match;

// Called when the ball has a new owner. Possession changes immediately, because other athletes react in the
// same frame.
void onGetBall(Match& match, Athlete& athlete);
void switchRole(Match& match);  // change of possession

// Ends the preparation of a set piece. All athletes except the given athletes stop their actions.
void unfreeze(Match& match, std::span<Athlete* const> keptAttackers, std::span<Athlete* const> keptDefenders);

// Allows a half to end if its time is up and no attack is in progress.
void checkCanBeEndedNow(Match& match);

std::uint32_t generateBuffId(Match& match);
bool notIsInStealCD(const Match& match);

void judgeAfterShootMissSkills(Match& match);

// Selects the taker of an indirect free kick. Moves the kick closer to the middle if it is in the taker's own
// penalty area.
Athlete* getIndirectFreeKickOffAthlete(Match& match);

// Return the match time in minutes. Only `getActualDisplayTime` leaves out the stoppage time of earlier
// halves.
double getDisplayTime(const Match& match);
double getActualDisplayTime(const Match& match);

}  // namespace emulator
