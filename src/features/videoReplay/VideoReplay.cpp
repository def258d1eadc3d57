// The matches that the server has kept for the player. Each can be watched again, as long as this client
// still plays it the same.
#include "core/Lang.h"
#include "emulator/Version.h"
#include "game/club/CrestView.h"
#include "game/match/PlayMatch.h"
#include "game/requests/Match.h"
#include "host/Words.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ListView.h"
#include "tessel/dialog/DialogView.h"

namespace club::videoReplay {
namespace {

enum class HomeAwayType { AWAY, HOME, NEUTRAL };  // as the server has it in `home`

struct VideoReplayItemView : View {
  Ui<Text> homeName{this, "homeName"}, awayName{this, "awayName"}, score{this, "score"};
  Ui<CrestView> homeTeamLogo{this, "homeTeamLogo"}, awayTeamLogo{this, "awayTeamLogo"};
  Ui<Image> matchIcon{this, "matchIcon"};
  Ui<Text> matchName{this, "matchName"};
  Ui<VmButton> replayButton{this, "btnReplay"};
  Ui<Node> videoExpiredSymbol{this, "videoExpiredSymbol"};

  void initView(const Value& video);
};

// The home side stands on the left.
void VideoReplayItemView::initView(const Value& video) {
  const std::string category = video["cate"].text(), nameKey = "videoReplay_" + category;
  matchIcon->sprite = resources().loadRes(
      "Assets/MorvaneRes/Game/UI/Scene/VideoReplay/Images/MatchTypeIcon/" + category + "Icon.png");
  matchName->set(trans(nameKey));

  const bool isAway = video["home"] == static_cast<int>(HomeAwayType::AWAY);
  const Value left = video[isAway ? "o" : "p"], right = video[isAway ? "p" : "o"];
  homeName->say(left["name"]);
  awayName->say(right["name"]);
  homeTeamLogo->initView(left["logo"]);
  awayTeamLogo->initView(right["logo"]);
  score->set(left["score"].text() + " : " + right["score"].text());

  const bool isExpired = video["ver"].num() != emulator::coreGameVer;
  replayButton->show(!isExpired);
  videoExpiredSymbol->show(isExpired);
}

struct VideoReplayView : DialogView {
  Ui<VmButton> closeBtn{this, "closeBtn"};
  Ui<ListView<VideoReplayItemView>> scrollView{this, "scrollView"};
};
REGISTER_VIEW(VideoReplayView, "ui/scene/videoReplay/VideoReplayView",
              "Assets/MorvaneRes/Game/UI/Scene/VideoReplay/VideoReplayBoard.prefab");

class VideoReplayCtrl : public CtrlOf<VideoReplayView> {
  void init() override {
    view->closeBtn->onClick([this] { view->close(); });
    view->scrollView->fill = [](VideoReplayItemView& row, const Value& video) {
      row.replayButton->onClick(
          [video] { launch(match::replay(req::videoReplay(video["vid"]), video["ver"])); });
    };
  }
  void onEnterScene() override { shown.run(list()); }

  Task<> list() {
    const Reply videos = co_await req::videoInfo();
    if (videos.success) view->scrollView->refresh(videos.val["list"]);
  }
};
REGISTER_MODULE(VideoReplayCtrl, "ui/controllers/videoReplay/VideoReplayCtrl");

WORDS({"VideoReplayCtrl", "replays"});

}  // namespace
}  // namespace club::videoReplay
