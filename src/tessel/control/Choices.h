// Options that the player selects and deselects by tapping:
//
//   Ui<Choices> positions{this, "positions"};
//
//   positions->initView({{"GK", "Goalkeeper"}, {"DC", "Centre-back"}}, Value::list({"GK"}));  // selects "GK"
//   search(positions->selectedKeys());  // the keys of the selected options
#pragma once

#include <vector>

#include "tessel/View.h"

namespace club {

struct ChoiceBar : VmButton {
  Ui<Text> text{this, "text"};
  Ui<Node> selected{this, "selected"};
};

class Choices : public View {
 public:
  bool isSingleChoice = false;
  void initView(const Value& texts, const Value& initialKeys = {});
  Value selectedKeys() const;

 private:
  struct Choice {
    Value key;
    bool isSelected;
    std::shared_ptr<Node> mark;
  };
  std::vector<Choice> choices_;
  void toggle(size_t index);
};

}  // namespace club
