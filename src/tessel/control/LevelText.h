// A level. Screens write it as "Lv.12", "Lv12" or "LV 12", but the terminal always writes "level 12".
//
//   Ui<LevelText> level{this, "level"};
//   level->set("Lv.", 12);
#pragma once

#include "host/ClarifiedText.h"

namespace club {

struct LevelText : ClarifiedText {
  void set(const std::string& mark, const Value& level, const std::string& addition = "") {
    ClarifiedText::set(mark + level.text() + addition, level.text());
  }
};

}  // namespace club
