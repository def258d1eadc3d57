// The other managers: the same forty wherever one looks, each with a club of his own, made when first asked
// for.
//
//   for (const Value& one : managers(10).items())
//     board.push(Value::joined(one, {{"rank", board.size() + 1}}));
#pragma once

#include <string>

#include "trial/SampleAccount.h"

namespace club {

inline constexpr int managersThere = 40;

// A line of each, the strongest first: `pid`, `sid`, `serverName`, `name`, `lvl`, `logo`, `vip`, `power`, and
// `l_t`: for how many seconds he has been away.
Value managers(int count = managersThere);
Value lineOf(const Value& pid);
Value lineOf(const SampleAccount& club);  // as it is now, which takes a while: it tells his power
const char* serverOf(const SampleAccount& club);

// Whom a mode has shown him last, kept with its `state`: he can challenge nobody else there.
void offerRivals(const Value& state, const Value& rivals);  // with a `pid` each
void expectOffered(const Value& state, const Value& pid);

void expectThere(const Value& pid);                                // refuses who isn't
SampleAccount clubOf(const Value& pid);                            // so does this
SampleAccount clubIn(const SampleAccount& own, const Value& pid);  // the own one, or another manager's

// Cups and guilds need more clubs of one strength: each of the forty has such peers, who aren't known for
// anything else.
inline constexpr int peersOfEach = 3;
std::string peerOf(int place, int number);  // 0 is himself

std::string pidOf(int place, int peer = 0);  // the first is the strongest; after the last he comes again

// How far two powers are apart, up or down: 0 for equals
double powerGap(double power, double other);

// All that a profile shows. What a mode knows of him it sets itself.
Value profileOf(const SampleAccount& club);
Value profileOf(const Value& pid);

}  // namespace club
