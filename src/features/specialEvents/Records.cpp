// Managers who have won a special event's challenge, with their line-ups and replays
#include "features/specialEvents/SpecialEvents.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/club/CrestView.h"
#include "game/match/PlayMatch.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/refill.h"
#include "tessel/dialog/DialogView.h"

namespace club::specialEvents {
namespace {

struct RecordItem : View {
  Ui<CrestView> logo{this, "logo"};
  Ui<Text> name{this, "name"};
  Ui<VmButton> formationBtn{this, "formationBtn"}, videoBtn{this, "videoBtn"};

  void initView(const Value& record) {
    logo->initView(record["logo"]);
    name->setUserText(record["name"]);
  }
};

struct RecordsView : DialogView {
  Ui<Node> weakest{this, "weakest"}, latest{this, "latest"};
  Ui<BackButton> closeBtn{this, "closeBtn"};
};

Task<> showLineUp(Value record, Value matchId) {
  const Value pid = record["pid"], sid = record["sid"];
  const Reply team = co_await specificViewTeam(pid, sid, record["ptid"], matchId);
  if (team.success) go(Profile, team.val, pid, sid, pid == PlayerInfoModel().getID(), matchId);
}

Task<> watch(Value record) {
  const Reply video = co_await specificVideo(record["vid"]);
  if (video.success) co_await match::replay(video.val, video.val["version"]);
}

struct RecordsCtrl : CtrlOf<RecordsView> {
  void refresh() override {
    const Value records = Challenge{Records.read(args)}.records(), weakest = records["minPower"];
    // There is only room for one manager, so the place stays empty if the server sends several.
    show(*view->weakest, weakest.size() == 1 ? weakest : Value());
    show(*view->latest, records["latest"]);
  }
  void show(Node& parent, const Value& records) {
    refill<RecordItem>(parent, records,
                       [matchId = Value(Records.read(args))](RecordItem& item, const Value& record) {
                         item.initView(record);
                         item.formationBtn->onClick([=] { launch(showLineUp(record, matchId)); });
                         item.videoBtn->onClick([=] { launch(watch(record)); });
                       });
  }
};
SCREEN(Records, RecordsCtrl, "Assets/MorvaneRes/Game/UI/Scene/SpecialEvents/SpecialEventsRecord.prefab");

LABELS({"SpecialEventsRecordCtrl", "winners"}, {"formationBtn", "line-up"},
       {"weakest", "won with the lowest power"});

}  // namespace
}  // namespace club::specialEvents
