// These functions return the same results on every machine, so stored matches can be replayed. The C library
// doesn't guarantee this.
#pragma once

namespace emulator::trig {

double cos(double x);
struct SinCos {
  double sin, cos;
};
SinCos sinCos(double x);
double atan2(double y, double x);
double exp(double x);
double log(double x);

}  // namespace emulator::trig
