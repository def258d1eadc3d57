#include "core/EventSystem.h"

#include <stdexcept>
#include <string>
#include <unordered_map>
#include <vector>

#include "host/Session.h"
#include "libs/Debug.h"
#include "libs/Erase.h"

namespace club {

class Listener {
 public:
  std::string event;
  const Owner* owner;
  const void* member;
  std::weak_ptr<const Owner> held;
  std::function<void(const void* const*)> call;
  bool removed = false;

  bool orphan() const { return owner && (held.expired() || owner->isDestroyed()); }
};

struct NameHash {
  using is_transparent = void;
  size_t operator()(std::string_view name) const { return std::hash<std::string_view>{}(name); }
};

struct EventSystem::Channel {
  const std::type_info* signature;
  std::vector<std::shared_ptr<Listener>> listeners;
  int sending = 0;
};

struct EventSystem::Channels : std::unordered_map<std::string, Channel, NameHash, std::equal_to<>> {};

EventSystem& events() { return service<EventSystem>(); }
EventSystem::EventSystem() : channels_(std::make_unique<Channels>()) {
  for (const Fill fill : registered<Fill>()) fill(*this);
}
EventSystem::~EventSystem() = default;
bool EventSystem::known(std::string_view name) const { return channels_->contains(name); }

std::shared_ptr<Listener> EventSystem::add(std::string_view name, const std::type_info& signature,
                                           Owner* owner, const void* member, Call call) {
  Channel& channel = channels_->try_emplace(std::string(name), Channel{&signature, {}}).first->second;
  if (*channel.signature != signature)
    throw std::logic_error("two events with different arguments are called " + std::string(name));
  for (const auto& listener : channel.listeners)
    if (member && listener->owner == owner && listener->member == member && !listener->removed)
      return listener;
  auto held = owner ? owner->weak_from_this() : std::weak_ptr<Owner>();
  if (owner && held.expired())
    throw std::logic_error("an owner's constructor must not register a function for " + std::string(name));
  channel.listeners.push_back(
      std::make_shared<Listener>(std::string(name), owner, member, std::move(held), std::move(call)));
  return channel.listeners.back();
}

void EventSystem::remove(std::string_view name, const Owner* owner, const void* member) {
  const auto channel = channels_->find(name);
  if (channel == channels_->end()) return;
  for (const auto& listener : channel->second.listeners)
    if (listener->owner == owner && listener->member == member) listener->removed = true;
  eraseRemovedListeners(channel->second);
}

void EventSystem::removeEvent(const Listener& listener) {
  const auto channel = channels_->find(listener.event);
  if (channel == channels_->end()) return;
  for (const auto& entry : channel->second.listeners)
    if (entry.get() == &listener) entry->removed = true;
  eraseRemovedListeners(channel->second);
}

// Does nothing while an event is being sent, so that no listener is skipped.
void EventSystem::eraseRemovedListeners(Channel& channel) {
  if (channel.sending == 0)
    eraseMatching(channel.listeners, [](const auto& listener) { return listener->removed; });
}

void EventSystem::send(std::string_view name, const std::type_info& signature, const void* const* arguments,
                       Errors errors) {
  const auto found = channels_->find(name);
  if (found == channels_->end()) return;
  Channel& channel = found->second;
  if (*channel.signature != signature)
    throw std::logic_error("two events with different arguments are called " + std::string(name));

  struct Sending {
    Channel& channel;
    explicit Sending(Channel& c) : channel(c) { ++channel.sending; }
    ~Sending() { --channel.sending, eraseRemovedListeners(channel); }
  } sending(channel);
  for (size_t i = 0; i < channel.listeners.size(); ++i) {
    const auto listener = channel.listeners[i];
    if (listener->removed) continue;
    if (listener->orphan()) {
      echoInfo("a listener to " + listener->event + " was left behind by its owner");
      listener->removed = true;
      continue;
    }
    if (errors == Errors::ToSender)
      listener->call(arguments);
    else
      guarded("a listener to " + listener->event, [&] { listener->call(arguments); });
  }
}

}  // namespace club
