#include "core/EventSystem.h"

#include <stdexcept>
#include <string>
#include <unordered_map>
#include <vector>

#include "host/Session.h"
#include "libs/Debug.h"
#include "libs/Erase.h"

namespace club {

struct Listener {
  std::string event;
  std::function<void(const void* const*)> call;
  bool isRemoved = false;
};

struct NameHash {
  using is_transparent = void;
  size_t operator()(std::string_view name) const { return std::hash<std::string_view>{}(name); }
};

struct EventSystem::Channel {
  const std::type_info* signature;
  std::vector<std::shared_ptr<Listener>> listeners;
  int sendingCount = 0;
};

static void requireSameSignature(std::string_view name, const std::type_info& a, const std::type_info& b) {
  if (a != b) throw std::logic_error("two events with different arguments are called " + std::string(name));
}

struct EventSystem::Channels : std::unordered_map<std::string, Channel, NameHash, std::equal_to<>> {};

EventSystem& events() { return service<EventSystem>(); }
EventSystem::EventSystem() : channels_(std::make_unique<Channels>()) {
  for (const ListenerRegistration addListener : registeredEntries<ListenerRegistration>()) addListener(*this);
}
EventSystem::~EventSystem() = default;

std::shared_ptr<Listener> EventSystem::add(std::string_view name, const std::type_info& signature,
                                           Call call) {
  Channel& channel = channels_->try_emplace(std::string(name), Channel{&signature, {}}).first->second;
  requireSameSignature(name, *channel.signature, signature);
  channel.listeners.push_back(std::make_shared<Listener>(std::string(name), std::move(call)));
  return channel.listeners.back();
}

void EventSystem::removeEvent(const Listener& listener) {
  const auto channel = channels_->find(listener.event);
  if (channel == channels_->end()) return;
  for (const auto& entry : channel->second.listeners)
    if (entry.get() == &listener) entry->isRemoved = true;
  eraseRemovedListeners(channel->second);
}

// Does nothing while an event is being sent, so that no listener is skipped.
void EventSystem::eraseRemovedListeners(Channel& channel) {
  if (channel.sendingCount == 0)
    eraseMatching(channel.listeners, [](const auto& listener) { return listener->isRemoved; });
}

void EventSystem::send(std::string_view name, const std::type_info& signature, const void* const* arguments,
                       Errors errors) {
  const auto found = channels_->find(name);
  if (found == channels_->end()) return;
  Channel& channel = found->second;
  requireSameSignature(name, *channel.signature, signature);

  struct Sending {
    Channel& channel;
    explicit Sending(Channel& c) : channel(c) { ++channel.sendingCount; }
    ~Sending() { --channel.sendingCount, eraseRemovedListeners(channel); }
  } sending(channel);
  for (size_t i = 0; i < channel.listeners.size(); ++i) {
    const auto listener = channel.listeners[i];
    if (listener->isRemoved) continue;
    if (errors == Errors::ToSender)
      listener->call(arguments);
    else
      runSafely("a listener to " + listener->event, [&] { listener->call(arguments); });
  }
}

}  // namespace club
