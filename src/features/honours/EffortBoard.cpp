#include "features/honours/EffortBoard.h"

#include "core/Lang.h"
#include "features/honours/Honours.h"
#include "game/account/PlayerInfoModel.h"
#include "game/club/ClubRow.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/LevelText.h"
#include "tessel/control/ListView.h"
#include "tessel/control/RankMark.h"
#include "tessel/dialog/DialogView.h"

namespace club::honours {
namespace {

struct BoardRow : View {
  Ui<RankMark> place{this, "place"};
  Ui<ClubRow> club{this, "club"};
  Ui<Text> effort{this, "effort"};
  Ui<Node> you{this, "you"}, stripe{this, "stripe"};

  void initView(const Value& manager) {
    const Value pid = manager["_id"];
    club->initView({{"pid", pid},
                    {"sid", manager["sid"]},
                    {"name", manager["name"]},
                    {"logo", manager["logo"]},
                    {"lvl", manager["lvl"]}});
    effort->set(manager["level"]);
    you->show(pid == PlayerInfoModel().data["_id"]);
  }
};

struct BoardView : DialogView {
  Ui<BackButton> closeBtn{this, "closeBtn"};
  Ui<Text> rank{this, "rank"}, ownName{this, "ownName"};
  Ui<LevelText> level{this, "level"};
  Ui<Text> effort{this, "effort"};
  Ui<ListView<BoardRow>> managers{this, "managers", ListLayout{.view = {900, 480}, .cell = {900, 100}}};

  void initView(const Value& board) {
    const PlayerInfoModel me;
    rank->set(board["selfRank"].num() == -1 ? Value(trans("train_rankOut")) : board["selfRank"]);
    ownName->setUserText(me.data["name"]);
    level->set("Lv", me.getLevel());
    effort->set(board["level"]);
    managers->refresh(board["top"]);
  }
};

struct BoardCtrl : CtrlOf<BoardView> {
  Value board;

  BoardCtrl() { dialogStatus.closesOnOutsideTouch = false; }
  Task<> requestData() override { board = (co_await rankTop()).val; }
  void init() override {
    view->managers->fill = [](BoardRow& row, const Value&, size_t index) {
      row.place->initView(index + 1, "ladder_rank");
      row.stripe->show(index % 2 == 1 && !row.you->isShown());
    };
  }
  void refresh() override { view->initView(board); }
};
SCREEN(EffortBoard, BoardCtrl, "Assets/MorvaneRes/Game/UI/Scene/HonorPalace/EffortBoard.prefab");

LABELS({"EffortBoardCtrl", "achievement ranking"}, {"EffortBoard/effort", "achievement level"});

}  // namespace
}  // namespace club::honours
