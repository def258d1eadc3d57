// The computer's time zone while a test needs another one:
//
//   const TimeZone newYork("America/New_York");
#pragma once

#include <cstdlib>
#include <ctime>
#include <string>

namespace club {

class TimeZone {
 public:
  explicit TimeZone(const char* name) {
    if (const char* usual = std::getenv("TZ")) before_ = usual;
    use(name);
  }
  ~TimeZone() { use(before_.c_str()); }
  TimeZone(const TimeZone&) = delete;

 private:
  std::string before_ = "UTC";

  static void use(const char* name) {
    ::setenv("TZ", name, 1);
    ::tzset();
  }
};

}  // namespace club
