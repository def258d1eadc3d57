// Past series of the final duel, with their effect on the club's rank
#include <algorithm>

#include "core/Lang.h"
#include "features/peak/Peak.h"
#include "features/peak/Series.h"
#include "game/club/ClubRow.h"
#include "host/Labels.h"
#include "libs/Durations.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ListView.h"
#include "tessel/dialog/DialogView.h"

namespace club::peak {
namespace {

constexpr int month = 30 * secondsPerDay, year = 12 * month;
// Intended: any longer word in `result` means a victory.
constexpr size_t maxDefeatWordLength = 5;

std::string ago(int seconds) {
  const auto text = [seconds](const char* unit, int length) {
    return trans(std::string("peak_history_time_") + unit, seconds / length);
  };
  if (seconds >= year) return text("year", year);
  if (seconds >= month) return text("month", month);
  if (seconds >= secondsPerDay) return text("day", secondsPerDay);
  if (seconds >= secondsPerHour)
    return trans("peak_history_time_hour", seconds / secondsPerHour,
                 std::max(1, seconds % secondsPerHour / secondsPerMinute));
  if (seconds >= secondsPerMinute)
    return trans("peak_history_time_minute", seconds / secondsPerMinute,
                 std::max(1, seconds % secondsPerMinute));
  return trans("peak_history_time_second", std::max(1, seconds));
}

struct PastRow : VmButton {
  Ui<ClubRow> opponent{this, "opponent"};
  Ui<Text> time{this, "time"};
  Ui<Node> home{this, "home"}, away{this, "away"};
  Ui<Text> risen{this, "risen"}, dropped{this, "dropped"};
  Ui<Node> unchanged{this, "unchanged"}, newMark{this, "new"}, win{this, "win"}, lose{this, "lose"};

  void initView(const Value& record) {
    const Series series{record};
    const int oldRank = record["preRank"].toint();  // 0 if the player had no rank
    const int gain = oldRank > 0 ? oldRank - record["curRank"].toint() : 0;
    const bool isWon = record["result"].text().size() > maxDefeatWordLength;
    opponent->initView(series.theirClub());
    opponent->btnViewDetail->onClick(
        [club = series.theirClub()] { go(ShowRival, club["pid"], club["sid"]); });
    time->set(ago(record["timeDistance"].toint()));
    home->show(!series.isPlayerChallenger());
    away->show(series.isPlayerChallenger());
    risen->show(gain > 0);
    risen->set(gain);
    dropped->show(gain < 0);
    dropped->set(-gain);
    unchanged->show(oldRank > 0 && gain == 0);
    newMark->show(record["isNewRecord"].isTruthy());
    win->show(isWon);
    lose->show(!isWon);
    onClick([series] { go(SeriesBoard, series); });
  }
};

struct HistoryView : DialogView {
  Ui<BackButton> closeBtn{this, "closeBtn"};
  Ui<ListView<PastRow>> series{this, "scrollView", ListLayout{.view = {860, 440}, .cell = {860, 110}}};
};

struct HistoryCtrl : CtrlOf<HistoryView> {
  void refresh() override { view->series->refresh(History.read(args)["record"]); }
};
SCREEN(History, HistoryCtrl, "Assets/MorvaneRes/Game/UI/Scene/Peak/PeakHistoryBoard.prefab");

LABELS({"PeakHistoryBoard", "history"}, {"PeakHistoryBoard/risen", "rank up #"},
       {"PeakHistoryBoard/dropped", "rank down #"});

ICON_LABELS({"PeakHistoryBoard/home", "at home"}, {"PeakHistoryBoard/away", "away"},
            {"PeakHistoryBoard/unchanged", "same rank"}, {"PeakHistoryBoard/new", "(new)"});

}  // namespace
}  // namespace club::peak
