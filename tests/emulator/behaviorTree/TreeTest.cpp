#include <gtest/gtest.h>

#include <map>
#include <string>

#include "emulator/TestMatch.h"
#include "emulator/behaviorTree/Nodes.h"
#include "emulator/behaviorTree/Tree.h"

namespace emulator {
namespace {

// Tasks a, b, c and d return the test's results and record their names: a capital letter for a running task.
std::string calls;
std::map<char, Result> answers;

template <char name>
Result task(Athlete&, bool isRunning) {
  calls += static_cast<char>(isRunning ? name - 'a' + 'A' : name);
  return answers[name];
}
constexpr LongTask a = task<'a'>, b = task<'b'>, c = task<'c'>, d = task<'d'>;

struct BehaviorTreeTest : testing::Test {
  std::unique_ptr<Match> match = testMatch();
  std::uint16_t running = 0;
  Result result = Result::Fail;

  // Plays one frame and returns the called tasks. Each letter of `answered` is the result of a task: running
  // (r), success (s) or failure (f).
  template <const auto& tree>
  std::string frame(std::string_view answered) {
    calls.clear();
    for (std::size_t i = 0; i < answered.size(); ++i) {
      answers[static_cast<char>('a' + i)] = answered[i] == 'r'   ? Result::Running
                                            : answered[i] == 's' ? Result::Success
                                                                 : Result::Fail;
    }
    result = run<tree>(running, *match->playerTeam.athletes[0]);
    return calls;
  }
};

TEST_F(BehaviorTreeTest, ASequenceStopsAtTheFirstFailure) {
  static constexpr auto tree = sequence(a, b, c);
  EXPECT_EQ(frame<tree>("sss"), "abc");
  EXPECT_EQ(result, Result::Success);
  EXPECT_EQ(frame<tree>("sfs"), "ab");
  EXPECT_EQ(result, Result::Fail);
}

TEST_F(BehaviorTreeTest, APriorityListStopsAtTheFirstSuccess) {
  static constexpr auto tree = priority(a, b, c);
  EXPECT_EQ(frame<tree>("fss"), "ab");
  EXPECT_EQ(result, Result::Success);
  EXPECT_EQ(frame<tree>("fff"), "abc");
  EXPECT_EQ(result, Result::Fail);
}

TEST_F(BehaviorTreeTest, ResumesWithTheTaskThatWasRunning) {
  static constexpr auto tree = sequence(a, b, c);
  EXPECT_EQ(frame<tree>("srs"), "ab");
  EXPECT_EQ(frame<tree>("frs"), "B");  // skips the parts before the running task
  EXPECT_EQ(frame<tree>("fsr"), "Bc");
  EXPECT_EQ(frame<tree>("ffs"), "C");
  EXPECT_EQ(result, Result::Success);
  EXPECT_EQ(frame<tree>("fss"), "a");
}

TEST_F(BehaviorTreeTest, TheNextAlternativeRunsWhenATaskFails) {
  static constexpr auto tree = priority(a, sequence(b, c), d);
  EXPECT_EQ(frame<tree>("fsrs"), "abc");
  EXPECT_EQ(frame<tree>("ssfs"), "Cd");
  EXPECT_EQ(frame<tree>("ssfs"), "a");
}

TEST_F(BehaviorTreeTest, ASequenceContinuesWhenAnOptionalPartFails) {
  static constexpr auto tree = sequence(alwaysSucceed(sequence(a, b)), c);
  EXPECT_EQ(frame<tree>("fss"), "ac");
  EXPECT_EQ(frame<tree>("srs"), "ab");
  EXPECT_EQ(frame<tree>("sfs"), "Bc");
  EXPECT_EQ(result, Result::Success);
}

TEST_F(BehaviorTreeTest, ASharedSubtreeResumesOnlyWhereItWasRunning) {
  constexpr auto shared = sequence(a, b);
  static constexpr auto tree = priority(sequence(shared, c), shared);
  EXPECT_EQ(frame<tree>("srf"), "ab");
  EXPECT_EQ(frame<tree>("ssf"), "Bcab");
}

TEST_F(BehaviorTreeTest, StartsFromTheBeginningAfterAReset) {
  Athlete& athlete = *match->playerTeam.athletes[0];
  static constexpr auto tree = sequence(a, b);
  frame<tree>("sr");
  athlete.currentTreeTask = running;
  resetBehavior(athlete);
  running = athlete.currentTreeTask;
  EXPECT_EQ(frame<tree>("sr"), "ab");
}

}  // namespace
}  // namespace emulator
