// A drop-down list, from which the player selects an entry:
//
//   Ui<Dropdown> quality{this, "quality"};
//
//   quality->onChange = [this](const Value& key) { search.quality = key; };
//   quality->initView({{"4", "B"}, {"5", "A"}}, search.quality);
#pragma once

#include <optional>

#include "core/Scope.h"
#include "host/Tween.h"
#include "tessel/View.h"

namespace club {

class Dropdown : public View {
 public:
  Dropdown();
  void initView(const Value& texts, const Value& initialKey = {});
  const Value& selectedKey() const { return selectedKey_; }

  Callback<const Value&> onChange;

 private:
  Ui<VmButton> btnOpen{this, "btnOpen"};
  Ui<Text> selected{btnOpen, "selected"};
  Ui<Node> placeholder{btnOpen, "placeholder"};
  Ui<Node> entries{this, "entries"};
  Value texts_, selectedKey_;
  bool isOpen_ = false;
  std::optional<Tween> animation_;
  Scope listeners_{this};

  void setOpen(bool isOpen);
  void select(const Value& key);
};

}  // namespace club
