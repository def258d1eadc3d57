// A line-up on the pitch and its bench, with which the player does as he likes: cards change places, are
// taken in from outside and put out. The line-up itself is a `LineUpEdit`, and every change shows at once.
//
//   board->changed = [this] { power->set(getTotalPower(edit->team)); };
//   board->showLineUp(edit);
#pragma once

#include "game/team/LineUpEdit.h"
#include "game/team/PitchToken.h"

namespace club::team {

class LineUpBoard : public View {
 public:
  Ui<Node> courtArea{this, "courtArea"};
  Ui<Node> initPlayerGroup{courtArea, "initPlayerGroup"}, areaGroup{courtArea, "areaGroup"};
  Ui<Node> benchContent{this, "benchContent"};

  void showLineUp(std::shared_ptr<LineUpEdit> edit);
  void fill(PitchToken& token, const Place& place, const CardModel& card);  // one that stands elsewhere

  Callback<> changed;  // a drag has ended
  Callback<const Place&, const CardModel&> clickCard;

  // Of a match: nobody is put out, and some can't come back.
  bool canRemoveStarters = true;
  std::function<bool(const CardModel&)> isSubstituted;

 private:
  std::shared_ptr<LineUpEdit> edit_;
  PartnerLinks partnerLinks_;

  void fillGroup(Node& group, Group which, const Value& seats);
  void drop(const Place& from, const std::shared_ptr<Node>& under);
  void showAreas(const CardModel& card);
  void hideAreas();
};

}  // namespace club::team
