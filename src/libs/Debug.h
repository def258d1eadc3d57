// Lines for the log, and any value as readable text.
//
//   echo("level", 5);                // level	5
//   dump(reply, "reply");            // reply = { ... }, nested, with marks where a record comes again
//
// No line shows a password, a token or a login key: their values are masked by name wherever they stand.
#pragma once

#include <exception>
#include <string>
#include <string_view>
#include <vector>

#include "libs/Value.h"

namespace club {

void print(std::string_view line);  // the log itself
void printError(std::string_view line);

void echo(const std::vector<Value>& values);
template <class... V>
void echo(const V&... values) {
  echo(std::vector<Value>{values...});
}
void echoInfo(std::string_view text);
void echoError(std::string_view text);
void report(std::string_view where, const std::exception_ptr& error);  // what went wrong, and where

// Runs what others wrote, so that an error in it ends it alone.
template <class Work>
void guarded(std::string_view where, Work&& work) {
  try {
    work();
  } catch (...) {
    report(where, std::current_exception());
  }
}

// Hears every error logged on this thread while it lives, for those who must not miss one.
class ErrorWatch {
 public:
  ErrorWatch();
  ErrorWatch(const ErrorWatch&) = delete;
  ~ErrorWatch();
  std::vector<std::string> errors;

 private:
  ErrorWatch* previous_;
};

std::vector<std::string> vardump(const Value& value, std::string_view name = "var");
std::string dumpq(const Value& value, std::string_view name = "var");  // the text alone
std::string dump(const Value& value, std::string_view name = "var");   // prints it too
std::string ndumpq(const std::vector<Value>& values);                  // each under its position, from 1

std::string masked(std::string_view text);
bool isSecret(std::string_view name);

}  // namespace club
