// A football cup: eight groups of four clubs that play each other twice, then a knockout with two legs per
// tie and a single final. The caller plays the matches and writes the goals into the records.
//
//   const Value cup = drawGroups(clubs, rng);
//   for (const Value& match : cup["rounds"][0].items()) match["t1"].set("goal", 2) ...
//   drawKnockoutRound(cup);  // draws the last sixteen after the groups
//
// A match is {t1, t2, h, gameStage, stageOrder}. `t1` plays at home if `h` is 1. A side is {id, sid, goal,
// goal_penalty, advance}.
#pragma once

#include "libs/Value.h"
#include "sides/Chance.h"

namespace club {

inline constexpr size_t cupClubCount = 32, cupGroupCount = 8, groupRoundCount = 6, cupRoundCount = 13;

// Returns {groups, rounds}. The clubs {id, sid} must be sorted by strength, strongest first.
Value drawGroups(const Value& clubs, sides::Rng& rng);
void drawKnockoutRound(const Value& cup);

bool playsIn(const Value& match, const Value& id);

Value groupTableOf(const Value& cup, size_t group);

// Returns the matches of a knockout tie up to `round`: the first leg, both legs, or the final.
Value knockoutTie(const Value& cup, size_t round, size_t index);
bool isLevel(const Value& tie);
void advanceWinner(const Value& tie);

}  // namespace club
