#include "core/Store.h"

#include <vector>

#include "host/Files.h"
#include "host/Session.h"
#include "libs/Json.h"

namespace club {
namespace {

constexpr const char* fileMark = "file";
constexpr const char* snapshotFolder = "cacheSnapshots";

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

Store::StoredValue Store::getLocalData(const std::string& key) {
  if (key.empty()) return {{}, false, true};
  const Entry& found = entry(key);
  return {found.value, found.isPersistent, found.isReadOnly};
}

bool Store::setLocalData(const std::string& key, Value value, Persistence mode) {
  if (key.empty()) return false;
  Entry& old = entry(key);
  if (old.isReadOnly || (old.isPersistent && mode == Persistence::MemoryOnly)) return false;
  if (isSameValue(old.value, value)) {
    const bool isKept =
        mode == Persistence::MemoryOnly || (mode == Persistence::Preference && old.isPersistent);
    return isKept || save(key, mode);
  }
  const bool isDropped = mode == Persistence::MemoryOnly && value.isAbsent();
  old.value = std::move(value);
  const bool isKept = mode == Persistence::MemoryOnly || save(key, mode);
  if (isDropped) entries_.erase(key);
  callListener(key, "onChanged");
  return isKept;
}

bool Store::save(const std::string& key, Persistence mode) {
  if (key.empty()) return false;
  if (mode == Persistence::Snapshot) return entry(key).isInSnapshot = true;
  entry(key).isPersistent = true;
  const Value value = entry(key).value;
  callListener(key, "onSave");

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

void Store::unsave(const std::string& key) {
  if (key.empty() || !entry(key).isPersistent) return;
  entry(key).isPersistent = false;
  callListener(key, "onUnsave");
  preferences().remove(key);
}

void Store::freeze(const std::string& key) {
  if (!key.empty()) entry(key).isReadOnly = true;
}

bool Store::registerListener(const std::string& key, Listener listener, const std::string& name,
                             const std::string& event) {
  if (key.empty()) return false;
  if (listener)
    listeners_[key][name][event] = std::move(listener);
  else
    listeners_[key][name].erase(event);
  return true;
}

void Store::callListener(const std::string& key, const std::string& event) {
  const auto found = listeners_.find(key);
  if (found == listeners_.end()) return;
  // A listener may change `listeners_`.
  std::vector<Listener> listeners;
  for (const auto& [name, events] : found->second)
    if (const auto listener = events.find(event); listener != events.end())
      listeners.push_back(listener->second);
  for (const Listener& listener : listeners) listener(key, get(key));
}

void Store::snapshot(const std::string& name) {
  const Value record = Value::record();
  for (const auto& [key, stored] : entries_)
    if (stored.isInSnapshot) record.set(key, stored.value);
  files().write(snapshotFolder, name, toJson(record));
}

void Store::loadSnapshot(const std::string& name) {
  const Value record = parseJson(files().read(snapshotFolder, name).value_or(""));
  for (const auto& [key, value] : record.entries()) setLocalData(key.text(), value, Persistence::Snapshot);
}

void Store::setGlobalTempData(Value value, const std::string& slot) {
  globalTempData_[slot] = std::move(value);
}

Value Store::getGlobalTempData(const std::string& slot) const {
  const auto found = globalTempData_.find(slot);
  return found == globalTempData_.end() ? Value() : found->second;
}

Value Store::removeGlobalTempData(const std::string& slot) {
  const Value value = getGlobalTempData(slot);
  globalTempData_.erase(slot);
  return value;
}

}  // namespace club
