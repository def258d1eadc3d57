// What is written to lists and records as long as this lives, to know of it and to undo it. It costs as much
// as what is written to, however large the whole is.
//
//   Changes changes;
//   prepare();
//   changes.keep();               // goes on from here
//   if (!act()) changes.undo();   // all since then
//   if (changes.any()) save();
//
// There is one at a time in a thread.
#pragma once

#include <cstdint>
#include <vector>

#include "libs/Value.h"

namespace club {

class Changes {
 public:
  Changes();
  Changes(const Changes&) = delete;
  ~Changes();

  void keep();
  void undo() const;  // whoever holds a list or record goes on holding it
  // Whether anything isn't as it was at the beginning, or since `saveState`. What this record holds doesn't count.
  bool any(const Value& apartFrom = {}) const { return hasChangesFrom(0, apartFrom); }
  bool hasChangesSinceMark(const Value& apartFrom = {}) const { return hasChangesFrom(mark_, apartFrom); }

 private:
  friend class Value;
  static constinit thread_local Changes* current_;

  struct Change {
    Value node, held;  // a list or record, and another one with what it held
  };
  std::vector<Change> changes_;
  size_t mark_ = 0;  // of those
  bool hasChangesFrom(size_t first, const Value& apartFrom) const;
  uint32_t number_;  // what is marked with it was noted, or has been made since: nothing was there before
};

}  // namespace club
