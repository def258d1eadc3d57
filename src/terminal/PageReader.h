// Turns the screen into a page of texts and choices.
#pragma once

#include <string>

#include "host/Node.h"
#include "terminal/Page.h"

namespace club::terminal {

std::string currentScreenPath();
Page pageOf(const Node& root);
Page pageBelowDialogs(const Node& root);

}  // namespace club::terminal
