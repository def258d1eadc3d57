// A ring of objects that the player turns by dragging. The objects show the elements of a list, which may be
// longer than the ring.
//
//   for (const RollRingData& slot : oval) ring->addRollRingData(slot, makeViewPart<CardView>());
//   ring->settings().elementCount = cards.size();
//   ring->resetItem = [this](Node& card, int element) { ... };  // the first element is 1
//   ring->init();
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
  double order = 0;
};

struct RollRingSettings {
  int elementCount = 1;
  double minInertiaSpeed = 1000;  // of a drag, in pixels per second
  double inertiaRatio = 0.5;      // how many elements the ring turns on after a drag with `minInertiaSpeed`
  double inertiaTime = 0.4;       // in seconds
  double disappearRatio = 0.5;    // how early objects show their next element, as a part of a step
  double moveTime = 0.5;          // in seconds for each element
  bool isHorizontal = true;
  double dragDistanceRatio = 1;
  // Items move on an ellipse around this point. If it is absent, they move in straight lines.
  std::optional<Vec2> arcCentre;
};

class RollRing : public View {
 public:
  explicit RollRing(const RollRingSettings& settings) : settings_(settings) {}
  RollRingSettings& settings() { return settings_; }

  std::function<void(Node& item, int element)> resetItem;
  // Receives the element at the front whenever the ring turns.
  std::function<void(int element)> onFrontElementChange;
  std::function<void(Node& item, const RollRingData& appearance)> onItemMoved;

  // The first slot is the front of the ring.
  void addRollRingData(const RollRingData& slot, const std::shared_ptr<Node>& item);
  void init();  // call this after adding all slots

  void rollToNextItem() { rollTo(nearest(rotation_) + 1); }
  void rollToPreviousItem() { rollTo(nearest(rotation_) - 1); }
  void rollToItem(int element, std::optional<double> time = {});
  void rollToItemImmediately(int element);
  double rotationInSlots() const { return rotation_; }

  void onBeginDrag(const PointerEvent& event) override;
  void onDrag(const PointerEvent& event) override;
  void onEndDrag(const PointerEvent& event) override;

 private:
  struct Item {
    std::shared_ptr<Node> object;
    size_t initialSlotIndex;
    int element = -1;
    RollRingData appearance = {};
  };
  RollRingSettings settings_;
  std::vector<RollRingData> slots_;
  std::vector<Item> items_;
  double rotation_ = 0;
  TaskHandle rollTask_;
  Vec2 dragStartPosition_;
  double dragStartedAt_ = 0;

  static double nearest(double rotation) { return std::floor(rotation + 0.5); }
  double along(const Vec2& vector) const { return settings_.isHorizontal ? vector.x : vector.y; }
  void turnTo(double rotation);
  RollRingData between(const RollRingData& from, const RollRingData& to, double fraction) const;
  void draw();
  void refill();
  void rollTo(double target, std::optional<double> time = {});
  Task<> roll(double distance, double target, double time);
  void requireValidElement(int element) const;
};

}  // namespace club
