// What shows while the match stands: how both sides played at half-time, and who takes the kicks of a
// shoot-out.
#include "core/Lang.h"
#include "host/Words.h"
#include "match/overlay/BreakBoard.h"
#include "match/overlay/MatchStatistics.h"
#include "tessel/Sounds.h"
#include "tessel/control/addPart.h"

namespace club::match {
namespace {

using namespace playback;

struct MiddleMatchNotify final : BreakBoard {
  Ui<MatchStatistics> statistics{this, "statistics", *match.info};
  Ui<Text> tipText{this, "tipText"};

  explicit MiddleMatchNotify(MatchScene& scene) : BreakBoard(scene, 0.4) {}

  void onHalfTime() override {
    statistics->initView(facts().last.playerStats, facts().last.opponentStats);
    UISoundManager::play("Match/matchHalfPanel", 1);
    open();
  }
  void showCountdown(int seconds) override { tipText->set(trans("match_halfTimeCountdown", seconds)); }
};

PANEL(MiddleMatchNotify, "halfData", Layer::Page);

struct PenaltyShootOutNotify final : BreakBoard {
  Ui<BothTeams> teams{this, "teams", *match.info};
  std::vector<std::shared_ptr<Text>> players, opponents;  // in the order of their kicks

  explicit PenaltyShootOutNotify(MatchScene& scene) : BreakBoard(scene, 0) {
    for (int kick = 1; kick <= sideSize; ++kick) {
      players.push_back(addPart<Text>(*this, "player" + std::to_string(kick)));
      opponents.push_back(addPart<Text>(*this, "opponent" + std::to_string(kick)));
    }
  }

  void onPenaltyShootOut() override {
    showNames(players, facts().playerPenaltyShootOutIds);
    showNames(opponents, facts().opponentPenaltyShootOutIds);
    open();
  }
  void showNames(const std::vector<std::shared_ptr<Text>>& lines, const std::vector<AthleteId>& kickers) {
    for (size_t kick = 0; kick < lines.size() && kick < kickers.size(); ++kick)
      lines[kick]->set(match.info->athlete(kickers[kick])["name"]);
  }
};

PANEL(PenaltyShootOutNotify, "penaltyShootOutList", Layer::Page);

// The last five kicks of each side
struct PenaltyShootOutBar final : MatchPanel {
  Ui<BothTeams> teams{this, "teams", *match.info};
  Ui<Text> scoreText{this, "scoreText"};
  struct Kick {
    std::shared_ptr<Image> result;
    std::shared_ptr<Text> round;
  };
  std::vector<Kick> kicks;  // as `KeyFrame::penaltyShootOutScore`: the own side's come first

  static constexpr int kicksShown = 5;

  explicit PenaltyShootOutBar(MatchScene& scene) : MatchPanel(scene) {
    for (const std::string side : {"player", "opponent"})
      for (int kick = 1; kick <= kicksShown; ++kick)
        kicks.push_back({addPart<Image>(*this, side + "Shot" + std::to_string(kick)),
                         addPart<Text>(*this, side + "Round" + std::to_string(kick))});
  }

  // The frame of a kick tells how the one before went, and the end of the match how the last one did.
  void onMatchEvent(const KeyFrame& frame, MatchEventType) override {
    const bool isFirst = !frame.playerPenaltyShootOutIds.empty();
    if (facts().inPenaltyShootOut && !isFirst && frame.matchEvent != MatchEventType::NormalPlayOn)
      display(frame);
  }
  void onGameOver() override { hide(); }

  void display(const KeyFrame& frame) {
    constexpr const char* results[] = {"Idle", "Goal", "Miss"};  // by `PenaltyShootOutScore`
    scoreText->set(std::to_string(frame.playerShootOutScore) + " - " +
                   std::to_string(frame.opponentShootOutScore));
    const int firstRound = std::max(frame.penaltyShootOutRound, kicksShown) - kicksShown + 1;
    for (size_t i = 0; i < kicks.size(); ++i) {
      kicks[i].result->sprite = std::string("Assets/MorvaneRes/Game/UI/Match/Overlay/Images/Common/Btn_") +
                                results[static_cast<size_t>(frame.penaltyShootOutScore[i])] + ".png";
      kicks[i].round->set(firstRound + static_cast<int>(i) % kicksShown);
    }
    show();
  }
};

PANEL(PenaltyShootOutBar, "penaltyShootOutBar", Layer::Bar);

WORDS({"halfData", "half time"}, {"playerShot", "#"}, {"opponentShot", "#"}, {"playerRound", "our kick"},
      {"opponentRound", "their kick"});

}  // namespace
}  // namespace club::match
