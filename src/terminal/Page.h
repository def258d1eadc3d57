// What a player would look for on the screen: what can be read, and what can be touched. It asks the
// objects alone, so it knows every screen that there will ever be.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "host/View.h"

namespace club::terminal {

struct Choice {
  std::shared_ptr<View> view;  // a button, a field, a slider or a switch
  std::string label;
};

struct Page {
  std::vector<std::string> lines;
  std::vector<Choice> choices;  // a player types their number, from 1
};

std::string screenName();  // the path of the screen in sight; "" before the first
Page pageOf(const Node& root);
std::string nameOf(const Node& node);  // in words: "btnQuickMatch" reads "quick match"
std::string printed(const Page& page);

}  // namespace club::terminal
