// Panels for half-time (with statistics) and for a penalty shoot-out (kickers and score)
#include "core/Lang.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "libs/Text.h"
#include "match/overlay/BreakPanel.h"
#include "match/overlay/MatchStatistics.h"
#include "tessel/Sounds.h"
#include "tessel/control/addPart.h"

namespace club::match {
namespace {

using namespace playback;

struct MiddleMatchNotify final : BreakPanel {
  Ui<MatchStatistics> statistics{this, "statistics", *match.info};
  Ui<Text> tipText{this, "tipText"};

  explicit MiddleMatchNotify(MatchScene& scene) : BreakPanel(scene, 0.4) {}

  void onHalfTime() override {
    statistics->initView(liveMatch().keyFrame.playerStats, liveMatch().keyFrame.opponentStats);
    tipText->set("");
    UISoundManager::play("Match/matchHalfPanel", 1);
    open();
  }
  void showCountdown(int seconds) override { tipText->set(trans("match_halfTimeCountdown", seconds)); }
};

PANEL(MiddleMatchNotify, "halfData", Layer::Page);

struct PenaltyShootOutNotify final : BreakPanel {
  Ui<TeamsView> teams{this, "teams", *match.info};
  Ui<Node> ourKickers{this, "ourKickers"}, theirKickers{this, "theirKickers"};
  Parts<Text> players = addParts<Text>(*ourKickers, "player", teamSize),
              opponents = addParts<Text>(*theirKickers, "opponent", teamSize);

  explicit PenaltyShootOutNotify(MatchScene& scene) : BreakPanel(scene, 0) {
    nameTeamInHeading(*ourKickers, match.info->getPlayerTeamData());
    nameTeamInHeading(*theirKickers, match.info->getOpponentTeamData());
  }

  void onPenaltyShootOut() override {
    // The line-up can still change until the first kick.
    const MatchFrame* const kick = match.playback.peekRestart();
    const KeyFrame& frame = kick && kick->keyFrame ? *kick->keyFrame : liveMatch().keyFrame;
    showNames(players, frame.playerPenaltyShootOutIds);
    showNames(opponents, frame.opponentPenaltyShootOutIds);
    open();
  }
  void showNames(const Parts<Text>& lines, const std::vector<AthleteId>& kickers) {
    for (size_t kick = 0; kick < lines.size() && kick < kickers.size(); ++kick)
      lines[kick]->set(match.info->athlete(kickers[kick])["name"]);
  }
};

PANEL(PenaltyShootOutNotify, "penaltyShootOutList", Layer::Page);

struct Kick : View {
  Ui<Text> round{this, "round"};
  Ui<Image> result{this, "result"};

  void initView(int number, PenaltyShootOutKickState score) {
    constexpr const char* results[] = {"Idle", "Goal", "Miss"};  // indexed by `PenaltyShootOutKickState`
    round->set(number);
    result->sprite = std::string("Assets/MorvaneRes/Game/UI/Match/Overlay/Images/Common/Btn_") +
                     results[static_cast<size_t>(score)] + ".png";
  }
};

struct PenaltyShootOutBar final : MatchPanel {
  using MatchPanel::MatchPanel;
  static constexpr int shownKickCount = 5;

  Ui<TeamsView> teams{this, "teams", *match.info};
  Ui<Text> scoreText{this, "scoreText"};
  Ui<Node> ourKicks{this, "ourKicks"}, theirKicks{this, "theirKicks"};
  Ui<TerminalOnlyText> ourResults{this, "ourResults"}, theirResults{this, "theirResults"};
  Parts<Kick> ours = addParts<Kick>(*ourKicks, "kick", shownKickCount),
              theirs = addParts<Kick>(*theirKicks, "kick", shownKickCount);

  // Updates the bar after each kick.
  void onMatchEvent(const KeyFrame& frame, MatchState) override {
    const bool hasResult = frame.penaltyShootOutScore != KeyFrame().penaltyShootOutScore;
    if (hasResult && frame.matchEvent != MatchState::NormalPlayOn) display(frame);
  }
  void onGameOver() override { hide(); }

  void display(const KeyFrame& frame) {
    scoreText->set(std::to_string(frame.playerShootOutScore) + " - " +
                   std::to_string(frame.opponentShootOutScore));
    const int hiddenKickCount = std::max(frame.penaltyShootOutRound, shownKickCount) - shownKickCount;
    constexpr const char* words[] = {"", " goal", " miss"};  // indexed by `PenaltyShootOutKickState`
    const std::string rounds = hiddenKickCount ? format(" from round %d:", hiddenKickCount + 1) : ":";
    std::string ourWords = sideLabel(*match.info, true) + rounds,
                theirWords = sideLabel(*match.info, false) + rounds;
    for (int i = 0; i < shownKickCount; ++i) {  // `penaltyShootOutScore` lists the player's team first
      ours[i]->initView(hiddenKickCount + i + 1, frame.penaltyShootOutScore[i]);
      theirs[i]->initView(hiddenKickCount + i + 1, frame.penaltyShootOutScore[shownKickCount + i]);
      ourWords += words[static_cast<size_t>(frame.penaltyShootOutScore[i])];
      theirWords += words[static_cast<size_t>(frame.penaltyShootOutScore[shownKickCount + i])];
    }
    ourResults->set(ourWords);
    theirResults->set(theirWords);
    show();
  }
};

PANEL(PenaltyShootOutBar, "penaltyShootOutBar", Layer::Bar);

LABELS({"halfData", "break"}, {"penaltyShootOutList", "shoot-out"}, {"penaltyShootOutBar", "shoot-out"},
       {"ourKickers", "#"}, {"theirKickers", "#"}, {"ourKicks", hiddenLabel}, {"theirKicks", hiddenLabel});

}  // namespace
}  // namespace club::match
