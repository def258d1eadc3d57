// Stores values by key, in memory or on the device. `get` returns the stored record, not a copy.
#pragma once

#include <string>
#include <unordered_map>

#include "libs/Value.h"

namespace club {

enum class Persistence {
  MemoryOnly,
  Preference,
  File,
};

class Store {
 public:
  Value get(const std::string& key) { return entry(key).value; }
  bool isPersistent(const std::string& key) { return entry(key).isPersistent; }

  // Returns false if the value wasn't stored or couldn't be saved. `Persistence::MemoryOnly` can't replace a
  // value that is saved on the device.
  bool setLocalData(const std::string& key, Value value, Persistence mode = Persistence::MemoryOnly);

 private:
  struct Entry {
    Value value;
    bool isPersistent = false;
  };
  std::unordered_map<std::string, Entry> entries_;

  Entry& entry(const std::string& key);
  bool save(const std::string& key, Persistence mode);
};

Store& cache();

}  // namespace club
