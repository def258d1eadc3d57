// Works out how an athlete moves through a clip, frame by frame, from the little that its row tells.
#pragma once

#include <vector>

#include "emulator/animations/ClipRow.h"

namespace emulator {

// Appends the frames from the start pose to the last overlap frame.
void appendFrames(const ClipRow& row, std::vector<ClipFrame>& frames);
// The same for a row that mirrors another clip, whose frames are given.
void appendMirrored(const ClipRow& row, std::span<const ClipFrame> other, std::vector<ClipFrame>& frames);

}  // namespace emulator
