// The matches of a series in the final duel, with replays and the button for the next match
#include <algorithm>

#include "core/Lang.h"
#include "core/Tables.h"
#include "features/peak/Peak.h"
#include "features/peak/Series.h"
#include "game/card/CardFace.h"
#include "game/club/CrestView.h"
#include "game/match/PlayMatch.h"
#include "game/match/Score.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/ExitWarning.h"
#include "tessel/Popups.h"
#include "tessel/control/refill.h"
#include "tessel/dialog/DialogView.h"

namespace club::peak {
namespace {

struct SideView : View {
  Ui<Text> formation{this, "formation"}, captainName{this, "captainCalled"};
  Ui<SmallCardItem> captain{this, "captain"};
  Ui<Node> noCaptain{this, "noCaptain"}, giveUp{this, "giveUp"};

  void initView(const Side& side) {
    const Value row = tables().row("Formation", side.record["formationID"]);
    formation->set(side.hasTeam() ? row["name"].text() : trans("peak_incomplete_formation"));
    // If neither side has a team, only ours gave up.
    giveUp->show(!side.hasTeam() && (side.isOurs || !side.hasWon()));
    const Value captainId = side.record["captain"];
    captain->show(!captainId.isAbsent());
    noCaptain->show(captainId.isAbsent());
    const CardModel card = CardModel::fromCatalogue(captainId);
    captainName->set(captainId.isAbsent() ? "" : card.getName());
    if (!captainId.isAbsent()) captain->initView(card);
  }
};

struct GameRow : View {
  Ui<Text> number{this, "number"};
  Ui<Score> score{this, "score"};
  Ui<SideView> ourSide{this, "ourSide"}, theirSide{this, "theirSide"};
  Ui<VmButton> btnReplay{this, "btnReplay"};

  void initView(const Game& game) {
    number->set(trans("peak_num_scene", game.number));
    const auto [ourGoals, theirGoals] = game.goals();
    score->set(ourGoals, theirGoals, " : ");
    ourSide->initView(game.ourSide);
    theirSide->initView(game.theirSide);
    btnReplay->show(!game.record["vid"].isAbsent() && match::canReplay(game.record["version"]));
    btnReplay->onClick(
        [record = game.record] { launch(match::replay(peakViewVideo(record["vid"]), record["version"])); });
  }
};

struct ClubView : View {
  Ui<Text> name{this, "name"}, zone{this, "zone"};
  Ui<CrestView> logo{this, "logo"};
  void initView(const Value& club) {
    name->setUserText(club["name"]);
    zone->set(club["serverName"]);
    logo->initView(club["logo"]);
  }
};

struct SeriesView : DialogView {
  Ui<ClubView> ourClub{this, "ourClub"}, theirClub{this, "theirClub"};
  Ui<Node> victory{this, "victory"}, defeat{this, "defeat"}, games{this, "games"};
  Ui<BackButton> closeBtn{this, "closeBtn"};
  Ui<VmButton> handBtn{this, "handBtn"}, sweepBtn{this, "sweepBtn"};
  Ui<MatchCostView> costOfSweep{sweepBtn, "matchCost"};

  void initView(const Series& series) {
    const std::vector<Game> playedGames = series.games();
    const auto winCount =
        std::ranges::count_if(playedGames, [](const Game& game) { return game.ourSide.hasWon(); });
    const auto lossCount = std::ssize(playedGames) - winCount;
    ourClub->initView(series.ourClub());
    theirClub->initView(series.theirClub());
    victory->show(winCount > 1);
    defeat->show(lossCount > 1);
    refill<GameRow>(*games, playedGames);
    closeBtn->show(!series.hasNextGame());
    handBtn->show(series.hasNextGame());
    sweepBtn->show(series.hasNextGame() && canSweep());
    costOfSweep->initView(sweepCost);
  }
};

struct SeriesCtrl : CtrlOf<SeriesView> {
  SeriesCtrl() { dialogStatus.closesOnOutsideTouch = false; }

  void init() override {
    view->handBtn->onClick([this] { run(playNextGame(PlayMethod::Manual)); });
    view->sweepBtn->onClick([this] { run(playNextGame(PlayMethod::Sweep)); });
  }
  void refresh() override { view->initView(SeriesBoard.read(args)); }
  bool onBack() override {
    if (!SeriesBoard.read(args).isForfeitedOnLeaving()) return false;
    run(confirmLeaving());
    return true;
  }

  Task<> confirmLeaving() {
    if (co_await askToConfirm("tips", "peak_leave_series")) view->close();
  }

  Task<> playNextGame(PlayMethod method) {
    const Series series = SeriesBoard.read(args);
    const int gameNumber = series.nextGameNumber();
    if (co_await agreesToPlay(gameNumber) && co_await beginGame(series.challenge(), gameNumber, method))
      view->closeDialog();
    else
      view->closeBtn->show();  // lets the player leave if the match can't start
  }
};
SCREEN(SeriesBoard, SeriesCtrl, "Assets/MorvaneRes/Game/UI/Scene/Peak/PeakResultBoard.prefab");

REGISTER(ExitWarning, {[]() -> std::string {
           const BaseCtrl* const board = findOpenDialog(SeriesBoard.path);
           return board ? SeriesBoard.read(board->arguments()).exitWarning() : "";
         }});

LABELS({"PeakResultBoard", "series"}, {"PeakResultBoard/ourClub", "your club"},
       {"PeakResultBoard/theirClub", "opponent"}, {"PeakResultBoard/games", "matches"},
       {"theirSide/formation", "against #"}, {"sweepBtn", "rush the next match without playing"},
       {"PeakResultBoard/handBtn", "play the next match"});

ICON_LABELS({"noCaptain", ""}, {"PeakResultBoard/giveUp", ""}, {"PeakResultBoard/victory", "You won!"},
            {"PeakResultBoard/defeat", "You lost."});

ROLES({"PeakResultBoard/handBtn", mainActionRole});

}  // namespace
}  // namespace club::peak
