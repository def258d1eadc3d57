// Remembers changes to lists and records, and can undo them:
//
//   ChangeRecorder changes;
//   prepare();
//   changes.commit();             // undo won't go back beyond this point
//   if (!act()) changes.undo();
//   if (changes.hasChanges()) save();
//
//   rehearse([&] { pay(price); });  // throws if the player can't pay, but changes nothing
#pragma once

#include <cstdint>
#include <functional>
#include <vector>

#include "libs/Value.h"

namespace club {

class ChangeRecorder {
 public:
  ChangeRecorder();
  ChangeRecorder(const ChangeRecorder&) = delete;
  ~ChangeRecorder();

  void commit();
  void undo() const;  // restores lists and records in place, so references to them stay valid
  // Changes to `ignoredRecord` itself don't count.
  bool hasChanges(const Value& ignoredRecord = {}) const { return hasChangesSince(0, ignoredRecord); }
  bool hasUncommittedChanges(const Value& ignoredRecord = {}) const {
    return hasChangesSince(committedCount_, ignoredRecord);
  }

 private:
  friend class Value;
  static constinit thread_local ChangeRecorder* current_;

  struct Change {
    Value container, oldContents;
  };
  std::vector<Change> changes_;
  size_t committedCount_ = 0;
  bool hasChangesSince(size_t first, const Value& ignoredRecord) const;
  uint32_t recordingId_;
  ChangeRecorder* const previous_;
};

// Calls the function and then undoes its changes, even if it throws.
void rehearse(const std::function<void()>& act);

}  // namespace club
