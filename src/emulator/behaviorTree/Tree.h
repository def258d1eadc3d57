// An athlete's behaviour tree decides in every frame what he does.
#pragma once

#include <cstdint>

namespace emulator {

struct Athlete;

enum class Result : std::uint8_t { Fail, Success, Running };

// The three kinds of leaves. While a long task returns Running, the tree calls it again in the next frame,
// with `isRunning` set.
using Condition = bool (*)(Athlete&);
using InstantTask = void (*)(Athlete&);
using LongTask = Result (*)(Athlete&, bool isRunning);

void runBehavior(Athlete& athlete);
void resetBehavior(Athlete& athlete);

}  // namespace emulator
