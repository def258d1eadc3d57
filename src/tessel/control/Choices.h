// A few entries, each switched on and off by a touch; perhaps one at most (`isSingle`):
//
//   Ui<Choices> positions{this, "positions"};
//
//   positions->initView({{"GK", "Goalkeeper"}, {"DC", "CB"}}, Value::list({"GK"}));  // texts by key; who is
//   on search(positions->chosen());                                                     // their keys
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
  bool isSingle = false;  // a touch at another one takes its place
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
