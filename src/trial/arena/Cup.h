// A football cup with eight groups of four clubs, followed by knockout rounds. The caller sets the goals:
//
//   const Value cup = newCup(clubs, rng);
//   for (const Value& match : cup["rounds"][0].items()) match["t1"].set("goal", 2) ...
//   drawKnockoutRound(cup);  // after the last group match
//
// A match is {t1, t2, h, gameStage, stageOrder} (`Standings.h`), and a side is {id, sid, goal, goal_penalty,
// advance}.
#pragma once

#include "libs/Value.h"
#include "sides/Chance.h"

namespace club {

inline constexpr size_t cupClubCount = 32, cupGroupCount = 8, groupRoundCount = 6, cupRoundCount = 13,
                        qualifiersPerGroup = 2;

// Returns {groups, rounds}. The clubs {id, sid} must be sorted by strength, strongest first.
Value newCup(const Value& clubs, sides::Rng& rng);
void drawKnockoutRound(const Value& cup);

Value groupTableOf(const Value& cup, size_t group);

// Returns the tie's matches up to `round`.
Value knockoutTie(const Value& cup, size_t round, size_t index);
bool isLevel(const Value& tie);
void markWinner(const Value& tie);

}  // namespace club
