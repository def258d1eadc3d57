#include <gtest/gtest.h>

#include <algorithm>
#include <vector>

#include "emulator/animations/ClipLists.h"
#include "emulator/animations/ClipMath.h"
#include "emulator/animations/ClipTable.h"
#include "emulator/animations/MoveTables.h"
#include "emulator/libs/num.h"

namespace emulator {

constexpr double pi = num::pi;

constexpr Tag passTags[] = {Tag::PassShort,
                            Tag::PassLong,
                            Tag::HighPassShort,
                            Tag::HighPassLong,
                            Tag::CrossPass,
                            Tag::ManualOperatePassShort,
                            Tag::ManualOperatePassLong};
constexpr Tag shotTags[] = {Tag::NormalShoot, Tag::HeavyGunner};
constexpr Tag setPieceTags[] = {Tag::PenaltyShoot, Tag::CenterDirectFreeKick, Tag::WingDirectFreeKick,
                                Tag::CornerPass};
constexpr Tag firstTimeTags[] = {Tag::Header,          Tag::VolleyShoot,   Tag::CatchShoot,
                                 Tag::CatchPassGround, Tag::CatchPassHigh, Tag::InterceptPassHigh,
                                 Tag::CrossPass};
constexpr Tag catchTags[] = {Tag::StayCatch,
                             Tag::StayCatchGroundDef,
                             Tag::StayCatchGroundNoDef,
                             Tag::StayCatchGroundNoDefBack,
                             Tag::StayCatchGroundNoDefFront,
                             Tag::StayCatchHighDef,
                             Tag::StayCatchHighNoDef,
                             Tag::MoveCatchGround,
                             Tag::MoveCatchHigh,
                             Tag::Intercept,
                             Tag::InterceptGK,
                             Tag::InterceptHighGK};
constexpr Tag duelTags[] = {Tag::Steal, Tag::SlidingTackle, Tag::Foul, Tag::FoulFierce, Tag::DivingFoul};
constexpr Tag dribbleTags[] = {Tag::Dribble, Tag::HighSpeedDribble, Tag::RapidDribble, Tag::TurnDribble,
                               Tag::DribbleAdjust};
constexpr Tag handTags[] = {Tag::GKShortThrow, Tag::GKLongThrow,  Tag::GKLongPass,
                            Tag::GoalKick,     Tag::ThrowInShort, Tag::ThrowInLong};

void forEach(Tag tag, auto check) {
  for (ClipId id : clipsWithTag(tag)) {
    SCOPED_TRACE(std::string(tagName(tag)) + " " + std::string(clip(id).name));
    check(clip(id));
  }
}

// Returns the directions, in degrees, that no clip of the list covers.
std::vector<int> gaps(std::span<const ClipId> clips, std::optional<AngleRange> Clip::* window, int from,
                      int to) {
  std::vector<int> missing;
  for (int degrees = from; degrees <= to; ++degrees) {
    const double angle = degrees * pi / 180;
    const auto serves = [&](ClipId id) { return !(clip(id).*window) || (clip(id).*window)->contains(angle); };
    if (std::ranges::none_of(clips, serves)) missing.push_back(degrees);
  }
  return missing;
}

TEST(ClipLists, EveryTagHasClips) {
  for (int i = 0; i < int(Tag::Count); ++i) {
    EXPECT_NE(tagName(Tag(i)), "") << i;
    EXPECT_FALSE(clipsWithTag(Tag(i)).empty()) << tagName(Tag(i));
  }
}

// Matches only show clips that are in a list.
TEST(ClipLists, EveryPassShotAndTackleClipIsInAList) {
  std::vector<bool> isChosen(allClips().size());
  const auto mark = [&](std::span<const ClipId> clips) {
    for (ClipId id : clips) isChosen[id] = true;
  };
  for (int i = 0; i < int(Tag::Count); ++i) {
    mark(clipsWithTag(Tag(i)));
    for (const Clip& current : allClips()) mark(possibleNextClips(current.id, Tag(i)));
  }
  for (const Clip& c : allClips())
    if (c.name.starts_with("C_") || c.name.starts_with("D_Q")) EXPECT_TRUE(isChosen[c.id]) << c.name;
}

TEST(ClipLists, PassClipsCoverEveryDirection) {
  for (Tag tag : passTags) {
    EXPECT_EQ(gaps(clipsWithTag(tag), &Clip::outAngle, -180, 180), std::vector<int>()) << tagName(tag);
    forEach(tag, [](const Clip& c) { EXPECT_TRUE(1 <= c.lastTouch && c.lastTouch <= c.transition); });
  }
}

// The passer of a back pass has turned, so the ball must leave in front of him.
TEST(ClipLists, ThePasserFacesTheDirectionOfThePass) {
  for (Tag tag : passTags) {
    forEach(tag, [](const Clip& c) {
      if (!c.outAngle) return;
      const double width = std::remainder(c.outAngle->end - c.outAngle->start, 2 * pi);
      const double facing = c.poseAt(c.lastTouch).rotation;
      EXPECT_LT(std::abs(std::remainder(c.outAngle->start + width / 2 - facing, 2 * pi)), 75 * pi / 180);
    });
  }
}

// The chance, the pause for the user and the shot are in three different frames.
TEST(ClipLists, ShotClipsCoverAllForwardDirectionsAndLeaveTimeToAim) {
  for (Tag tag : shotTags)
    EXPECT_EQ(gaps(clipsWithTag(tag), &Clip::outAngle, -89, 89), std::vector<int>()) << tagName(tag);
  EXPECT_EQ(gaps(clipsWithTag(Tag::NormalShoot), &Clip::outAngle, -179, 179), std::vector<int>());
  for (auto tags : {std::span<const Tag>(shotTags), std::span<const Tag>(setPieceTags)})
    for (Tag tag : tags)
      forEach(tag, [](const Clip& c) { EXPECT_TRUE(2 <= c.lastTouch && c.lastTouch <= c.transition); });
}

TEST(ClipLists, SetPieceClipsExistForBothFeet) {
  for (Tag tag : setPieceTags) {
    bool left = false, right = false;
    forEach(tag, [&](const Clip& c) {
      EXPECT_TRUE(c.outAngle.has_value());
      left |= c.foot == Foot::Left, right |= c.foot == Foot::Right;
    });
    EXPECT_TRUE(tag == Tag::PenaltyShoot || (left && right)) << tagName(tag);
  }
}

TEST(ClipLists, ReceivingClipsStartBeforeTheBallArrives) {
  for (Tag tag : catchTags) forEach(tag, [](const Clip& c) { EXPECT_GE(c.firstTouch, 1); });
  // A runner uses any clip of the list for a ball from directly behind.
  for (Tag tag : {Tag::MoveCatchGround, Tag::MoveCatchHigh})
    EXPECT_EQ(gaps(clipsWithTag(tag), &Clip::inAngle, -179, 179), std::vector<int>()) << tagName(tag);
}

TEST(ClipLists, TacklesAndFirstTimeKicksTouchTheBallAfterTheFirstFrame) {
  for (Tag tag : firstTimeTags)
    forEach(tag, [](const Clip& c) { EXPECT_TRUE(1 <= c.lastTouch && c.lastTouch <= c.transition); });
  for (Tag tag : duelTags) forEach(tag, [](const Clip& c) { EXPECT_GE(c.firstTouch, 1); });
}

TEST(ClipLists, GoalkeepersHoldTheBallUntilTheyThrowOrKickIt) {
  forEach(Tag::GKStay, [](const Clip& c) { EXPECT_GT(c.lastTouch, c.transition); });
  for (Tag tag : handTags)
    forEach(tag, [](const Clip& c) { EXPECT_TRUE(1 <= c.lastTouch && c.lastTouch < c.transition); });
  forEach(Tag::LeftGK, [](const Clip& c) { EXPECT_LT(c.targetPosition().x, -0.5); });
  forEach(Tag::RightGK, [](const Clip& c) { EXPECT_GT(c.targetPosition().x, 0.5); });
  forEach(Tag::ForwardGK, [](const Clip& c) { EXPECT_GT(c.targetPosition().y, 0.1); });
  forEach(Tag::BackGK, [](const Clip& c) { EXPECT_LT(c.targetPosition().y, -0.1); });
}

// Without such clips, an athlete could never dribble past anybody.
TEST(ClipLists, ADribbleOrPassCanFollowAnyClip) {
  for (const Clip& current : allClips()) {
    SCOPED_TRACE(current.name);
    for (Tag tag : dribbleTags) {
      ASSERT_FALSE(possibleNextClips(current.id, tag).empty()) << tagName(tag);
      for (ClipId id : possibleNextClips(current.id, tag)) ASSERT_GE(clip(id).firstTouch, 1) << clip(id).name;
    }
    for (Tag tag : passTags) {
      ASSERT_FALSE(possibleNextClips(current.id, tag).empty()) << tagName(tag);
      ASSERT_EQ(gaps(possibleNextClips(current.id, tag), &Clip::outAngle, -180, 180), std::vector<int>())
          << tagName(tag);
    }
  }
}

TEST(MoveTables, EveryDirectionAndSpeedHasAMovementClip) {
  for (int degrees = -180; degrees <= 180; ++degrees) {
    const double angle = degrees * pi / 180;
    const double top = std::abs(degrees) <= 45 ? 10 : std::abs(degrees) <= 112 ? 5.5 : 4;
    for (double speed = 0; speed <= top; speed += 0.25) {
      bool covered = false;
      for (const MoveRow& row : nonTurnAnimationConfig())
        covered |= row.move.contains(pseudoAngle(angle)) && num::le(row.speedMin, speed) &&
                   num::le(speed, row.speedMax);
      EXPECT_TRUE(covered) << degrees << " degrees at " << speed;
    }
  }
  // Orders find the current movement by its clip.
  for (const MoveRow& row : nonTurnAnimationConfig()) EXPECT_EQ(findMove(row.clip)->speedMin, row.speedMin);
  for (const MoveRow& row : defenseAnimationConfig()) EXPECT_EQ(findMove(row.clip)->moveType, row.moveType);
}

TEST(MoveTables, ABeatenDefenderDoesNotTouchTheBall) {
  for (const BreakThroughRow& row : breakThroughAnimationConfig()) {
    SCOPED_TRACE(clip(row.clip).name);
    EXPECT_GE(clip(row.clip).firstTouch, 1);
    EXPECT_LE(row.delay, 5);
    EXPECT_FALSE(clip(row.defendAnimation).hasBallTouch());
  }
}

}  // namespace emulator
