#include "libs/Changes.h"

#include <algorithm>
#include <atomic>
#include <ranges>
#include <stdexcept>

namespace club {
namespace {

uint32_t nextNumber() {
  static std::atomic<uint32_t> last;
  return ++last;
}

}  // namespace

constinit thread_local Changes* Changes::current_ = nullptr;

Changes::Changes() : number_(nextNumber()) {
  if (current_) throw std::logic_error("another `Changes` is already recording on this thread");
  current_ = this;
}

Changes::~Changes() { current_ = nullptr; }

void Changes::commit() {
  committedCount_ = changes_.size();
  number_ = nextNumber();
}

void Changes::undo() const {
  for (size_t i = committedCount_; i < changes_.size(); ++i) {
    const auto& [node, held] = changes_[i];
    node.clear();
    for (const Value& item : held.items()) node.push(item);
    for (const auto& [key, value] : held.entries()) node.set(key, value);
  }
}

bool Changes::hasChangesFrom(size_t first, const Value& apartFrom) const {
  return std::ranges::any_of(changes_ | std::views::drop(first), [&](const Change& was) {
    return !was.node.isSameObject(apartFrom) && was.node != was.held;
  });
}

}  // namespace club
