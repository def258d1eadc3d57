// Brings the client's content up to date before the game begins.
#pragma once

#include <functional>
#include <string>

#include "host/Task.h"
#include "libs/Value.h"

namespace club {

// Told of every step by its kind, such as "percent" with the part that is done; `LoadingScene` shows them
// all. The update waits until the listener has finished, as it may ask the player.
using UpdateListener = std::function<Task<>(std::string kind, Value value)>;

// All content ships with this client, so there is nothing to fetch. An edition that does replaces the module
// "tessel/update".
struct Updater : Shared {
  // Both answer true if they installed something new.
  virtual Task<bool> update(UpdateListener listener);
  virtual Task<bool> fetch(std::string package, UpdateListener listener);  // that one alone, though it is new
  virtual bool offers(const std::string&) const { return false; }          // whether there is such a package
};

// What players read of a download: how large it is, and which part of it is done ("12.3%").
std::string downloadNotice(double bytes);
std::string percentText(double part);

}  // namespace club
