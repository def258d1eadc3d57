// Computes the frames of an animation clip from its row in `clips/`.
#pragma once

#include <vector>

#include "emulator/animations/ClipRow.h"

namespace emulator {

void appendFrames(const ClipRow& row, std::vector<ClipFrame>& frames);
void appendMirroredFrames(const ClipRow& row, std::span<const ClipFrame> original,
                          std::vector<ClipFrame>& frames);

}  // namespace emulator
