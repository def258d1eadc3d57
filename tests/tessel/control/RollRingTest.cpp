#include <gmock/gmock.h>

#include "support/Client.h"
#include "tessel/control/RollRing.h"

namespace club {
namespace {

using testing::ElementsAre;

// Slots at the front, right, back and left
constexpr RollRingData places[] = {
    {0, 0, 0.95, 1, 3}, {200, 0, 0.8, 0.6, 2}, {0, 0, 0.6, 0, 1}, {-200, 0, 0.8, 0.6, 2}};

struct Ring : testing::Test {
  Client c;
  std::shared_ptr<RollRing> ring;
  std::vector<std::shared_ptr<Node>> items;
  std::map<Node*, int> shows;
  int front = 0;

  void open(RollRingSettings settings) {
    ring = c.open<RollRing>(settings);
    ring->objectName = "ring";
    ring->size = {400, 400};
    ring->resetItem = [this](Node& item, int element) { shows[&item] = element; };
    ring->onFrontElementChange = [this](int element) { front = element; };
    for (const RollRingData& place : places) {
      items.push_back(make<Node>());
      ring->addRollRingData(place, items.back());
    }
    ring->init();
  }
  std::vector<int> elements() {
    std::vector<int> all;
    for (const auto& item : items) all.push_back(shows[item.get()]);
    return all;
  }
};

TEST_F(Ring, ReusesAFewViewsToShowManyElements) {
  open({.elementCount = 10});
  EXPECT_THAT(elements(), ElementsAre(1, 2, 3, 10));
  ring->rollToNextItem();
  c.seconds(0.6);
  EXPECT_THAT(elements(), ElementsAre(1, 2, 3, 4));
  EXPECT_EQ(front, 2);
  EXPECT_EQ(items[1]->position, (Vec2{0, 0}));
  EXPECT_EQ(items[0]->position, (Vec2{-200, 0}));
  EXPECT_EQ(ring->children().back(), items[1]) << "drawn above the others";
  ring->rollToItemImmediately(1);
  ring->rollToPreviousItem();
  c.seconds(0.6);
  EXPECT_EQ(front, 10);
  EXPECT_EQ(items[3]->position, (Vec2{0, 0}));
  EXPECT_THROW(ring->rollToItem(11), std::out_of_range);
}

TEST_F(Ring, TurnsTheShorterWayToAnItem) {
  open({.elementCount = 10});
  ring->rollToItem(9);
  c.frames(3);
  EXPECT_LT(ring->rotationInSlots(), 0);
  c.seconds(1.1);
  EXPECT_EQ(front, 9);
}

TEST_F(Ring, FollowsTheFingerAndThenSnapsToASlot) {
  open({.elementCount = 4});
  c.drag("ring", {-130, 0}, 20);  // the finger moves by 1.3 slots
  EXPECT_GT(ring->rotationInSlots(), 1) << "the ring must still be rolling back";
  c.seconds(0.5);
  EXPECT_EQ(ring->rotationInSlots(), 1);
  c.drag("ring", {-300, 0}, 2);  // a quick flick
  c.seconds(0.5);
  EXPECT_GT(ring->rotationInSlots(), 4);
  EXPECT_EQ(ring->rotationInSlots(), std::trunc(ring->rotationInSlots()));
}

TEST_F(Ring, MovesItemsInAStraightLineIfNoArcConnectsTheirSlots) {
  open({.elementCount = 4, .dragDistanceRatio = 0.5, .arcCentre = Vec2{0, 100}});
  pointer().press(*ring);
  pointer().move(*ring, {-100, 0});  // half a slot
  EXPECT_EQ(ring->rotationInSlots(), 0.5);
  EXPECT_NEAR(items[0]->alpha, 1 - 0.4 * std::sqrt(0.5), 1e-9);
  EXPECT_NEAR(items[0]->position.x, -200 * std::sqrt(0.5), 1e-9)
      << "without a common ellipse, the item must move in a straight line";
}

}  // namespace
}  // namespace club
