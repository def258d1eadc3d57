// The same record gives the same match on every machine and in every build, also with the user's recorded
// operations.
#include <gmock/gmock.h>

#include <array>
#include <fstream>
#include <iterator>
#include <thread>

#include "emulator/Initializer.h"
#include "emulator/harness/MatchDigest.h"
#include "emulator/harness/Record.h"
#include "emulator/match/MatchOperations.h"

namespace emulator {
namespace {

struct Known {
  int number;  // the seed of a match of the two invented clubs, or a file of testdata/
  std::uint64_t digest;
  bool operator==(const Known&) const = default;
  friend void PrintTo(const Known& known, std::ostream* out) {
    *out << '{' << known.number << ", " << known.digest << "u}";
  }
};
constexpr Known plainMatches[] = {
    {1, 3576585873764819717u}, {2, 5614853998623779468u}, {3, 16116056936529245701u}};
constexpr Known storedMatches[] = {{1, 3682967524734097611u},
                                   {2, 865578091631134452u},
                                   {3, 17977276122782305393u},
                                   {4, 7056555669634753258u}};

Initializer storedMatch(int number) {
  std::ifstream file(PROJECT_DIR "/testdata/" + std::to_string(number));
  return parseInitializer(std::string(std::istreambuf_iterator<char>(file), {}));
}

template <class Host>
std::uint64_t play(Host&& host, const Initializer& initializer) {
  Sampler(host, initializer).main();
  return host.value;
}

// Applies a record's operations during the match.
class Replay : public MatchDigest {
 public:
  explicit Replay(const std::map<int, Operation>& ops) : ops_(ops) {}
  void operationCallback(Match& match) override {
    const auto operation = ops_.find(match.frameCount);
    if (operation != ops_.end()) applied += applyOperation(match, operation->second);
  }
  int applied = 0;

 private:
  const std::map<int, Operation>& ops_;
};

// A user who acts at every chance and records his operations.
class BusyUser : public MatchDigest {
 public:
  std::map<int, Operation> ops;
  int choices = 0, shots = 0, tacticsChanges = 0, lineUpChanges = 0;

  void operationCallback(Match& match) override {
    if (match.frameCount != 300 && match.frameCount != 900) return;
    const Tactics tactics{
        .attackEmphasis = 1, .attackMentality = 5, .passTactic = 2 + match.frameCount / 900};
    tacticsChanges += applyTactics(match, tactics);
    ops[match.frameCount].tactics = tactics;
  }
  void pauseOnManualOperateCallback(Match& match, const Athlete& athlete) override {
    const OfferedActions& offer = athlete.manual.offer;
    const ManualChoice choice = offer.manualOperateTimes == 1
                                    ? ManualChoice{ManualOperateType::Pass, offer.passList[0].onfieldId, {}}
                                : offer.isShootEnabled ? ManualChoice{ManualOperateType::Shoot, {}, {}}
                                                       : ManualChoice{ManualOperateType::Dribble, {}, 1};
    choices += applyManual(match, choice);
    ops[match.frameCount].manual = choice;
  }
  void pauseOnPreShootCallback(Match& match, const Athlete& athlete) override {
    const double goal = enemyGoal(athlete).y;
    const AimedShot shot{.target = {2.5, goal},
                         .targetHeight = 1.2,
                         .control = {athlete.position.x + 1, (athlete.position.y + goal) / 2},
                         .duration = 0.85};
    shots += applyShoot(match, shot);
    ops[match.frameCount].shoot = shot;
  }
  void pauseCallback(Match& match) override {
    if (lineUpChanges > 0 || match.currentTime < 60_s) return;
    LineUpChange change{.formation = 10, .roles = {}, .takers = {}};
    for (int i = 0; i < match.playerTeam.squadSize; ++i) {
      change.roles.push_back(match.playerTeam.squad[std::size_t(i)].role);
    }
    std::swap(change.roles[0], change.roles[11]);  // the first substitute comes on
    lineUpChanges += applyFormation(match, change);
    ops[match.frameCount].lineUp = change;
  }
};

struct Played {
  std::vector<Known> plain, stored;
  bool operator==(const Played&) const = default;
};

Played playKnownMatches() {
  Played now;
  for (const auto& [seed, digest] : plainMatches)
    now.plain.push_back({seed, play(MatchDigest(), exampleInitializer(seed))});
  for (const auto& [number, digest] : storedMatches) {
    const Initializer stored = storedMatch(number);
    now.stored.push_back({number, play(Replay(stored.ops), stored)});
  }
  return now;
}

constexpr const char* ifMeant =
    "If play was meant to change, put the actual digests into this file, and raise `coreGameVer`.";

}  // namespace

TEST(Replay, TheSameRecordGivesTheSameMatch) {
  const Played now = playKnownMatches();
  EXPECT_THAT(now.plain, testing::ElementsAreArray(plainMatches)) << ifMeant;
  EXPECT_THAT(now.stored, testing::ElementsAreArray(storedMatches)) << ifMeant;
}

TEST(Replay, ParallelMatchesDoNotAffectEachOther) {
  std::array<Played, 8> besideOthers;
  {
    std::vector<std::jthread> threads;
    for (Played& each : besideOthers) threads.emplace_back([&each] { each = playKnownMatches(); });
  }
  const Played alone = playKnownMatches();
  for (const Played& each : besideOthers) EXPECT_TRUE(each == alone);
}

TEST(Replay, StoredMatchesPlayToTheEndWithoutErrors) {
  int applied = 0;
  for (int i = 1; i <= 40; ++i) {
    const Initializer stored = storedMatch(i);
    Replay replay(stored.ops);
    Sampler sampler(replay, stored);
    sampler.main();
    EXPECT_EQ(sampler.match().errorCount + sampler.match().looseBallRescueCount, 0) << "match " << i;
    applied += replay.applied;
  }
  EXPECT_GT(applied, 100);  // shots and choices come at other times once the match has changed
}

TEST(Replay, ReplayingRecordedOperationsReproducesTheMatch) {
  int choices = 0, shots = 0, tacticsChanges = 0, lineUpChanges = 0;
  for (int seed = 1; seed <= 10; ++seed) {
    Initializer initializer = exampleInitializer(seed);
    BusyUser user;
    const std::uint64_t live = play(user, initializer);
    choices += user.choices, shots += user.shots;
    tacticsChanges += user.tacticsChanges, lineUpChanges += user.lineUpChanges;

    initializer.ops = user.ops;
    const Initializer stored = parseInitializer(toJson(initializer));
    EXPECT_EQ(play(Replay(stored.ops), stored), live) << "seed " << seed;
  }
  EXPECT_GT(choices, 10);
  EXPECT_GT(shots, 5);
  EXPECT_EQ(tacticsChanges, 20);
  EXPECT_EQ(lineUpChanges, 10);
}

}  // namespace emulator
