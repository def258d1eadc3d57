// Recent matches on the ladder, with rank changes and replays
#include <algorithm>
#include <cmath>

#include "core/Format.h"
#include "features/ladder/Ladder.h"
#include "game/match/PlayMatch.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "libs/Order.h"
#include "libs/Text.h"

namespace club::ladder {
namespace {

struct RecordRow : View {
  Ui<ClubRow> opponent{this, "opponent"};
  Ui<Node> home{this, "home"}, away{this, "away"}, newMark{this, "new"};
  Ui<Node> win{this, "winSymbol"}, draw{this, "drawSymbol"}, loss{this, "loseSymbol"};
  Ui<TerminalOnlyText> score{this, "score"}, playedAt{this, "playedAt"};
  Ui<Text> climbed{this, "climbed"}, dropped{this, "dropped"};
  Ui<Node> sameRank{this, "sameRank"};
  Ui<VmButton> btnView{this, "btnView"};
  Ui<Node> expired{this, "videoExpiredSymbol"};

  void initView(const Value& match) {
    const bool isHome = match["home"].num() == 1;
    const double homeGoals = match["homeScore"].num(), awayGoals = match["awayScore"].num(),
                 goalDifference = isHome ? homeGoals - awayGoals : awayGoals - homeGoals,
                 rankGain = match["rankChg"].num();
    opponent->initView(match["opponent"]);
    home->show(isHome);
    away->show(!isHome);
    newMark->show(match["new"].num() == 1);
    win->show(goalDifference > 0);
    draw->show(goalDifference == 0);
    loss->show(goalDifference < 0);
    // The winner's goals come first, as in "lost 2-1".
    score->set(format("%.0f-%.0f", std::max(homeGoals, awayGoals), std::min(homeGoals, awayGoals)));
    playedAt->set(match.has("c_t") ? formatTimestampNoYear(match["c_t"]) : "");
    climbed->show(rankGain > 0);
    dropped->show(rankGain < 0);
    sameRank->show(rankGain == 0);
    for (Text* text : {&*climbed, &*dropped}) text->set(std::abs(rankGain));
    match::setUpReplayButton(*btnView, *expired, match["version"],
                             [vid = match["vid"]] { return ladderVideo(vid); });
  }
};

struct RecordsView : View {
  Ui<BackButton> btnBack{this, "btnBack"};
  Ui<ListView<RecordRow>> records{this, "records", ListLayout{.view = {1000, 560}, .cell = {1000, 110}}};
};

struct RecordsCtrl : CtrlOf<RecordsView> {
  std::vector<Value> records;

  Task<> requestData() override {
    records = (co_await ladderRecord()).val.elements();
    std::ranges::stable_sort(records, std::greater(), numericField("c_t"));
  }
  void refresh() override { view->records->refresh(records); }
};
SCREEN(MatchRecords, RecordsCtrl, "Assets/MorvaneRes/Game/UI/Scene/Ladder/LadderMatchRecordBoard.prefab");

ICON_LABELS({"sameRank", "same rank"}, {"LadderMatchRecordBoard/home", "at home"},
            {"LadderMatchRecordBoard/away", "away"}, {"LadderMatchRecordBoard/new", "(new)"},
            {"LadderMatchRecordBoard/winSymbol", "won"}, {"LadderMatchRecordBoard/drawSymbol", "drawn"},
            {"LadderMatchRecordBoard/loseSymbol", "lost"});

LABELS({"LadderMatchRecordBoard", "recent matches"}, {"LadderMatchRecordBoard/records", "results"},
       {"climbed", "rank up #"}, {"LadderMatchRecordBoard/dropped", "rank down #"},
       {"LadderMatchRecordBoard/btnView", "watch"}, {"LadderMatchRecordBoard/score", ""},
       {"LadderMatchRecordBoard/playedAt", ""});

}  // namespace
}  // namespace club::ladder
