// The behaviour tree that decides, every frame, what each athlete does. One tree serves all athletes of all
// matches: at most one path runs at a time, so all that an athlete keeps of it is the number of the task that
// is running.
#pragma once

#include <cstdint>

namespace emulator {

struct Athlete;

enum class Result : std::uint8_t { Fail, Success, Running };

// The three kinds of leaves. A condition answers at once whether it holds, or whether what it tried worked
// out. An action is over in one call and can't fail. A task may go on for frames: it is called again, with
// `isRunning` set, until it answers something other than Running.
using Condition = bool (*)(Athlete&);
using Action = void (*)(Athlete&);
using Task = Result (*)(Athlete&, bool isRunning);

void runBehavior(Athlete& athlete);
void stopBehavior(Athlete& athlete);  // he decides anew in his next update

}  // namespace emulator
