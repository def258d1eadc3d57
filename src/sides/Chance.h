// Random numbers that are the same on every computer
#pragma once

#include <vector>

#include "emulator/libs/rng.h"

namespace club::sides {

using emulator::Rng;

template <class T>
const T& pick(Rng& rng, const std::vector<T>& from) {
  return from[static_cast<size_t>(rng.integer(0, static_cast<int>(from.size()) - 1))];
}

}  // namespace club::sides
