// A seed gives the same random numbers on every machine, so stored matches can be replayed. The distributions
// of the standard library don't guarantee this.
#pragma once

#include <bit>
#include <cstdint>

#include "emulator/libs/num.h"

namespace emulator {

class Rng {
 public:
  explicit Rng(std::uint64_t seed);

  double real();
  double real(double lo, double hi) { return lo + real() * (hi - lo); }
  int integer(int lo, int hi);  // from `lo` to `hi`, both included
  bool coin(double probability);

 private:
  std::uint64_t next();

  std::uint64_t state_[4];
};

// Spreads a small seed over the whole state with splitmix64, because xoshiro256** needs a well-mixed state.
inline Rng::Rng(std::uint64_t seed) {
  for (auto& word : state_) {
    seed += 0x9e3779b97f4a7c15;
    std::uint64_t z = seed;
    z = (z ^ (z >> 30)) * 0xbf58476d1ce4e5b9;
    z = (z ^ (z >> 27)) * 0x94d049bb133111eb;
    word = z ^ (z >> 31);
  }
}

inline std::uint64_t Rng::next() {
  const std::uint64_t result = std::rotl(state_[1] * 5, 7) * 9;
  const std::uint64_t shifted = state_[1] << 17;
  state_[2] ^= state_[0];
  state_[3] ^= state_[1];
  state_[1] ^= state_[2];
  state_[0] ^= state_[3];
  state_[2] ^= shifted;
  state_[3] = std::rotl(state_[3], 45);
  return result;
}

inline double Rng::real() { return static_cast<double>(next() >> 11) * 0x1.0p-53; }

inline int Rng::integer(int lo, int hi) {
  return lo + static_cast<int>(real() * (static_cast<double>(hi) - lo + 1));
}

inline bool Rng::coin(double probability) { return num::lt(real(), probability); }

}  // namespace emulator
