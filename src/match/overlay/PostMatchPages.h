// The pages after a match: result, statistics and highlights
#pragma once

#include "host/Labels.h"
#include "match/overlay/HighlightsPage.h"
#include "match/overlay/MatchPanel.h"
#include "match/overlay/MatchStatistics.h"

namespace club::match {

struct MatchResultView : View {
  Ui<Node> win{this, "win"}, draw{this, "draw"}, lose{this, "lose"};
  Ui<Image> titles[2]{{win, "title1"}, {win, "title2"}};
  Ui<TerminalLabel> won{win, "You have won!"}, passed{win, "You have done it!"}, lost{lose, "You have lost."},
      failed{lose, "You haven't done it."}, onlyWinsCount{draw, "Only a win counts here."};
  Ui<Animator> animator;
  MatchResultView();
};

struct MatchDataView : View {
  Ui<TerminalOnlyText> goals{this, "goals"};
  Ui<MatchStatistics> statistics;
  Ui<Node> winObjs{this, "winObjs"}, failObjs{this, "failObjs"};
  Ui<VmButton> btnContinue{this, "btnContinue"}, btnHighlights{this, "btnHighlights"};
  Ui<Animator> animator{this, "animator", Clips{{"MoveIn", 0.5}, {"MoveOut", 0.4}}};
  explicit MatchDataView(const MatchInfoModel& info) : statistics(this, "statistics", info) {}
};

class PostMatchPages final : public MatchPanel {
 public:
  explicit PostMatchPages(MatchScene& scene);
  Ui<MatchResultView> matchResultView{this, "matchResultView"};
  Ui<MatchDataView> matchDataView;
  Ui<HighlightsPage> matchHighlightsView;

  Task<> showAll();

  void onMatchHighlightsStart() override { hide(); }
  void onMatchHighlightsEnds() override { show(); }

 private:
  Task<> showResult();
  void showStatistics();
  void showHighlights();
};

}  // namespace club::match
