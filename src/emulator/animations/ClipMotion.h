// Computes an athlete's movement in every frame of a clip from the few values in the clip's row.
#pragma once

#include <vector>

#include "emulator/animations/ClipRow.h"

namespace emulator {

// Appends all frames, from the start pose to the end of the blend into the next clip.
void appendFrames(const ClipRow& row, std::vector<ClipFrame>& frames);
// Appends the frames of a row that mirrors another clip. `other` contains the frames of the mirrored clip.
void appendMirroredFrames(const ClipRow& row, std::span<const ClipFrame> other,
                          std::vector<ClipFrame>& frames);

}  // namespace emulator
