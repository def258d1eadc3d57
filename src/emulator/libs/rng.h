// The match's one source of chance. The same seed gives the same draws on every machine, so a stored match
// can be played again; the standard library's distributions give no such promise.
#pragma once

#include <cstdint>

namespace emulator {

class Rng {
 public:
  explicit Rng(std::uint64_t seed);

  double real();  // uniform in [0, 1), from 53 bits
  double real(double lo, double hi) { return lo + real() * (hi - lo); }
  int integer(int lo, int hi);                    // uniform, both ends included; one draw
  bool coin(double probability);                  // true when the draw is below the probability
  std::uint64_t draws() const { return draws_; }  // how many numbers were taken so far

 private:
  std::uint64_t next();

  std::uint64_t state_[4];
  std::uint64_t draws_ = 0;
};

}  // namespace emulator
