// The client's store of values by key. All values are in memory during the session; some are also saved on
// the device. Reading returns the stored record itself, so all code sees a change in the record. But such a
// change calls no listeners, and isn't saved until `save` is called for the key.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <unordered_map>

#include "libs/Value.h"

namespace club {

enum class Persistence {
  No,          // memory only
  Preference,  // as JSON text in the preferences
  File,        // in a JSON file named after the key
  Snapshot,    // in memory, and in every snapshot
};

class Store {
 public:
  struct Read {
    Value value;
    bool persistent = false, readOnly = false;
  };
  Read getLocalData(const std::string& key);
  Value get(const std::string& key) { return getLocalData(key).value; }
  bool isPersistent(const std::string& key) { return getLocalData(key).persistent; }

  // Returns false if the key is frozen or empty, or if `mode` is `No` but the old value is saved on the
  // device. Also returns false if the file can't be written; the new value is then only in memory.
  bool setLocalData(const std::string& key, Value value, Persistence mode = Persistence::No);
  bool save(const std::string& key, Persistence mode = Persistence::Preference);
  void unsave(const std::string& key);
  void freeze(const std::string& key);

  // Listeners are called for "onChanged", "onSave" and "onUnsave". Registering a listener under an existing
  // name replaces the old listener, and an empty function removes the listener.
  using Listener = std::function<void(const std::string& key, const Value& value)>;
  bool registerListener(const std::string& key, Listener listener,
                        const std::string& name = "cacheDefaultListener",
                        const std::string& event = "onChanged");
  void callListener(const std::string& key, const std::string& event);

  void snapshot(const std::string& name = "default");
  void loadSnapshot(const std::string& name = "default");

  // One screen stores a value in a slot, and the next screen reads it.
  void setGlobalTempData(Value value, const std::string& slot = "");
  Value getGlobalTempData(const std::string& slot = "") const;
  Value removeGlobalTempData(const std::string& slot = "");

 private:
  struct Entry {
    Value value;
    bool persistent = false, snapshot = false, readOnly = false;
  };
  std::unordered_map<std::string, Entry> entries_;
  // `listeners_[key][listener's name][event]`
  std::map<std::string, std::map<std::string, std::map<std::string, Listener>>> listeners_;
  std::unordered_map<std::string, Value> globalTempData_;

  Entry& entry(const std::string& key);
};

Store& cache();

}  // namespace club
