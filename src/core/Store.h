// Stores values by key, in memory or on the device. `get` returns the stored record, not a copy.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <unordered_map>

#include "libs/Value.h"

namespace club {

enum class Persistence {
  MemoryOnly,
  Preference,
  File,
  Snapshot,
};

class Store {
 public:
  struct StoredValue {
    Value value;
    bool isPersistent = false, isReadOnly = false;
  };
  StoredValue getLocalData(const std::string& key);
  Value get(const std::string& key) { return getLocalData(key).value; }
  bool isPersistent(const std::string& key) { return getLocalData(key).isPersistent; }

  // Returns false if the value wasn't stored or couldn't be saved. `Persistence::MemoryOnly` can't replace a
  // value that is saved on the device.
  bool setLocalData(const std::string& key, Value value, Persistence mode = Persistence::MemoryOnly);
  bool save(const std::string& key, Persistence mode = Persistence::Preference);
  void unsave(const std::string& key);
  void freeze(const std::string& key);

  // Events are "onChanged", "onSave" and "onUnsave". A new listener replaces the one with the same name; an
  // empty function removes it.
  using Listener = std::function<void(const std::string& key, const Value& value)>;
  bool registerListener(const std::string& key, Listener listener,
                        const std::string& name = "cacheDefaultListener",
                        const std::string& event = "onChanged");
  void callListener(const std::string& key, const std::string& event);

  void snapshot(const std::string& name = "default");
  void loadSnapshot(const std::string& name = "default");

  void setGlobalTempData(Value value, const std::string& slot = "");
  Value getGlobalTempData(const std::string& slot = "") const;
  Value removeGlobalTempData(const std::string& slot = "");

 private:
  struct Entry {
    Value value;
    bool isPersistent = false, isInSnapshot = false, isReadOnly = false;
  };
  std::unordered_map<std::string, Entry> entries_;
  // `listeners_[key][listener's name][event]`
  std::map<std::string, std::map<std::string, std::map<std::string, Listener>>> listeners_;
  std::unordered_map<std::string, Value> globalTempData_;

  Entry& entry(const std::string& key);
};

Store& cache();

}  // namespace club
