// Shows whether a change leaves play as it was. Prints two digests a seed, of the match of the two invented
// clubs and of a varied one with a manager who meddles all the time; run it before and after, and compare.
//   match-digests [SEEDS]   seeds 1 to 2000, which are 4000 matches
#include <cstdio>

#include "emulator/Initializer.h"
#include "emulator/harness/Console.h"
#include "emulator/harness/Runs.h"
#include "emulator/harness/StreamDigest.h"
#include "emulator/harness/VariedMatch.h"

using namespace emulator;

namespace {

constexpr int usualSeeds = 2000;

class Meddled : public StreamDigest {
 public:
  explicit Meddled(std::int64_t seed) : manager_(seed) {}
  void operationCallback(Match& match) override { applyOperation(match, manager_.nextOperation(match)); }

 private:
  RestlessManager manager_;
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
  runAll(
      runsAt(argc, argv, usualSeeds),
      [](int i) {
        const int seed = i + 1;
        return Digests{play(StreamDigest(), sampleInitializer(seed)),
                       play(Meddled(seed), variedInitializer(seed))};
      },
      [](int i, const Digests& digests) {
        std::printf("%d %016llx %016llx\n", i + 1, static_cast<unsigned long long>(digests.plain),
                    static_cast<unsigned long long>(digests.varied));
      });
}
