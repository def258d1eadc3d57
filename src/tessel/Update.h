// Updates the game's content at start-up, and downloads additional packages.
#pragma once

#include <functional>
#include <string>

#include "host/Task.h"
#include "libs/Value.h"

namespace club {

// Receives the progress of an update, for example "percent" and 0.5.
using UpdateListener = std::function<Task<>(std::string kind, Value value)>;

// An edition can override this to offer downloads.
struct Updater : SharedObject {
  virtual Task<bool> update(UpdateListener listener);  // returns true if the content has changed
  virtual Task<bool> fetchPackage(std::string package, UpdateListener listener);
  virtual bool canFetchPackage(const std::string&) const { return false; }
};

std::string downloadNotice(double bytes);
std::string percentText(double fraction);

}  // namespace club
