#include "host/Node.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "host/Stage.h"

namespace club {
namespace {

// Starts again at the first child if `visit` moves or removes the current one.
template <class Visit>
void forEachChild(const std::vector<std::shared_ptr<Node>>& children, Visit visit) {
  for (size_t index = 0; index < children.size();) {
    const auto child = children[index];
    visit(*child);
    const bool isThere = index < children.size() && children[index] == child;
    index = isThere ? index + 1 : 0;
  }
}

}  // namespace

Node::Node() = default;

Node::~Node() {
  for (const auto& child : children_) child->parent_ = nullptr;
}

// ---- The tree ----

Node& Node::root() {
  Node* top = this;
  while (top->parent_ && top->parent_ != &stage().root()) top = top->parent_;
  return *top;
}

bool Node::contains(const Node* node) const {
  while (node && node != this) node = node->parent_;
  return node != nullptr;
}

std::shared_ptr<Node> Node::find(std::string_view childName) const {
  for (const auto& child : children_)
    if (child->objectName == childName) return child;
  for (const auto& child : children_)
    if (auto found = child->find(childName)) return found;
  return nullptr;
}

void Node::add(std::shared_ptr<Node> child) {
  if (child->isDestroyed()) return;
  child->detach();
  child->parent_ = this;
  children_.push_back(child);
  child->setVisible(isVisible_ && child->isShown_);
}

void Node::moveTo(Node& newParent) {
  if (parent_ == &newParent) return;
  if (newParent.isDestroyed()) return destroy();
  for (const Node* ancestor = &newParent; ancestor; ancestor = ancestor->parent_)
    if (ancestor == this) throw std::logic_error(objectName + " can't go below itself");
  newParent.add(sharedThis());
}

void Node::setSiblingIndex(size_t index) {
  if (!parent_) return;
  auto& siblings = parent_->children_;
  const auto from = std::ranges::find(siblings, this, &std::shared_ptr<Node>::get);
  const auto to = siblings.begin() + static_cast<std::ptrdiff_t>(std::min(index, siblings.size() - 1));
  if (from < to)
    std::rotate(from, from + 1, to + 1);
  else
    std::rotate(to, from, from + 1);
}

std::shared_ptr<Node> Node::detach() {
  auto self = sharedThis();
  if (parent_) std::erase(parent_->children_, self);
  parent_ = nullptr;
  return self;
}

// ---- Coordinates ----

namespace {
Vec2 rotated(Vec2 v, double degrees) {
  const double angle = degrees * std::numbers::pi / 180, sin = std::sin(angle), cos = std::cos(angle);
  return {v.x * cos - v.y * sin, v.x * sin + v.y * cos};
}
}  // namespace

Vec2 Node::toScreen(Vec2 localPoint) const {
  const Vec2 offset = rotated({localPoint.x * scale.x, localPoint.y * scale.y}, rotation);
  const Vec2 pointInParent{position.x + offset.x, position.y + offset.y};
  return parent_ ? parent_->toScreen(pointInParent) : pointInParent;
}

Vec2 Node::fromScreen(Vec2 point) const {
  const Vec2 pointInParent = parent_ ? parent_->fromScreen(point) : point;
  const Vec2 offset = rotated({pointInParent.x - position.x, pointInParent.y - position.y}, -rotation);
  return {scale.x == 0 ? 0 : offset.x / scale.x, scale.y == 0 ? 0 : offset.y / scale.y};
}

// ---- Visibility ----

void Node::show(bool on) {
  if (isDestroyed() || isShown_ == on) return;
  isShown_ = on;
  setVisible(on && parent_ && parent_->isVisible_);
}

void Node::setVisible(bool isVisible) {
  if (isVisible_ == isVisible || isDestroyed()) return;
  const auto self = weak_from_this().lock();  // keeps this object alive during the calls below
  isVisible_ = isVisible;
  onVisibilityChanged();
  forEachChild(children_, [&](Node& child) {
    if (isVisible_ == isVisible) child.setVisible(isVisible && child.isShown_);
  });
}

// ---- Destruction ----

void Node::destroy() {
  if (isBeingDestroyed()) return;
  isBeingDestroyed_ = true;
  stage().scheduleDestruction(sharedThis());
}

void Node::destroyNow() {
  if (isDestroyed()) return;
  isBeingDestroyed_ = true;
  const auto self = detach();
  stage().keepUntilFrameEnd(self);
  setVisible(false);
  finish();
}

void Node::clearChildren() {
  for (size_t i = 0; i < children_.size(); ++i) children_[i]->destroy();
}

void Node::clearChildrenNow() {
  for (const auto& child : std::vector(children_)) child->destroyNow();
}

void Node::finish() {
  if (isDestroyed()) return;
  onDestroyed();
  forEachChild(children_, [](Node& child) { child.finish(); });
  end();
}

}  // namespace club
