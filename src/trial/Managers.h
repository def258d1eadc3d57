// The other managers: the same forty wherever one looks, each with a club of his own, made when first asked
// for.
//
//   for (const Value& one : managers(10).items())
//     board.push(Value::joined(one, {{"rank", board.size() + 1}}));
#pragma once

#include <string>

#include "trial/TrialClub.h"

namespace club {

inline constexpr int managerCount = 40;

// A line of each, the strongest first: `pid`, `sid`, `serverName`, `name`, `lvl`, `logo`, `vip`, `power`, and
// `l_t`: for how many seconds he has been away.
Value managers(int count = managerCount);
Value managerRow(const Value& pid);
Value managerRow(const TrialClub& club);  // as it is now, which takes a while: it tells his power
const char* serverOf(const TrialClub& club);

// Whom a mode has shown him last, kept with its `state`: he can challenge nobody else there.
void saveOfferedRivals(const Value& state, const Value& rivals);  // with a `pid` each
void requireOffered(const Value& state, const Value& pid);

void requireManager(const Value& pid);                      // refuses who isn't
TrialClub clubOf(const Value& pid);                         // so does this
TrialClub clubFor(const TrialClub& own, const Value& pid);  // the own one, or another manager's

// Cups and guilds need more clubs of one strength: each of the forty has such peers, who aren't known for
// anything else.
inline constexpr int peersPerManager = 3;
std::string peerOf(int index, int number);  // 0 is himself

int levelOf(const Value& pid);                  // doesn't create the manager's club
bool isNameOfManager(const std::string& name);  // ignores spaces around the name, and capitals

std::string pidOf(int index, int peer = 0);  // the first is the strongest; after the last he comes again

// How far two powers are apart, up or down: 0 for equals
double powerGap(double power, double other);

// All that a profile shows. What a mode knows of him it sets itself.
Value profileOf(const TrialClub& club);
Value profileOf(const Value& pid);

}  // namespace club
