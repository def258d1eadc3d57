// What teams and athletes may ask of the match while they act. All else that concerns the match is a flag on
// it, which the clock reads after the frame: a foul, a ball that is out, a goalkeeper who holds a shoot-out
// kick.
#pragma once

#include <cstdint>
#include <span>

namespace emulator {

struct Athlete;
struct Match;

// The ball has a new owner. Possession changes at once, since later athletes of the same frame act on it.
void onGetBall(Match& match, Athlete& athlete);
void switchRole(Match& match);  // change of possession

// Ends the preparation of a set piece. Everybody but the athletes named drops what he was doing.
void unfreeze(Match& match, std::span<Athlete* const> keptAttackers, std::span<Athlete* const> keptDefenders);

// A calm moment: a half whose time is up may end after this frame.
void checkCanBeEndedNow(Match& match);

std::uint32_t generateBuffId(Match& match);
bool notIsInStealCD(const Match& match);

void judgeAfterShootMissSkills(Match& match);

// The taker of an indirect free kick; the spot may move a little.
Athlete* getIndirectFreeKickOffAthlete(Match& match);

// Match minutes: for event records, and as the user sees the clock.
double getDisplayTime(const Match& match);
double getActualDisplayTime(const Match& match);

}  // namespace emulator
