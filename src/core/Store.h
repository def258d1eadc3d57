// The client's one store of values by key. Every value lives in memory for the session; a key may also be
// kept on the device. Reading hands out the stored record itself: a change in it is seen by all, though
// nobody is told, and nothing is saved until the key is saved again.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <unordered_map>

#include "libs/Value.h"

namespace club {

enum class Persist {
  No,          // memory only
  Preference,  // JSON text among the preferences
  File,        // a JSON file named after the key
  Snapshot,    // memory, and part of every snapshot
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

  // False if refused: a frozen key, an empty one, or one kept on the device that is set without saying how to
  // keep it. Also if its file can't be written: then the new value holds in memory alone.
  bool setLocalData(const std::string& key, Value value, Persist mode = Persist::No);
  bool save(const std::string& key, Persist mode = Persist::Preference);
  void unsave(const std::string& key);
  void freeze(const std::string& key);

  // Told of "onChanged", "onSave" and "onUnsave". A listener has a name, under which another one replaces it
  // and an empty one takes it away.
  using Listener = std::function<void(const std::string& key, const Value& value)>;
  bool registerListener(const std::string& key, Listener listener,
                        const std::string& name = "cacheDefaultListener",
                        const std::string& event = "onChanged");
  void callListener(const std::string& key, const std::string& event);

  void snapshot(const std::string& name = "default");
  void loadSnapshot(const std::string& name = "default");

  // Slots by which one screen hands a value to the next
  void setGlobalTempData(Value value, const std::string& slot = "");
  Value getGlobalTempData(const std::string& slot = "") const;
  Value removeGlobalTempData(const std::string& slot = "");

 private:
  struct Entry {
    Value value;
    bool persistent = false, snapshot = false, readOnly = false;
  };
  std::unordered_map<std::string, Entry> entries_;
  // By key, name and event
  std::map<std::string, std::map<std::string, std::map<std::string, Listener>>> listeners_;
  std::unordered_map<std::string, Value> sharedValues_;

  Entry& entry(const std::string& key);
};

Store& cache();

}  // namespace club
