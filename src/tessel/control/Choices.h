// A few options that a tap switches on and off; with `isSingle`, at most one is on:
//
//   Ui<Choices> positions{this, "positions"};
//
//   positions->initView({{"GK", "Goalkeeper"}, {"DC", "CB"}}, Value::list({"GK"}));  // labels; what is on
//   search(positions->chosen());                                                     // the keys that are on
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
  bool isSingle = false;  // switching one on switches the others off
  void initView(const Value& texts, const Value& chosen = {});
  Value chosen() const;

 private:
  struct Choice {
    Value key;
    bool on;
    std::shared_ptr<Node> mark;
  };
  std::vector<Choice> choices_;
  void toggle(size_t index);
};

}  // namespace club
