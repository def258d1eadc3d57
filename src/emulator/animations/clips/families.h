// The rows of all animation clips, by family
#pragma once

#include <span>

#include "emulator/animations/ClipRow.h"

namespace emulator::clips {

extern const std::span<const Row> standing, running, dribbles, breakThroughs, cuts, controls, passes, shots,
    setPieceKicks, tackles, reactions, goalkeeperSteps, goalkeeperCatches, goalkeeperSaves, startsAndStops;

}  // namespace emulator::clips
