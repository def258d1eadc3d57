// A skill that changes an athlete's abilities, in the list of the state panel.
#pragma once

#include "tessel/View.h"

namespace club::match {

struct BuffItem : View {
  Ui<Image> image{this, "image"};
  Ui<Text> valueText{this, "valueText"};
  Ui<Node> count{this, "count"};
  Ui<Text> countText{&*count, "countText"};

  // By what share in all, and how often it is in force
  void fill(const std::string& skillId, double value, int times);
};

}  // namespace club::match
