// Shows a line-up with its bench, and lets the player swap, add and remove cards.
//
//   board->changed = [this] { power->set(getTotalPower(edit->team)); };
//   board->showLineUp(edit);
#pragma once

#include "game/team/LineUpEditor.h"
#include "game/team/PitchToken.h"

namespace club::team {

class LineUpBoard : public View {
 public:
  Ui<Node> courtArea{this, "courtArea"};
  Ui<Node> initPlayerGroup{courtArea, "initPlayerGroup"}, areaGroup{courtArea, "areaGroup"};
  Ui<Node> benchContent{this, "benchContent"};

  void showLineUp(std::shared_ptr<LineUpEditor> edit);
  void fill(PitchToken& token, const CardPlace& place, const CardModel& card);
  bool hasPartnerSkills() const { return !partnerLinks_.isEmpty(); }

  Callback<> changed;
  Callback<const CardPlace&, const CardModel&> clickCard;

  bool canRemoveCards = true;
  std::function<bool(const CardModel&)> isSubstituted;

 private:
  std::shared_ptr<LineUpEditor> edit_;
  PartnerLinks partnerLinks_;

  void fillGroup(Node& group, Group kind, const Value& seats);
  void drop(const CardPlace& from, const std::shared_ptr<Node>& nodeBelow);
  void showPlayablePositions(const CardModel& card);
  void hidePlayablePositions();
};

}  // namespace club::team
