#include "host/Session.h"

#include <atomic>
#include <stdexcept>

#include "host/Stage.h"
#include "host/Tasks.h"

namespace club {
namespace {
thread_local Session* currentSession = nullptr;
}

void Services::clear() {
  while (!creationOrder_.empty()) {
    const std::shared_ptr<void> last = std::move(services_[creationOrder_.back()]);
    creationOrder_.pop_back();
  }
}

size_t Services::nextServiceIndex() {
  static std::atomic<size_t> serviceCount = 0;
  return serviceCount++;
}

void* Services::keep(size_t index, std::shared_ptr<void> service) {
  if (services_.size() <= index) services_.resize(index + 1);
  creationOrder_.push_back(index);
  return (services_[index] = std::move(service)).get();
}

Session::Session(Host& host) : host_(host), previousSession_(currentSession) { currentSession = this; }

// Destroys objects and tasks first, because their destructors may use services.
Session::~Session() {
  get<Stage>().destroyAll(Lifetime::UntilRestart);
  get<Tasks>().stopAll();
  get<Stage>().finishDestruction();
  clear();
  currentSession = previousSession_;
}

Session& Session::current() {
  if (!currentSession) throw std::logic_error("no session runs on this thread");
  return *currentSession;
}

}  // namespace club
