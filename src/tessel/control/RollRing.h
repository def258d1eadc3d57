// A ring of elements on a few fixed slots, which the player turns with a finger. There may be more elements
// than slots: an object that comes around is filled anew.
//
//   for (const Slot& slot : oval) ring->addRollRingData(slot, makePart<CardView>());
//   ring->resetItem = [this](Node& card, int element) { ... };         // elements count from 1
//   ring->init();
//
// The turn is counted in slots. Slot 1 is the front.
#pragma once

#include <cmath>
#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "host/View.h"

namespace club {

struct RollRingData {
  double positionX = 0, positionY = 0;
  double scale = 1, alpha = 1;
  double order = 0;  // larger ones are drawn above
};

struct RollRingSettings {
  int elementCount = 1;
  double custonSpeed = 1000;    // let go of faster than this, it rolls on
  double inertiaRatio = 0.5;    // slots for every `custonSpeed`
  double inertiaTime = 0.4;     // seconds
  double disappearRatio = 0.5;  // how far from one slot to the next the front changes
  double moveTime = 0.5;        // seconds a slot
  bool isHorizontal = true;
  double distanceRatio = 1;       // of the finger's way
  std::optional<Vec2> arcCentre;  // items move on an ellipse around it, else straight
};

class RollRing : public View {
 public:
  explicit RollRing(const RollRingSettings& settings) : settings_(settings) {}
  RollRingSettings& settings() { return settings_; }

  std::function<void(Node& item, int element)> resetItem;
  std::function<void(int element)> faceItemExternalId;               // the one in front
  std::function<void(Node& item, const RollRingData& place)> drawn;  // for looks of the owner's own

  void addRollRingData(const RollRingData& slot, const std::shared_ptr<Node>& item);
  void init();  // when all slots are there

  void rollNextItem() { rollTo(nearest(rotation_) + 1); }
  void rollPreItem() { rollTo(nearest(rotation_) - 1); }
  void rollToItem(int element, std::optional<double> time = {});
  void rollToItemImmediately(int element);
  double turn() const { return rotation_; }

  void onBeginDrag(const PointerEvent& event) override;
  void onDrag(const PointerEvent& event) override;
  void onEndDrag(const PointerEvent& event) override;

 private:
  struct Item {
    std::shared_ptr<Node> object;
    size_t home;       // the slot in which it began
    int element = -1;  // what it shows
    RollRingData place = {};
  };
  RollRingSettings settings_;
  std::vector<RollRingData> slots_;
  std::vector<Item> items_;
  double rotation_ = 0;
  TaskHandle rolling_;
  Vec2 dragStart_;
  double dragStartedAt_ = 0;

  static double nearest(double turn) { return std::floor(turn + 0.5); }
  double along(const Vec2& way) const { return settings_.isHorizontal ? way.x : way.y; }
  void turnTo(double turn);
  RollRingData between(const RollRingData& from, const RollRingData& to, double part) const;
  void draw();
  void refill();
  void rollTo(double target, std::optional<double> time = {});
  Task<> roll(double way, double target, double time);
  void checkElement(int element) const;
};

}  // namespace club
