// The terminal as the client's screen: one page, drawn anew when something on it changes, and a line above it
// for what the player types.
//
//   7            touches what has this number
//   3 Ann        writes into a field, or moves a slider
//   b, q         goes back, ends the game
//
// For developers: `tap NAME`, `tree`, and `server URL`, which goes on with another server.
#pragma once

#include <cstdio>
#include <functional>
#include <string>
#include <vector>

#include "host/Host.h"
#include "match/coregame/MatchScene.h"

namespace club::terminal {

class Terminal {
 public:
  Terminal(Host& host, std::FILE* out);

  void draw();
  void obey(const std::string& line);

 private:
  struct Choice {
    std::string label;
    std::function<void(const std::string& text)> act;
  };
  struct Content {
    std::string title;
    std::vector<std::string> lines;
    std::vector<Choice> choices;
  };

  Host& host_;
  std::FILE* out_;
  std::string drawn_, said_;  // the page, and the answer to what was typed last

  Content content() const;
  static Content screen();
  static Content screen(const match::MatchScene& match, int rows);
  void touch(const std::string& number, const std::string& text);
};

}  // namespace club::terminal
