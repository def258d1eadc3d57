// Tables and fixtures of the Talmira League's groups
#include "core/Lang.h"
#include "features/arena/Arena.h"
#include "features/arena/Fixture.h"
#include "features/arena/Pages.h"
#include "game/account/PlayerInfoModel.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/Dropdown.h"
#include "tessel/control/refill.h"

namespace club::arena {
namespace {

// ---- The server's board: {schedule, scores}, by group ----

// The server sends no table before the first match.
Value tableIn(const Value& board, size_t group) {
  if (const Value table = board["scores"][group]; table.size() > 0) return table;
  const Value clubs = Value::list();
  for (const Value& match : board["schedule"][group][0].items())
    for (const char* side : {"t1", "t2"})
      clubs.push({{"id", match[side]["id"]}, {"sid", match[side]["sid"]}});
  return clubs;
}

size_t ownGroupIn(const Value& board) {
  const Value ownId = PlayerInfoModel().getID();
  for (size_t group = 0; group < std::size(groupLabels); ++group)
    for (const Value& club : tableIn(board, group).items())
      if (club["id"] == ownId) return group;
  return 0;
}

// ---- Views ----

struct TableRow : View {
  Ui<Text> name{this, "name"}, num{this, "num"}, win{this, "win"}, flat{this, "flat"}, fail{this, "fail"},
      goal{this, "goal"}, lose{this, "lose"}, gWin{this, "gWin"}, score{this, "score"};
  Ui<VmButton> btnCheck{this, "btnCheck"};

  void initView(const Value& club) {
    showClubName(*name, club["id"]);
    num->set(club["win"].num() + club["equal"].num() + club["fail"].num());
    for (const auto& [text, field] : {std::pair{&*win, "win"},
                                      {&*flat, "equal"},
                                      {&*fail, "fail"},
                                      {&*goal, "goal"},
                                      {&*lose, "lose"},
                                      {&*gWin, "pwin"},
                                      {&*score, "score"}})
      text->set(club[field].num());
  }
};

struct RoundView : View {
  Ui<Text> groupNum{this, "groupNum"}, groupTime{this, "groupTime"};
  Ui<Node> line1{this, "line1"}, line2{this, "line2"};
  Ui<FixtureView> first{line1, "first"}, second{line2, "second"};

  void initView(const Value& matches, int number) {
    groupNum->set(trans("round_num", number));
    groupTime->set(kickOffText("group", number));
    first->initView(matches[0]);
    second->initView(matches[1]);
  }
};

struct GroupsView : View {
  Ui<Dropdown> choice{this, "dropDown"};
  Ui<Node> table{this, "table"}, rounds{this, "rounds"};
};

struct GroupsCtrl : CtrlOf<GroupsView> {
  Value board;
  std::string zone;
  size_t group = 0;

  void init() override {
    view->choice->onChange = [this](const Value& key) {
      group = static_cast<size_t>(key.toint());
      show();
    };
  }
  void refresh() override {
    const auto [record, newZone] = GroupsPage.read(args);
    if (!record.isSameObject(board)) group = ownGroupIn(record);
    board = record;
    zone = newZone;
    const Value texts = Value::record();
    for (size_t i = 0; i < std::size(groupLabels); ++i)
      texts.set(std::to_string(i), trans("group_num", groupLabels[i]));
    view->choice->initView(texts, std::to_string(group));
    view->choice->show(record.isRecord());
    show();
  }

  void show() {
    refill<TableRow>(*view->table, tableIn(board, group), [this](TableRow& row, const Value& club) {
      row.initView(club);
      row.btnCheck->onClick(
          [zone = zone, club] { go(ShowRival, club["id"], club["sid"], zone, isOtherServer(club["sid"])); });
    });
    refill<RoundView>(*view->rounds, board["schedule"][group],
                      [](RoundView& round, const Value& matches, size_t index) {
                        round.initView(matches, static_cast<int>(index) + 1);
                      });
  }
};
SCREEN(GroupsPage, GroupsCtrl, "Assets/MorvaneRes/Game/UI/Scene/Arena/Prefab/GroupPage.prefab");

LABELS({"table/num", "played"}, {"table/win", "won"}, {"table/fail", "lost"}, {"table/goal", "goals"},
       {"table/lose", "against"}, {"btnCheck", "view"}, {"table/score", "points"}, {"table/flat", "drawn"},
       {"table/gWin", "diff"});

}  // namespace
}  // namespace club::arena
