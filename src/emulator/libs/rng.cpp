#include "emulator/libs/rng.h"

namespace emulator {

// splitmix64 spreads a small seed over the whole state, which xoshiro256** needs to start well.
Rng::Rng(std::uint64_t seed) {
  for (auto& word : state_) {
    seed += 0x9e3779b97f4a7c15;
    std::uint64_t z = seed;
    z = (z ^ (z >> 30)) * 0xbf58476d1ce4e5b9;
    z = (z ^ (z >> 27)) * 0x94d049bb133111eb;
    word = z ^ (z >> 31);
  }
}

}  // namespace emulator
