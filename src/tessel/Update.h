// Updates the client's content before the game begins.
#pragma once

#include <functional>
#include <string>

#include "host/Task.h"
#include "libs/Value.h"

namespace club {

// Called for every step of an update. `kind` is the kind of step, such as "percent", and `value` is its data,
// such as the finished part. `LoadingScene` shows the steps. The update waits for the listener, which may ask
// the player a question.
using UpdateListener = std::function<Task<>(std::string kind, Value value)>;

// By default, downloads nothing, because all content ships with the client. Editions with downloads replace
// the module "tessel/update".
struct Updater : Shared {
  // `update` and `fetch` return true if they installed something new.
  virtual Task<bool> update(UpdateListener listener);
  // Updates a single package, even if its version is current
  virtual Task<bool> fetch(std::string package, UpdateListener listener);
  virtual bool offers(const std::string&) const { return false; }  // true if the package exists
};

// These functions return texts about a download: its size, and the finished part ("12.3%").
std::string downloadNotice(double bytes);
std::string percentText(double part);

}  // namespace club
