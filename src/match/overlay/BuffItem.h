// The effect of a skill on a footballer, as an icon with its value
#pragma once

#include "tessel/View.h"

namespace club::match {

inline constexpr Color gainColor = rgb(144, 243, 38), lossColor = rgb(255, 42, 78);

// Returns whether to show a skill's effect. Tight marking (A08) is shown even though its value is 0.
inline bool shouldShowBuff(const std::string& skillId, double value) {
  return value != 0 || skillId == "A08";
}

struct BuffItem : View {
  Ui<Image> image{this, "image"};
  Ui<Text> valueText{this, "valueText"};
  Ui<Node> count{this, "count"};
  Ui<Text> countText{count, "countText"};

  void fill(const std::string& skillId, double value, int times);
};

}  // namespace club::match
