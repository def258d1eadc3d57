// A guild member or applicant: crest, name, level, and a button that opens the profile
#pragma once

#include "game/Screens.h"
#include "game/club/CrestView.h"
#include "host/TerminalOnlyText.h"
#include "tessel/View.h"
#include "tessel/control/LevelText.h"

namespace club::guild {

struct MemberLine : View {
  Ui<CrestView> crest{this, "crest"};
  Ui<Text> name{this, "name"};
  Ui<LevelText> level{this, "level"};  // with the role; the terminal shows them in two columns
  Ui<TerminalOnlyText> roleColumn{this, "roleColumn"};
  Ui<VmButton> btnDetail{this, "btnDetail"};

  void initView(const Value& member, const std::string& role = "") {
    crest->initView(member["logo"]);
    name->setUserText(member["name"]);
    level->set("Lv", member["lvl"], role);
    roleColumn->set(role);
    btnDetail->onClick([member] { go(ShowManager, member["_id"], member["sid"]); });
  }
};

}  // namespace club::guild
