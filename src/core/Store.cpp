#include "core/Store.h"

#include "host/Files.h"
#include "host/Session.h"
#include "libs/Json.h"

namespace club {
namespace {

constexpr const char* fileMark = "file";

// Intended: a record that was changed in place counts as the same value. To save it as a preference again, set a
// clone.
bool isSameValue(const Value& a, const Value& b) {
  return a.identity() || b.identity() ? a.isSameObject(b) : a == b;
}

}  // namespace

Store& cache() { return service<Store>(); }

Store::Entry& Store::entry(const std::string& key) {
  if (const auto found = entries_.find(key); found != entries_.end()) return found->second;
  Entry newEntry;
  const std::string text = preferences().get(key);
  newEntry.isPersistent = !text.empty();
  if (!text.empty()) newEntry.value = parseJson(text == fileMark ? files().read("", key).value_or("") : text);
  return entries_.emplace(key, std::move(newEntry)).first->second;
}

bool Store::setLocalData(const std::string& key, Value value, Persistence mode) {
  Entry& current = entry(key);
  if (current.isPersistent && mode == Persistence::MemoryOnly) return false;
  if (isSameValue(current.value, value)) {
    const bool isAlreadyStored =
        mode == Persistence::MemoryOnly || (mode == Persistence::Preference && current.isPersistent);
    return isAlreadyStored || save(key, mode);
  }
  const bool isCleared = mode == Persistence::MemoryOnly && value.isAbsent();
  current.value = std::move(value);
  const bool isStored = mode == Persistence::MemoryOnly || save(key, mode);
  if (isCleared) entries_.erase(key);
  return isStored;
}

bool Store::save(const std::string& key, Persistence mode) {
  Entry& saved = entry(key);
  saved.isPersistent = true;  // even if the value is absent: the key keeps its mode
  const Value& value = saved.value;
  if (value.isAbsent() || value == "") {
    preferences().remove(key);
  } else if (mode == Persistence::File) {
    if (!files().write("", key, toJson(value))) return false;
    preferences().set(key, fileMark);
  } else {
    preferences().set(key, toJson(value));
  }
  preferences().requestSave();
  return true;
}

}  // namespace club
