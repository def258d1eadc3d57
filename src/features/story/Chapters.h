// All chapters with their stars, to choose where to go.
#pragma once

#include "tessel/Screen.h"

namespace club::story {

inline constexpr Screen<> ChapterChoice{"ui/controllers/quest/SelectChapterCtrl"};

}  // namespace club::story
