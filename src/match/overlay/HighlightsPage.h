// Lets the player watch the goals of a match again.
#pragma once

#include "game/team/PitchToken.h"
#include "host/TerminalOnlyText.h"
#include "match/coregame/PlaybackManager.h"
#include "match/overlay/TeamsView.h"
#include "tessel/control/ListView.h"

namespace club::match {

class MatchScene;

// A tap on the card counts as a tap on its row.
struct ScorerCard : team::PitchToken {
  bool accepts(MessageKind) const override { return false; }
};

struct HighlightsItemInfo : VmButton {
  Ui<TerminalOnlyText> side{this, "side"};
  Ui<ScorerCard> card{this, "card"};
  Ui<Text> cardName{this, "cardName"}, moment{this, "moment"}, goalInfo{this, "goalInfo"};
  Ui<Node> chooseSign{this, "chooseSign"};
};

struct HighlightsItemView : View {
  Ui<HighlightsItemInfo> selfContent{this, "selfContent"}, opposedContent{this, "opposedContent"};
};

class HighlightsPage : public View {
 public:
  explicit HighlightsPage(MatchScene& match);
  void initView(const std::string& score);

  Ui<TeamsView> teams;
  Ui<Text> scoreText{this, "scoreText"};
  Ui<ListView<HighlightsItemView, MatchHighlight>> scrollView{
      this, "scrollView", ListLayout{.view = {900, 480}, .cell = {900, 120}}};
  Ui<TerminalOnlyText> unrecorded{this, "unrecorded"};
  // Despite its name, `btnRecord` leaves the match.
  Ui<VmButton> btnPlayback{this, "btnPlayback"}, btnRecord{this, "btnRecord"};

 private:
  MatchScene& match_;
  std::vector<bool> isSelected_;

  void fill(HighlightsItemView& row, const MatchHighlight& goal, size_t index);
  void playSelectedGoals();
};

// Returns the minute and scorer of each goal, such as "5' Adrikovac (ours)".
std::string listAllGoals(const MatchScene& match);
std::string listUnrecordedGoals(const MatchScene& match);

}  // namespace club::match
