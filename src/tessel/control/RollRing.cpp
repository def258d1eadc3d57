#include "tessel/control/RollRing.h"

#include <algorithm>
#include <numbers>
#include <stdexcept>
#include <string>
#include <tuple>

#include "host/Time.h"
#include "host/Tween.h"

namespace club {
namespace {

// Unlike `std::fmod`, never returns a negative number.
double wrapped(double value, double length) { return value - std::floor(value / length) * length; }

double angleOn(Vec2 point, double semiAxis) {
  const double angle = std::acos(std::clamp(point.x / semiAxis, -1.0, 1.0));
  return point.y >= 0 ? angle : 2 * std::numbers::pi - angle;
}

// Returns a point on an elliptical arc around (0, 0): `from` if `fraction` is 0, and `to` if it is 1. The
// semi-axes a and b solve x^2 / a^2 + y^2 / b^2 = 1 for both ends. Returns nothing if there is no such ellipse.
std::optional<Vec2> onArc(Vec2 from, Vec2 to, double fraction) {
  const double xSquareDifference = from.x * from.x - to.x * to.x,
               ySquareDifference = to.y * to.y - from.y * from.y;
  const double cross = std::pow(from.x * to.y, 2) - std::pow(to.x * from.y, 2);
  if (xSquareDifference == 0 || ySquareDifference == 0) return {};
  const double aSquare = cross / ySquareDifference, bSquare = cross / xSquareDifference;
  if (aSquare <= 0 || bSquare <= 0) return {};
  const double a = std::sqrt(aSquare), b = std::sqrt(bSquare);
  const double start = angleOn(from, a);
  const double angle = std::remainder(angleOn(to, a) - start, 2 * std::numbers::pi);
  return Vec2{a * std::cos(start + angle * fraction), b * std::sin(start + angle * fraction)};
}

}  // namespace

void RollRing::addRollRingData(const RollRingData& slot, const std::shared_ptr<Node>& item) {
  if (!item->parent()) add(item);
  items_.push_back({item, slots_.size()});
  slots_.push_back(slot);
}

void RollRing::init() {
  if (slots_.empty()) throw std::logic_error("a ring needs slots");
  turnTo(rotation_);
}

// ---- Turning ----

void RollRing::turnTo(double rotation) {
  rotation_ = rotation;
  const double wholeSlots = std::trunc(rotation), fraction = std::abs(rotation - wholeSlots);
  const double count = static_cast<double>(slots_.size());
  for (Item& item : items_) {
    const double slotIndex = static_cast<double>(item.initialSlotIndex) - wholeSlots;
    const auto slot = [&](double slotNumber) {
      return slots_[static_cast<size_t>(wrapped(slotNumber, count))];
    };
    item.appearance = between(slot(slotIndex), slot(rotation > 0 ? slotIndex - 1 : slotIndex + 1), fraction);
  }
  draw();
  refill();
}

RollRingData RollRing::between(const RollRingData& from, const RollRingData& to, double fraction) const {
  const auto& centre = settings_.arcCentre;
  // On an arc, the scale and transparency change like a height on a quarter circle: 0.5 becomes 0.7.
  const double weight = centre ? fraction / std::hypot(fraction, 1 - fraction) : fraction;
  RollRingData appearance{std::lerp(from.positionX, to.positionX, weight),
                          std::lerp(from.positionY, to.positionY, weight),
                          std::lerp(from.scale, to.scale, weight), std::lerp(from.alpha, to.alpha, weight),
                          std::lerp(from.order, to.order, fraction)};
  if (!centre) return appearance;
  const auto point = onArc({from.positionX - centre->x, from.positionY - centre->y},
                           {to.positionX - centre->x, to.positionY - centre->y}, fraction);
  if (point) {
    appearance.positionX = point->x + centre->x;
    appearance.positionY = point->y + centre->y;
  }
  return appearance;
}

void RollRing::draw() {
  std::vector<const Item*> fromBack;
  for (const Item& item : items_) fromBack.push_back(&item);
  std::ranges::sort(fromBack, {}, [](const Item* item) {
    return std::tuple(item->appearance.order, item->appearance.positionX);
  });
  for (size_t height = 0; height < fromBack.size(); ++height) {
    const auto& [object, slotIndex, element, appearance] = *fromBack[height];
    object->setSiblingIndex(height);
    object->position = {appearance.positionX, appearance.positionY};
    object->scale = {appearance.scale, appearance.scale};
    object->alpha = appearance.alpha;
    if (onItemMoved) onItemMoved(*object, appearance);
  }
}

void RollRing::refill() {
  const int count = static_cast<int>(items_.size());
  const double steps = std::floor(rotation_ + settings_.disappearRatio);
  const int frontElement = static_cast<int>(wrapped(steps, settings_.elementCount));
  for (Item& item : items_) {
    const int index = static_cast<int>(wrapped(static_cast<double>(item.initialSlotIndex) - steps, count));
    // The first half of the ring shows the elements after the front one, and the other half those before it.
    const int distance = index <= count / 2 ? index : index - count;
    const int element = static_cast<int>(wrapped(frontElement + distance, settings_.elementCount)) + 1;
    if (std::exchange(item.element, element) != element && resetItem) resetItem(*item.object, element);
  }
  if (onFrontElementChange) onFrontElementChange(frontElement + 1);
}

// ---- Rolling ----

void RollRing::requireValidElement(int element) const {
  if (element < 1 || element > settings_.elementCount)
    throw std::out_of_range("Invalid index = " + std::to_string(element));
}

void RollRing::rollToItem(int element, std::optional<double> time) {
  requireValidElement(element);
  rollTo(element - 1, time);
}

void RollRing::rollToItemImmediately(int element) {
  requireValidElement(element);
  rollTask_.stop();
  turnTo(element - 1);
}

void RollRing::rollTo(double target, std::optional<double> time) {
  const double elements = settings_.elementCount;
  double distance = wrapped(target - rotation_, elements);
  if (distance > elements / 2) distance -= elements;
  rollTask_ = run(roll(distance, target, time.value_or(std::abs(distance) * settings_.moveTime)));
}

Task<> RollRing::roll(double distance, double target, double time) {
  const double start = rotation_;
  for (double elapsed = 0; elapsed < time; elapsed += hostTime().realDelta) {
    turnTo(start + distance * easedProgress(Ease::OutQuad, elapsed / time));
    co_await nextFrame();
  }
  turnTo(target);
}

// ---- Dragging ----

void RollRing::onBeginDrag(const PointerEvent& event) {
  rollTask_.stop();
  dragStartPosition_ = event.position;
  dragStartedAt_ = hostTime().realTime;
}

void RollRing::onDrag(const PointerEvent& event) {
  const double distance = along(event.movement) * settings_.dragDistanceRatio;
  if (distance != 0 && along(size) > 0) turnTo(rotation_ - distance / along(size) * settings_.elementCount);
}

void RollRing::onEndDrag(const PointerEvent& event) {
  const double distance =
      along({event.position.x - dragStartPosition_.x, event.position.y - dragStartPosition_.y});
  const double time = hostTime().realTime - dragStartedAt_;
  const double speed = time > 0 ? distance * settings_.dragDistanceRatio / time : 0;
  if (std::abs(speed) > settings_.minInertiaSpeed) {
    const double target = nearest(rotation_ - speed / settings_.minInertiaSpeed * settings_.inertiaRatio);
    rollTask_ = run(roll(target - rotation_, target, settings_.inertiaTime));
  } else if (rotation_ != std::trunc(rotation_)) {
    rollTo(nearest(rotation_));
  }
}

}  // namespace club
