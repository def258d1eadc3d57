// Lets one part of the client tell others what happened, without knowing them. An event is a typed constant:
//
//   inline constexpr Event<Value> PlayerInfo{"PlayerInfo"};
//   send(PlayerInfo, data);
//
// Views and controllers listen through a `Scope`, which stops by itself. What listens for the whole session
// registers in its own file:
//
//   LISTEN_TO_EVENT(PlayerInfo, [](const Value& data) { ... });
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

class Listener;

class EventSystem {
 public:
  EventSystem();  // with all that listen for the whole session
  ~EventSystem();

  // A member function counts once for each object, however often it is added. It may leave out the arguments.
  // What it returns is only needed to take it away; a listener whose owner is gone is taken away by itself.
  template <auto Member, class T, class... A>
  std::shared_ptr<Listener> addEvent(const Event<A...>& event, T* owner) {
    return add(event.name, typeid(void(A...)), owner, &sameMember<Member>,
               call<A...>(bound<Member, A...>(owner)));
  }
  template <class... A, class F>
  std::shared_ptr<Listener> addEvent(const Event<A...>& event, F function) {
    return add(event.name, typeid(void(A...)), nullptr, nullptr, call<A...>(std::move(function)));
  }
  // Adds it only if nothing ever listened to this event since the start.
  template <class... A, class F>
  void addPersistentEvent(const Event<A...>& event, F function) {
    if (!known(event.name)) addEvent(event, std::move(function));
  }
  template <auto Member, class T, class... A>
  void removeEvent(const Event<A...>& event, T* owner) {
    remove(event.name, owner, &sameMember<Member>);
  }
  void removeEvent(const Listener& listener);

  // At once and in the order in which they were added. One added meanwhile is still called, one removed is
  // not; an error reaches the sender.
  template <class... A>
  void sendEvent(const Event<A...>& event, const std::type_identity_t<A>&... arguments) {
    const void* const given[] = {&arguments..., nullptr};
    send(event.name, typeid(void(A...)), given, Errors::ToSender);
  }
  // Tells of what has already happened: an error is logged, and goes no further.
  template <class... A>
  void announce(const Event<A...>& event, const std::type_identity_t<A>&... arguments) {
    const void* const given[] = {&arguments..., nullptr};
    send(event.name, typeid(void(A...)), given, Errors::Logged);
  }

  using Fill = void (*)(EventSystem&);

 private:
  enum class Errors { ToSender, Logged };
  using Call = std::function<void(const void* const*)>;
  struct Channel;
  struct Channels;  // by name
  std::unique_ptr<Channels> channels_;

  std::shared_ptr<Listener> add(std::string_view name, const std::type_info& signature, Owner* owner,
                                const void* member, Call call);
  void remove(std::string_view name, const Owner* owner, const void* member);
  void send(std::string_view name, const std::type_info& signature, const void* const* arguments,
            Errors errors);
  bool known(std::string_view name) const;
  static void removeEnded(Channel& channel);

  template <auto Member>
  static constexpr char sameMember = 0;  // its address names the member function

  template <auto Member, class... A, class T>
  static auto bound(T* owner) {
    return [owner](const A&... arguments) { callWith(Member, owner, arguments...); };
  }
  template <class... A, class F>
  static Call call(F function) {
    return [function = std::move(function)](const void* const* given) mutable {
      [&]<size_t... I>(std::index_sequence<I...>) {
        callWith(function, *static_cast<const A*>(given[I])...);
      }(std::index_sequence_for<A...>{});
    };
  }
};

EventSystem& events();

template <class... A>
void send(const Event<A...>& event, const std::type_identity_t<A>&... arguments) {
  events().sendEvent(event, arguments...);
}

// For models, whose own work must not end halfway because a listener failed.
template <class... A>
void announce(const Event<A...>& event, const std::type_identity_t<A>&... arguments) {
  events().announce(event, arguments...);
}

}  // namespace club

#define LISTEN_TO_EVENT(event, ...) \
  REGISTER(::club::EventSystem::Fill, [](::club::EventSystem& all) { all.addEvent(event, __VA_ARGS__); })
