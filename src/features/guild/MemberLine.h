#pragma once

#include "game/Screens.h"
#include "game/club/CrestView.h"
#include "tessel/View.h"

namespace club::guild {

struct MemberLine : View {
  Ui<CrestView> crest{this, "crest"};
  Ui<Text> name{this, "name"}, level{this, "level"};
  Ui<VmButton> btnDetail{this, "btnDetail"};

  void initView(const Value& member, const std::string& role = "") {
    crest->initView(member["logo"]);
    name->setUserText(member["name"]);
    level->set("Lv" + member["lvl"].text() + role);
    btnDetail->onClick([member] { go(ShowManager, member["_id"], member["sid"]); });
  }
};

}  // namespace club::guild
