#include "libs/ChangeRecorder.h"

#include <algorithm>
#include <atomic>
#include <ranges>
#include <stdexcept>

namespace club {
namespace {

uint32_t nextRecordingId() {
  static std::atomic<uint32_t> last;
  return ++last;
}

}  // namespace

constinit thread_local ChangeRecorder* ChangeRecorder::current_ = nullptr;

ChangeRecorder::ChangeRecorder() : recordingId_(nextRecordingId()) {
  if (current_) throw std::logic_error("another `ChangeRecorder` is already recording on this thread");
  current_ = this;
}

ChangeRecorder::~ChangeRecorder() { current_ = nullptr; }

void ChangeRecorder::commit() {
  committedCount_ = changes_.size();
  recordingId_ = nextRecordingId();
}

void ChangeRecorder::undo() const {
  for (size_t i = committedCount_; i < changes_.size(); ++i) {
    const auto& [container, oldContents] = changes_[i];
    container.clear();
    for (const Value& item : oldContents.items()) container.push(item);
    for (const auto& [key, value] : oldContents.entries()) container.set(key, value);
  }
}

bool ChangeRecorder::hasChangesSince(size_t first, const Value& ignoredRecord) const {
  return std::ranges::any_of(changes_ | std::views::drop(first), [&](const Change& change) {
    return !change.container.isSameObject(ignoredRecord) && change.container != change.oldContents;
  });
}

}  // namespace club
