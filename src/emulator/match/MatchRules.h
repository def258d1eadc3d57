// Rules that concern both teams, such as changes of possession, and the match minute
#pragma once

#include <span>

namespace emulator {

struct Athlete;
struct Match;

void onGetBall(Match& match, Athlete& athlete);
void switchRole(Match& match);  // change of possession

// Ends the preparation of a set piece without interrupting the given athletes.
void unfreeze(Match& match, std::span<Athlete* const> activeAttackers,
              std::span<Athlete* const> activeDefenders);

void checkCanBeEndedNow(Match& match);  // sets `canBeEndedNow` if the half may end now

bool notIsInStealCD(const Match& match);  // whether defenders may tackle again after a steal

void judgeAfterShootMissSkills(Match& match);

// May change `indirectFreeKickPosition`.
Athlete* getIndirectFreeKickOffAthlete(Match& match);

// These return the match minute, with and without the stoppage time of earlier halves.
double getDisplayTime(const Match& match);
double getActualDisplayTime(const Match& match);

}  // namespace emulator
