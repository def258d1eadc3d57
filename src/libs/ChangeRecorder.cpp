#include "libs/ChangeRecorder.h"

#include <algorithm>
#include <atomic>
#include <ranges>
#include <set>
#include <utility>

namespace club {
namespace {

uint32_t nextRecordingId() {
  static std::atomic<uint32_t> last;
  return ++last;
}

}  // namespace

constinit thread_local ChangeRecorder* ChangeRecorder::current_ = nullptr;

ChangeRecorder::ChangeRecorder() : recordingId_(nextRecordingId()), previous_(current_) { current_ = this; }

ChangeRecorder::~ChangeRecorder() { current_ = previous_; }

void ChangeRecorder::commit() {
  committedCount_ = changes_.size();
  recordingId_ = nextRecordingId();
}

// The latest changes are undone first, because a container is recorded again after a rehearsal has changed it.
void ChangeRecorder::undo() const {
  ChangeRecorder* const current = std::exchange(current_, nullptr);
  for (size_t i = changes_.size(); i > committedCount_; --i) {
    const auto& [container, oldContents] = changes_[i - 1];
    container.clear();
    for (const Value& item : oldContents.items()) container.push(item);
    for (const auto& [key, value] : oldContents.entries()) container.set(key, value);
  }
  current_ = current;
}

bool ChangeRecorder::hasChangesSince(size_t first, const Value& ignoredRecord) const {
  std::set<const void*> checkedContainers;
  return std::ranges::any_of(changes_ | std::views::drop(first), [&](const Change& change) {
    const bool isFirstRecording = checkedContainers.insert(change.container.identity()).second;
    return isFirstRecording && !change.container.isSameObject(ignoredRecord) &&
           change.container != change.oldContents;
  });
}

void rehearse(const std::function<void()>& act) {
  const struct Rehearsal {
    ChangeRecorder changes;
    ~Rehearsal() { changes.undo(); }
  } rehearsal;
  act();
}

}  // namespace club
