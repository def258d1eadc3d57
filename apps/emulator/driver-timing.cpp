// Measures how long whole matches take in `Sampler`, which runs the client's matches:
//   driver-timing [RUNS]
#include <cstdio>

#include "emulator/Initializer.h"
#include "emulator/Sampler.h"
#include "emulator/harness/Console.h"

using namespace emulator;

int main(int argc, char** argv) {
  const int runs = matchCountArgument(argc, argv, 100);
  for (int seed = 1; seed <= runs; ++seed) {
    const double start = threadCpuSeconds();
    SamplerCallbacks host;
    Sampler(host, exampleInitializer(seed)).main();
    std::printf("time=%.2fs\n", threadCpuSeconds() - start);
  }
}
