// Lets parts of the client send events without knowing who listens. An event is a typed constant:
//
//   inline constexpr Event<Value> CurrentServerChanged{"SetCurrentServer"};
//   send(CurrentServerChanged, server);
//
// Views and controllers listen through a `Scope`, which removes their listeners when they are destroyed.
// Listeners that last for the whole session are registered like this:
//
//   LISTEN_TO_EVENT(CurrentServerChanged, [](const Value& server) { ... });
#pragma once

#include <functional>
#include <memory>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <utility>

#include "core/Callback.h"
#include "host/Owner.h"
#include "libs/Registered.h"

namespace club {

template <class... A>
struct Event {
  static_assert((!std::is_reference_v<A> && ...), "an event's arguments are named by value");
  std::string_view name;
};

struct Listener;

class EventSystem {
 public:
  EventSystem();
  ~EventSystem();

  template <class... A, class F>
  std::shared_ptr<Listener> addEvent(const Event<A...>& event, F function) {
    return add(event.name, typeid(void(A...)), call<A...>(std::move(function)));
  }
  void removeEvent(const Listener& listener);

  // An exception in a listener reaches the sender. `sendSafely` logs it instead.
  template <class... A>
  void sendEvent(const Event<A...>& event, const std::type_identity_t<A>&... arguments) {
    const void* const argumentPointers[] = {&arguments..., nullptr};
    send(event.name, typeid(void(A...)), argumentPointers, Errors::ToSender);
  }
  template <class... A>
  void sendSafely(const Event<A...>& event, const std::type_identity_t<A>&... arguments) {
    const void* const argumentPointers[] = {&arguments..., nullptr};
    send(event.name, typeid(void(A...)), argumentPointers, Errors::Logged);
  }

  using ListenerRegistration = void (*)(EventSystem&);

 private:
  enum class Errors { ToSender, Logged };
  using Call = std::function<void(const void* const*)>;
  struct Channel;
  struct Channels;
  std::unique_ptr<Channels> channels_;

  std::shared_ptr<Listener> add(std::string_view name, const std::type_info& signature, Call call);
  void send(std::string_view name, const std::type_info& signature, const void* const* arguments,
            Errors errors);
  static void eraseRemovedListeners(Channel& channel);

  template <class... A, class F>
  static Call call(F function) {
    return [function = std::move(function)](const void* const* argumentPointers) mutable {
      [&]<size_t... I>(std::index_sequence<I...>) {
        callWithAcceptedArguments(function, *static_cast<const A*>(argumentPointers[I])...);
      }(std::index_sequence_for<A...>{});
    };
  }
};

EventSystem& events();

template <class... A>
void send(const Event<A...>& event, const std::type_identity_t<A>&... arguments) {
  events().sendEvent(event, arguments...);
}

template <class... A>
void sendSafely(const Event<A...>& event, const std::type_identity_t<A>&... arguments) {
  events().sendSafely(event, arguments...);
}

}  // namespace club

#define LISTEN_TO_EVENT(event, ...)                   \
  REGISTER(::club::EventSystem::ListenerRegistration, \
           [](::club::EventSystem& all) { all.addEvent(event, __VA_ARGS__); })
