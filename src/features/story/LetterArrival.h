// Announces a new letter, which flies to its place on the screen.
#pragma once

#include "host/Node.h"
#include "host/Task.h"

namespace club::story {

Task<> flyLetterTo(Vec2 destination);

}  // namespace club::story
