// Frames never allocate memory. So each frame takes about the same time, and parallel matches don't wait for
// each other.
#include <gtest/gtest.h>

#include <cstdlib>
#include <new>

#include "emulator/Initializer.h"
#include "emulator/harness/VariedMatch.h"
#include "emulator/match/MatchFrame.h"
#include "emulator/match/MatchSetup.h"
#include "emulator/state/Match.h"

namespace {
thread_local int allocations = 0;
}

// A library may use either operator for memory that it releases with `delete`.
void* operator new(std::size_t size, const std::nothrow_t&) noexcept {
  ++allocations;
  return std::malloc(size);
}
void* operator new(std::size_t size) {
  if (void* memory = operator new(size, std::nothrow)) return memory;
  throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

namespace emulator {
namespace {

int allocationsWhilePlaying(const Initializer& initializer) {
  const auto match = makeMatch(initializer);
  const int before = allocations;
  while (match->state != MatchState::GameOver) nextKeyFrame(*match);
  return allocations - before;
}

TEST(Allocation, SimulatingAFrameAllocatesNoMemory) {
  for (int seed = 1; seed <= 20; ++seed) {
    for (const Initializer& initializer : {exampleInitializer(seed), randomInitializer(seed)}) {
      allocationsWhilePlaying(initializer);  // builds the tables that all matches share
      EXPECT_EQ(allocationsWhilePlaying(initializer), 0) << "seed " << seed;
    }
  }
}

}  // namespace
}  // namespace emulator
