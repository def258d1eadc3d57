// Standings season by season: as they are now, in this season, and in those before it. A mode says what it
// asks and which columns show:
//
//   struct LadderRanksCtrl : rank::SeasonRanksCtrl {
//     Task<> aheadRequest() override { ... seasons = rank::seasonTabs("ladder", true, pastIds); }
//     Task<std::optional<rank::Board>> ask(std::string season) override;
//   };
//
// The board alone, `Ui<rank::RankBoard>`, serves other screens, too.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/Screens.h"
#include "game/club/ClubLine.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/ListView.h"
#include "tessel/control/PlaceMark.h"

namespace club::rank {

struct RankTable {
  std::vector<Value> rows;  // {pid, sid, name, logo, lvl, serverName, rank}
  Value self;               // his own, which may be further down; absent if he has none
  bool showsLevel = true;
  const char *score = "", *ownScore = "";  // the fields that hold them; "" where there is no such column
  const char* unranked = "";               // a text for him who has no place
  const Way<void(Value, Value)>* profile = &ShowManager;  // null where a row leads nowhere
  Value seasonEnd = {};                                   // where it is told
};

// A list of managers, or a map of them by `pid`, in the order of their ranks
std::vector<Value> rowsOf(const Value& managers);
Value ownRow(const std::vector<Value>& rows);  // absent if he isn't there

class RankBoard : public View {
 public:
  void initView(const RankTable& board);
  const std::vector<Value>& rows() const { return managers->items(); }

 private:
  struct Row : View {
    Ui<PlaceMark> place{this, "place"};
    Ui<ClubLine> club{this, "club"};
    Ui<Text> score{this, "score"};
    Ui<Node> you{this, "you"}, stripe{this, "stripe"};
    void initView(const Value& manager, const RankTable& board);
  };
  struct OwnLine : View {
    Ui<Text> name{this, "name"}, level{this, "level"}, rank{this, "rank"}, score{this, "score"};
    void initView(const RankTable& board);
  };
  Ui<ListView<Row>> managers{this, "managers", Cells{.view = {900, 480}, .cell = {900, 80}}};
  Ui<OwnLine> ownLine{this, "ownLine"};
};

struct Season {
  std::string type;  // "current" (now), "season" (this one), or the id of a past one
  std::string name;
};
// The texts are those of a mode: "ladder", "peak".
std::vector<Season> seasonTabs(const std::string& mode, bool hasThisSeason, const Value& past);

struct SeasonTab : VmButton {
  Ui<Text> label{this, "label"};
};

struct SeasonRanksView : View {
  Ui<BackButton> btnBack{this, "btnBack"};
  Ui<Text> title{this, "title"};
  Ui<ButtonGroup> seasons{this, "seasons"};
  Ui<RankBoard> board{this, "board"};
  Ui<Text> seasonLeft{this, "seasonLeft"};
};

class SeasonRanksCtrl : public CtrlOf<SeasonRanksView> {
 public:
  void onEnterScene() override;
  void onNewDay() override {}  // he reads on

 protected:
  std::vector<Season> seasons;  // before the view is there

  // At every choice; nothing if the server didn't answer, and then the last board stays.
  virtual Task<std::optional<RankTable>> ask(std::string season) = 0;
  void show(const RankTable& board);

 private:
  TaskHandle countdown_;
  Task<> choose(size_t index);
};

}  // namespace club::rank
