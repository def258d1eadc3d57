// A list row that names a stage where an item can be found, with a button that opens the stage:
//
//   refill<DropSource>(*sources, stages, [&](DropSource& row, const Value& stage) {
//     row.initView(stage.text(), {.opensStage = true, .equipment = eid.text()});
//   });
#pragma once

#include "tessel/View.h"

namespace club::story {

struct DropSource : View {
  struct Options {
    bool opensStage = false;
    std::string equipment = {};  // id of the piece that the player wants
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
