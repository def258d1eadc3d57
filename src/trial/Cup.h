// A cup as football plays it: eight groups of four, each club twice against each other, then a knockout of
// the first two over two legs, and a final. Whoever plays the matches writes their goals down.
//
//   const Value cup = drawGroups(clubs, chance);
//   for (const Value& match : cup["rounds"][0].items()) match["t1"].set("goal", 2) ...
//   drawStage(cup);  // the last sixteen, once the groups are over
//
// A match is {t1, t2, h, gameStage, stageOrder}, and at home is `t1` if `h` is 1. A side is {id, sid, goal,
// goal_penalty, advance}.
#pragma once

#include "libs/Value.h"
#include "sides/Chance.h"

namespace club {

inline constexpr size_t cupClubs = 32, cupGroups = 8, groupRounds = 6, cupRounds = 13;

// Clubs are {id, sid}, the strongest first: they are spread over the groups by their strength. Answers
// {groups, rounds}.
Value drawGroups(const Value& clubs, sides::Rng& chance);
void drawStage(const Value& cup);

bool playsIn(const Value& match, const Value& id);  // on either side

// A group with the best on top, or empty before the first match
Value tableOf(const Value& cup, size_t group);

// The legs of a knockout tie so far
Value knockoutTie(const Value& cup, size_t round, size_t index);
bool isLevel(const Value& tie);        // needs penalties
void advanceWinner(const Value& tie);  // marks who goes through

}  // namespace club
