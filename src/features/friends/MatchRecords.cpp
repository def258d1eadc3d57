// Past friendlies, with replays
#include <algorithm>

#include "core/Format.h"
#include "core/Lang.h"
#include "features/friends/Pages.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Records.h"
#include "game/club/ClubRow.h"
#include "game/match/PlayMatch.h"
#include "game/match/Score.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "libs/Order.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ListView.h"

namespace club::friends {
namespace {

Value ownClub() {
  const PlayerInfoModel me;
  return {{"name", me.getName()}, {"lvl", me.getLevel()}, {"logo", me.getTeamLogo()}};
}

struct RecordRow : View {
  Ui<ClubRow> home{this, "home"}, away{this, "away"};
  Ui<Score> score{this, "score"};
  Ui<Text> matchTime{this, "matchTime"};
  Ui<Node> winSymbol{this, "winSymbol"}, drawSymbol{this, "drawSymbol"}, loseSymbol{this, "loseSymbol"};
  Ui<VmButton> btnView{this, "btnView"}, btnDelete{this, "btnDeleteRecord"};
  Ui<Node> expired{this, "videoExpiredSymbol"};
  Ui<TerminalOnlyText> opponentLevel{this, "against"};

  void initView(const Value& match) {
    const bool isHome = match["home"].num() == 1;
    const double homeGoals = match["homeScore"].num(), awayGoals = match["awayScore"].num(),
                 lead = isHome ? homeGoals - awayGoals : awayGoals - homeGoals;
    home->initView(isHome ? ownClub() : match["opponent"]);
    away->initView(isHome ? match["opponent"] : ownClub());
    opponentLevel->set(trans("friends_manager_item_level", match["opponent"]["lvl"]));
    score->set(trans("friends_matchRecord_item_score", homeGoals, awayGoals));
    matchTime->set(formatTimestamp("calendar_time", match["c_t"]));
    winSymbol->show(lead > 0);
    drawSymbol->show(lead == 0);
    loseSymbol->show(lead < 0);
    match::setUpReplayButton(*btnView, *expired, match["version"],
                             [vid = match["vid"]] { return friendsVideo(vid); });
  }
};

struct RecordsView : View {
  Ui<ListView<RecordRow>> records{this, "records"};
  Ui<VmButton> btnDeleteAll{this, "btnDeleteAll"};
};

struct RecordsCtrl : CtrlOf<RecordsView> {
  std::vector<Value> records;

  Task<> requestData() override {
    const Reply all = co_await friendsListRecords();
    records = toList(all.val, "id").elements();
    std::ranges::sort(records, std::greater(), numericField("c_t"));
  }
  void init() override {
    view->records->fill = [this](RecordRow& row, const Value& match) {
      row.btnDelete->onClick([this, match] { run(remove(One, match["id"])); });
    };
    view->btnDeleteAll->onClick([this] { run(remove(All, {})); });
  }
  void refresh() override {
    view->records->refresh(records);
    view->btnDeleteAll->acceptTouches(!records.empty());
  }

  Task<> remove(int type, Value id) {
    const Reply removed = co_await friendsDelRecord(type, id);
    if (!removed.success) co_return;
    for (const Value& removedId : removed.val.items())
      std::erase_if(records, [&](const Value& match) { return match["id"].text() == removedId.text(); });
    refresh();
  }
};
SCREEN(MatchRecordsPage, RecordsCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Friends/FriendsMatchRecordBoard.prefab");

LABELS({"FriendsMatchRecordBoard", ""}, {"FriendsMatchRecordBoard/records", "friendlies"},
       {"FriendsMatchRecordBoard/btnView", "watch"}, {"FriendsMatchRecordBoard/level", hiddenLabel},
       {"FriendsMatchRecordBoard/against", "opponent #"}, {"FriendsMatchRecordBoard/matchTime", ""});

ROLES({"btnDeleteRecord", irreversibleRole}, {"btnDeleteAll", irreversibleRole});

ICON_LABELS({"FriendsMatchRecordBoard/winSymbol", "won"}, {"FriendsMatchRecordBoard/drawSymbol", "drawn"},
            {"FriendsMatchRecordBoard/loseSymbol", "lost"});

}  // namespace
}  // namespace club::friends
