// Rules that concern both teams, such as changes of possession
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

bool canStealAgain(const Match& match);  // whether defenders may tackle again after a steal

void judgeAfterShootMissSkills(Match& match);

// May change `indirectFreeKickPosition`.
Athlete* selectIndirectFreeKickTaker(Match& match);

}  // namespace emulator
