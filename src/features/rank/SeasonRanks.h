// A base class for screens that show a game mode's rankings
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/Screens.h"
#include "game/club/ClubRow.h"
#include "host/ClarifiedText.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/ListView.h"
#include "tessel/control/RankMark.h"

namespace club::rank {

struct RankTable {
  std::vector<Value> rows;  // {pid, sid, name, logo, lvl, serverName, rank}
  Value self;
  bool showsLevel = true;
  std::string scoreField, ownScoreField;  // field names; "" hides the column
  bool showsYesterdaysScore = false;
  std::string unrankedTextKey;
  const Route<void(Value, Value)>* profile = &ShowManager;
  Value seasonEndsAt = {};  // shown if present
};

// `managers` is a list, or a record with manager ids as keys.
std::vector<Value> rankedRows(const Value& managers);
Value ownRow(const std::vector<Value>& rows);

class RankBoard : public View {
 public:
  void initView(const RankTable& table);
  const std::vector<Value>& rows() const { return managers->items(); }

 private:
  struct Row : View {
    Ui<RankMark> place{this, "place"};
    Ui<ClubRow> club{this, "club"};
    Ui<Text> score{this, "score"};
    Ui<Node> ownMark{this, "you"}, stripe{this, "stripe"};
    void initView(const Value& manager, const RankTable& table);
  };
  struct OwnLine : View {
    Ui<Text> name{this, "name"};
    Ui<ClarifiedText> level{this, "level"};
    Ui<Text> rank{this, "rank"}, score{this, "score"};
    Ui<TerminalLabel> yesterday{this, "(yesterday)"};
    void initView(const RankTable& table);
  };
  Ui<ListView<Row>> managers{this, "managers", ListLayout{.view = {900, 480}, .cell = {900, 80}}};
  Ui<OwnLine> ownLine{this, "ownLine"};
};

struct Season {
  std::string type;  // "current" for the live ranking, "season" for this season's, or a past season's id
  std::string name;
};
// `mode` selects the texts: "ladder" or "peak".
std::vector<Season> rankingSeasons(const std::string& mode, bool includesThisSeason, const Value& pastIds);

struct SeasonTab : VmButton {
  Ui<Text> label{this, "label"};
};

struct SeasonRanksView : View {
  Ui<BackButton> btnBack{this, "btnBack"};
  Ui<Text> title{this, "title"};
  Ui<ButtonGroup> seasons{this, "seasons"};
  Ui<RankBoard> board{this, "board"};
  Ui<Text> seasonTimeLeft{this, "seasonLeft"};
};

class SeasonRanksCtrl : public CtrlOf<SeasonRanksView> {
 public:
  void onEnterScene() override;
  void onNewDay() override {}  // keeps the selected season

 protected:
  std::vector<Season> seasons;  // subclasses must set this before the screen opens

  // Returns nothing if the request failed. The old table then stays visible.
  virtual Task<std::optional<RankTable>> loadTable(std::string season) = 0;
  void show(const RankTable& table);

 private:
  TaskHandle countdown_;
  Task<> choose(size_t index);
};

}  // namespace club::rank
