// Generates random numbers. The match simulator uses `emulator/libs/rng.h` instead.
#pragma once

#include <cstdint>

namespace club {

class Random {
 public:
  explicit Random(uint64_t seed) : state_(seed) {}

  double real();
  double real(double lo, double hi) { return lo + real() * (hi - lo); }
  // Includes both `lo` and `hi`.
  int integer(int lo, int hi) { return lo + static_cast<int>(real() * (1.0 + hi - lo)); }
  bool coin(double probability) { return real() < probability; }

 private:
  uint64_t state_;
};

// The splitmix64 generator
inline double Random::real() {
  uint64_t bits = state_ += 0x9e3779b97f4a7c15;
  bits = (bits ^ (bits >> 30)) * 0xbf58476d1ce4e5b9;
  bits = (bits ^ (bits >> 27)) * 0x94d049bb133111eb;
  return static_cast<double>((bits ^ (bits >> 31)) >> 11) * 0x1.0p-53;
}

}  // namespace club
