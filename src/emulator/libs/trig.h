// Angles, powers and logarithms whose last bits are the same on every machine. The C library's differ between versions
// and processors, and one bit is enough to turn a stored match into another one. Accurate to about 1e-15.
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
