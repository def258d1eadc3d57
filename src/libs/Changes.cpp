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

constinit thread_local Changes* Changes::now_ = nullptr;

Changes::Changes() : number_(nextNumber()) {
  if (now_) throw std::logic_error("changes are being noted already");
  now_ = this;
}

Changes::~Changes() { now_ = nullptr; }

void Changes::keep() {
  kept_ = was_.size();
  number_ = nextNumber();
}

void Changes::undo() const {
  for (size_t i = kept_; i < was_.size(); ++i) {
    const auto& [node, held] = was_[i];
    node.clear();
    for (const Value& item : held.items()) node.push(item);
    for (const auto& [key, value] : held.entries()) node.set(key, value);
  }
}

bool Changes::anyFrom(size_t first, const Value& apartFrom) const {
  return std::ranges::any_of(was_ | std::views::drop(first), [&](const Was& was) {
    return !was.node.sameAs(apartFrom) && was.node != was.held;
  });
}

}  // namespace club
