// The profile page with the trophies on display
#pragma once

#include "tessel/View.h"

namespace club::honours {
struct Honour;
}

namespace club::profiles {

class HonourPage : public View {
 public:
  void initView(const Value& player, bool isMe);

 private:
  struct Slot : View {
    Ui<Node> empty{this, "empty"}, filled{this, "filled"};
    Ui<Text> emptyText{empty, "emptyText"};
    Ui<Image> icon{filled, "icon"};
    Ui<Text> title{filled, "title"}, desc{filled, "desc"}, time{filled, "time"};
    Ui<VmButton> button{this, "button"};
    void initView(const honours::Honour* trophy);  // without a trophy, the slot is empty
  };
  Ui<Text> countLabel{this, "countLabel"}, count{this, "count"}, collectedLabel{this, "collectedLabel"},
      collected{this, "collected"};
  Ui<Image> bar{this, "bar"};
  Ui<Slot> slots[3]{{this, "slot1"}, {this, "slot2"}, {this, "slot3"}};
};

}  // namespace club::profiles
