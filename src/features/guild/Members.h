// The members of the player's guild. Officers can manage them.
//
//   Ui<MemberList> members{this, "memberScrollerView"};
//   whileShown.run(members->load());
#pragma once

#include "features/guild/MemberLine.h"
#include "tessel/control/ListView.h"

namespace club::guild {

struct MemberRow : MemberLine {
  Ui<Text> time{this, "time"}, allContribute{this, "allContribute"}, threeContribute{this, "threeContribute"};
  Ui<Node> actions{this, "buttonsArea"};
  Ui<VmButton> promote{actions, "btnUp"}, demote{actions, "btnDown"}, expel{actions, "btnOut"};

  void initView(const Value& member);
};

struct MemberAction;

class MemberList : public ListView<MemberRow> {
 public:
  MemberList();
  Task<> load();
  void showActions(bool on);
  bool showsActions() const { return showsActions_; }

 private:
  bool showsActions_ = false;

  void showAll(std::vector<Value> members);
  Task<> perform(MemberAction action, Value member);
  Task<> transferLeadership(Value newLeader);
};

}  // namespace club::guild
