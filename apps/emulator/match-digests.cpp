// Shows whether a code change affects matches: run this before and after the change, and compare the output.
// Each seed gives two digests: one of a match between two fictional clubs, and one of a match with varied
// settings.
//   match-digests [SEEDS]   seeds 1 to 2000 by default
#include <cstdio>

#include "emulator/Initializer.h"
#include "emulator/harness/Console.h"
#include "emulator/harness/MatchDigest.h"
#include "emulator/harness/Runs.h"
#include "emulator/harness/VariedMatch.h"

using namespace emulator;

namespace {

constexpr int usualSeeds = 2000;

class ManagedMatchDigest : public MatchDigest {
 public:
  explicit ManagedMatchDigest(std::int64_t seed) : manager_(seed) {}
  void operationCallback(Match& match) override { applyOperation(match, manager_.nextOperation(match)); }

 private:
  MatchBot manager_;
};

template <class Host>
std::uint64_t play(Host host, const Initializer& initializer) {
  Sampler(host, initializer).main();
  return host.value;
}

struct Digests {
  std::uint64_t plain, varied;
};

}  // namespace

int main(int argc, char** argv) {
  runInParallel(
      matchCountArgument(argc, argv, usualSeeds),
      [](int i) {
        const int seed = i + 1;
        return Digests{play(MatchDigest(), exampleInitializer(seed)),
                       play(ManagedMatchDigest(seed), randomInitializer(seed))};
      },
      [](int i, const Digests& digests) {
        std::printf("%d %016llx %016llx\n", i + 1, static_cast<unsigned long long>(digests.plain),
                    static_cast<unsigned long long>(digests.varied));
      });
}
