// All animation clips, by id and by name
#pragma once

#include <span>
#include <string_view>

#include "emulator/animations/Clip.h"

namespace emulator {

std::span<const Clip> allClips();  // indexed by id

const Clip& clip(ClipId id);

const Clip* findClip(std::string_view name);
const Clip& clipNamed(std::string_view name);

}  // namespace emulator
