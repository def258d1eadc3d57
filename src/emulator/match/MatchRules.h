// Functions of the match that teams and athletes call while they act. For all other events they set flags on
// the match, which are processed after the frame: a foul, a ball out of play, or a goalkeeper who holds a
// penalty in a shoot-out.
#pragma once

#include <cstdint>
#include <span>

namespace emulator {

struct Athlete;
struct Match;

// Called when the ball has a new owner. Possession changes immediately, because other athletes act on it in
// the same frame.
void onGetBall(Match& match, Athlete& athlete);
void switchRole(Match& match);  // change of possession

// Ends the preparation of a set piece. All athletes except the given ones stop their actions.
void unfreeze(Match& match, std::span<Athlete* const> keptAttackers, std::span<Athlete* const> keptDefenders);

// Marks a suitable moment to end a half whose time is up.
void checkCanBeEndedNow(Match& match);

std::uint32_t generateBuffId(Match& match);
bool notIsInStealCD(const Match& match);

void judgeAfterShootMissSkills(Match& match);

// Selects the taker of an indirect free kick. May move the spot slightly.
Athlete* getIndirectFreeKickOffAthlete(Match& match);

// Match minutes: for events, and as the user sees the clock
double getDisplayTime(const Match& match);
double getActualDisplayTime(const Match& match);

}  // namespace emulator
