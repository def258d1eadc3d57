// A stage where equipment drops, as a row in lists of where to get it:
//
//   refill<DropSource>(*sources, stages, [&](DropSource& row, const Value& stage) {
//     row.initView(stage.text(), {.opensStage = true, .equipment = eid.text()});
//   });
#pragma once

#include "tessel/View.h"

namespace club::story {

struct DropSource : View {
  struct Options {
    bool opensStage = false;     // else it only names the stage
    std::string equipment = {};  // that the player wants: the map helps him to collect it
  };
  void initView(const std::string& stage, const Options& options);

 private:
  Ui<Text> desc{this, "desc"};
  Ui<Node> jumpEnableButton{this, "jumpEnableButton"}, jumpDisableButton{this, "jumpDisableButton"};
  Ui<VmButton> btnJump{jumpEnableButton, "btnJump"};
  Ui<VmButton> btnJumpCurrentQuest{jumpDisableButton, "btnJumpCurrentQuest"};
};

// For narrow lists
struct SmallDropSource : DropSource {};

}  // namespace club::story
