// All clips of the game, by id and by name.
#pragma once

#include <span>
#include <string_view>

#include "emulator/animations/Clip.h"

namespace emulator {

std::span<const Clip> allClips();  // the id is the position

const Clip& clip(ClipId id);

// For tools and outside input. The simulator keeps ids, looked up once.
const Clip* findClip(std::string_view name);   // null when there is none
const Clip& clipNamed(std::string_view name);  // stops the program with a message when there is none

}  // namespace emulator
