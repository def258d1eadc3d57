// All clips of the game, by id and by name.
#pragma once

#include <span>
#include <string_view>

#include "emulator/animations/Clip.h"

namespace emulator {

std::span<const Clip> allClips();  // indexed by id

const Clip& clip(ClipId id);

// For tools and input. The simulator stores ids, which it looks up once.
const Clip* findClip(std::string_view name);   // null if there is none
const Clip& clipNamed(std::string_view name);  // ends the program with a message if there is none

}  // namespace emulator
