// These functions return identical results on every machine, with errors of about 1e-15. The C library's
// results differ between machines, and a single bit can change the result of a stored match.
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
