// Records the native events that the client sends, one line each: "Reyun_Economy 1 1 20".
//
//   ToldOutside told;
//   Client c(told.by(server.options()));
//   EXPECT_THAT(told.lines(), ElementsAre(...));   // since the last call
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "host/Host.h"

namespace club {

class ToldOutside {
 public:
  Value answers = Value::record();  // replies by event

  HostOptions by(HostOptions options) {
    options.handleNativeEvent = [this](const std::string& event, const Args& args) {
      if (const Value answer = answers[event]; !answer.isAbsent()) return answer;
      std::string line = event;
      for (const Value& each : args) line += ' ' + (each.isAbsent() ? "-" : each.text());
      lines_.push_back(line);
      return Value();
    };
    return options;
  }
  // Returns and forgets the recorded lines that start with `begin`.
  std::vector<std::string> lines(std::string_view begin = "") {
    std::vector<std::string> all = std::exchange(lines_, {});
    std::erase_if(all, [&](const std::string& line) { return !line.starts_with(begin); });
    return all;
  }

 private:
  std::vector<std::string> lines_;
};

}  // namespace club
