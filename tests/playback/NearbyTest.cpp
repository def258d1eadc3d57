#include <gtest/gtest.h>

#include <algorithm>

#include "playback/Nearby.h"
#include "support/Client.h"

namespace club::playback {
namespace {

// Puts everybody else far away.
Characters standing(std::initializer_list<std::pair<int, Vec3>> places) {
  Characters characters;
  for (Character& character : characters) character.pose.position = {500, 0, 500};
  for (const auto& [slot, place] : places) characters[Slot{slot}].pose.position = place;
  return characters;
}

}  // namespace

TEST(Nearby, FindsTheNearestOpponentWithinARadius) {
  const Characters all = standing({{3, {}}, {4, {0, 0, 1}}, {15, {4, 0, 0}}, {14, {0, 0, -4}}});
  EXPECT_EQ(findClosestOpponent(all, {3}, 4), Slot{14});
  EXPECT_FALSE(findClosestOpponent(all, {3}, 3.99));
}

TEST(Nearby, LeftAndRightDependOnTheDirectionTheAthleteFaces) {
  Characters all = standing(
      {{3, {}}, {4, {2, 0, 0}}, {5, {0, 0, 3}}, {6, {-1, 0, -1}}, {15, {0, 0, -2}}, {16, {1, 0, 0}}});
  ClosestTeammatesAhead ahead = findClosestTeammateAhead(all, {3});
  EXPECT_EQ(ahead.right.slot, Slot{4});
  EXPECT_EQ(ahead.left.slot, Slot{5});  // straight ahead
  EXPECT_EQ(ahead.left.sqrDistance, 9);
  EXPECT_EQ(findClosestOpponentBehind(all, {3}).slot, Slot{16});  // beside him

  all[Slot{3}].pose.yaw = 180;
  ahead = findClosestTeammateAhead(all, {3});
  EXPECT_EQ(ahead.right.slot, Slot{6});
}

TEST(Nearby, AnglesArePositiveToTheRight) {
  EXPECT_EQ(signedAngleOnGround({0, 0, 1}, {1, 0, 0}), 90);
  EXPECT_EQ(signedAngleOnGround({0, 0, 1}, {-1, 0, 0}), -90);
  EXPECT_EQ(signedAngleOnGround({0, 0, 1}, {0, 0, -1}), -180);
  EXPECT_NEAR(length(forward(90) - Vec3{1, 0, 0}), 0, 1e-9);
}

TEST(Nearby, ShufflingLeavesNoElementInItsOldPlace) {
  Client client;
  const std::vector<int> clips{0, 1, 2, 3, 4};
  for (int times = 0; times < 200; ++times) {
    const std::vector<int> shuffled = copyAndShuffle(clips);
    EXPECT_TRUE(std::ranges::is_permutation(shuffled, clips));
    for (size_t i = 0; i < clips.size(); ++i) EXPECT_NE(shuffled[i], clips[i]);
  }
}

}  // namespace club::playback
