// Writes to the log, and formats any value as readable text.
//
//   echo("level", 5);                // level     5
//   dump(reply, "reply");            // reply = { ... }, including nested records
//
// Masks passwords, tokens and login keys, which it recognises by their names.
#pragma once

#include <exception>
#include <string>
#include <string_view>
#include <vector>

#include "libs/Value.h"

namespace club {

void print(std::string_view line);
void printError(std::string_view line);

void echo(const std::vector<Value>& values);
template <class... V>
void echo(const V&... values) {
  echo(std::vector<Value>{values...});
}
void echoInfo(std::string_view text);
void echoError(std::string_view text);
void logException(std::string_view where, const std::exception_ptr& error);

template <class Work>
void runSafely(std::string_view where, Work&& work) {
  try {
    work();
  } catch (...) {
    logException(where, std::current_exception());
  }
}

// Collects the errors that this thread logs. Only the newest collector gets them.
class ErrorCollector {
 public:
  ErrorCollector();
  ErrorCollector(const ErrorCollector&) = delete;
  ~ErrorCollector();
  std::vector<std::string> errors;

 private:
  ErrorCollector* previous_;
};

std::vector<std::string> vardump(const Value& value, std::string_view name = "var");  // lines
std::string dumpq(const Value& value, std::string_view name = "var");
std::string dump(const Value& value, std::string_view name = "var");  // also writes the text to the log

std::string maskSecrets(std::string_view text);
bool isSecret(std::string_view name);

}  // namespace club
