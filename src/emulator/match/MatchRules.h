// Match functions that teams and athletes call while they act, for example when they win the ball
#pragma once

#include <cstdint>
#include <span>

namespace emulator {

struct Athlete;
struct Match;

// Changes possession immediately, because other athletes react in the same frame.
void onGetBall(Match& match, Athlete& athlete);
void switchRole(Match& match);  // change of possession

// Ends the preparation of a set piece. All athletes except the given ones stop their actions.
void unfreeze(Match& match, std::span<Athlete* const> keptAttackers, std::span<Athlete* const> keptDefenders);

void checkCanBeEndedNow(Match& match);

std::uint32_t generateBuffId(Match& match);
bool notIsInStealCD(const Match& match);

void judgeAfterShootMissSkills(Match& match);

// Returns the taker of an indirect free kick. If the ball is in the team's own penalty area, also moves the
// kick in front of the goal.
Athlete* getIndirectFreeKickOffAthlete(Match& match);

// These return match minutes. `getActualDisplayTime` leaves out the stoppage time of earlier halves.
double getDisplayTime(const Match& match);
double getActualDisplayTime(const Match& match);

}  // namespace emulator
