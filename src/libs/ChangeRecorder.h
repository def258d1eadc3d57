// Records all changes to lists and records during its lifetime, and can undo them. The cost depends only on
// the size of the lists and records that change.
//
//   ChangeRecorder changes;
//   prepare();
//   changes.commit();             // undo won't go back beyond this point
//   if (!act()) changes.undo();   // undoes everything since `commit`
//   if (changes.any()) save();
//
// Each thread can have only one `ChangeRecorder` at a time.
#pragma once

#include <cstdint>
#include <vector>

#include "libs/Value.h"

namespace club {

class ChangeRecorder {
 public:
  ChangeRecorder();
  ChangeRecorder(const ChangeRecorder&) = delete;
  ~ChangeRecorder();

  void commit();
  void undo() const;  // in place, so references stay valid
  // Changes in `ignoredRecord` don't count.
  bool any(const Value& ignoredRecord = {}) const { return hasChangesSince(0, ignoredRecord); }
  bool hasUncommittedChanges(const Value& ignoredRecord = {}) const {
    return hasChangesSince(committedCount_, ignoredRecord);
  }

 private:
  friend class Value;
  static constinit thread_local ChangeRecorder* current_;

  struct Change {
    Value node, held;
  };
  std::vector<Change> changes_;
  size_t committedCount_ = 0;
  bool hasChangesSince(size_t first, const Value& ignoredRecord) const;
  // Marks the lists and records that have been created or recorded since the last `commit`.
  uint32_t recordingId_;
};

}  // namespace club
