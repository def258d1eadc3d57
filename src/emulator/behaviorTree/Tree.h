#pragma once

#include <cstdint>

namespace emulator {

struct Athlete;

enum class Result : std::uint8_t { Fail, Success, Running };

// The three kinds of leaves. A task can run for several frames: the tree calls it again, with `isRunning`
// set, until the result isn't Running.
using Condition = bool (*)(Athlete&);
using Action = void (*)(Athlete&);
using Task = Result (*)(Athlete&, bool isRunning);

void runBehavior(Athlete& athlete);
void resetBehavior(Athlete& athlete);

}  // namespace emulator
