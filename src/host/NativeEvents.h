// Named messages between the client, the device and the publisher's software:
//
//   natevt().reg(native::SDK_HaveExit, [] { return true; });
//   if (natevt().trig(native::HasPurchaseSystem).isTruthy()) ...
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "host/NativeNames.h"
#include "libs/Value.h"

namespace club {

class NativeEvents {
 public:
  using Handler = std::function<Value(const Args&)>;

  // Returns a handle for `unreg`.
  template <class F>
  int reg(const std::string& name, F handler) {
    return add(name, [handler = std::move(handler)](const Args& arguments) mutable -> Value {
      const auto answer = [&]() -> decltype(auto) {
        if constexpr (std::is_invocable_v<F&, const Args&>)
          return handler(arguments);
        else
          return handler();
      };
      if constexpr (std::is_void_v<decltype(answer())>)
        return answer(), Value();
      else
        return answer();
    });
  }
  void unreg(const std::string& name, int handle);
  void unreg(const std::string& name);
  void reset();

  template <class... V>
  Value trig(const std::string& name, V&&... values) {
    return send(name, Args{Value(std::forward<V>(values))...});
  }
  Value send(const std::string& name, const Args& args);

  // Queues an event for the next frame. Queued events survive a restart.
  void sendToClientNextFrame(std::string name, Args args);
  void delayed();  // delivers the queued events

 private:
  int add(const std::string& name, Handler handler);
  struct RegisteredHandler {
    std::string name;
    int handle;
    Handler handler;
  };
  std::optional<Value> callHandlers(const std::string& name, const Args& args) const;
  std::vector<RegisteredHandler> handlers_;
  int lastHandle_ = 0;
};

NativeEvents& natevt();

}  // namespace club
