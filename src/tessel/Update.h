// Updates the game's content at start-up, and downloads additional packages.
#pragma once

#include <functional>
#include <string>

#include "host/Task.h"
#include "libs/Value.h"

namespace club {

// Called at every step of an update, for example with "percent" and the fraction that is done. The update
// waits for the listener, which may ask the player a question.
using UpdateListener = std::function<Task<>(std::string kind, Value value)>;

// Downloads nothing by default. Editions with downloads have their own module "tessel/update".
struct Updater : Shared {
  virtual Task<bool> update(UpdateListener listener);
  virtual Task<bool> fetch(std::string package, UpdateListener listener);
  virtual bool offers(const std::string&) const { return false; }
};

std::string downloadNotice(double bytes);
std::string percentText(double part);

}  // namespace club
