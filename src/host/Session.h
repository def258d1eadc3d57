// One run of the client, from start-up to the next restart, with all state that a restart resets.
//
// A service is a plain class that is created on first use:
//
//   struct LoginState { Value servers; };
//   inline LoginState& loginState() { return service<LoginState>(); }  // a new object after each restart
#pragma once

#include <cstddef>
#include <memory>
#include <vector>

namespace club {

class Host;

class Services {
 public:
  Services() = default;
  Services(const Services&) = delete;
  ~Services() { clear(); }
  void clear();

  template <class T>
  T& get() {
    static const size_t index = nextServiceIndex();
    if (index < services_.size() && services_[index]) return *static_cast<T*>(services_[index].get());
    return *static_cast<T*>(keep(index, std::make_shared<T>()));
  }

 private:
  std::vector<std::shared_ptr<void>> services_;
  std::vector<size_t> creationOrder_;

  static size_t nextServiceIndex();
  void* keep(size_t index, std::shared_ptr<void> service);
};

class Session : public Services {
 public:
  explicit Session(Host& host);
  ~Session();
  Host& host() { return host_; }
  static Session& current();

 private:
  Host& host_;
  Session* previousSession_;
};

template <class T>
T& service() {
  return Session::current().get<T>();
}

inline Host& host() { return Session::current().host(); }

}  // namespace club
