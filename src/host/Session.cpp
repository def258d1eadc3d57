#include "host/Session.h"

#include <atomic>
#include <stdexcept>

#include "host/Stage.h"
#include "host/Tasks.h"

namespace club {
namespace {
thread_local Session* running = nullptr;
}

void Services::clear() {
  while (!creationOrder_.empty()) {
    const std::shared_ptr<void> last = std::move(services_[creationOrder_.back()]);
    creationOrder_.pop_back();
  }
}

size_t Services::nextServiceIndex() {
  static std::atomic<size_t> places = 0;
  return places++;
}

void* Services::keep(size_t index, std::shared_ptr<void> service) {
  if (services_.size() <= index) services_.resize(index + 1);
  creationOrder_.push_back(index);
  return (services_[index] = std::move(service)).get();
}

Session::Session(Host& host) : host_(host), previousSession_(running) { running = this; }

// Destroys objects and tasks first, because their destructors may use services.
Session::~Session() {
  of<Stage>().destroyAll(Keep::UntilRestart);
  of<Tasks>().stopAll();
  of<Stage>().sweep();
  clear();
  running = previousSession_;
}

Session& Session::current() {
  if (!running) throw std::logic_error("no session runs on this thread");
  return *running;
}

}  // namespace club
