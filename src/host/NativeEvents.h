// Named messages between the client, the device and the publishers' software. The sender gets the answer at
// once.
//
//   natevt().reg("SDK_HaveExit", [](const Args&) -> Value { return true; });
//   if (natevt().trig("HasPurchaseSystem").truth()) ...
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "libs/Value.h"

namespace club {

class NativeEvents {
 public:
  using Handler = std::function<Value(const Args&)>;

  int reg(const std::string& name, Handler handler);  // returns a handle for unreg
  void unreg(const std::string& name, int handle);
  void unreg(const std::string& name);  // all handlers of the name
  void reset();

  // Absent if nobody answers. Of several handlers the first answer counts; an answer of several values is a
  // list.
  template <class... V>
  Value trig(const std::string& name, V&&... values) {
    return send(name, Args{Value(std::forward<V>(values))...});
  }
  Value send(const std::string& name, const Args& args);

  // From outside to the client's handlers, at the start of the next frame, whatever restarts until then
  void later(std::string name, Args args);
  void delayed();  // the frame's step: delivers what came since the last one

 private:
  struct Registered {
    std::string name;
    int handle;
    Handler handler;
  };
  // Nothing if no handler has the name
  std::optional<Value> handled(const std::string& name, const Args& args) const;
  std::vector<Registered> handlers_;
  int handles_ = 0;
};

NativeEvents& natevt();

}  // namespace club
