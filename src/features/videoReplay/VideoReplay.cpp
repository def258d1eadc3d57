// The list of the player's recorded matches
#include "core/Lang.h"
#include "game/AssetFinder.h"
#include "game/Screens.h"
#include "game/club/CrestView.h"
#include "game/match/PlayMatch.h"
#include "game/match/Score.h"
#include "host/Labels.h"
#include "rules/MatchConstants.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Request.h"
#include "tessel/control/ListView.h"
#include "tessel/dialog/DialogView.h"

namespace club::videoReplay {
namespace {

constexpr Endpoint videoInfo{"video/info"};
constexpr Endpoint videoReplay{"video/video", "vid"};

struct ReplayRow : View {
  Ui<Text> homeName{this, "homeName"}, awayName{this, "awayName"};
  Ui<Score> score{this, "score"};
  Ui<CrestView> homeTeamLogo{this, "homeTeamLogo"}, awayTeamLogo{this, "awayTeamLogo"};
  Ui<Image> matchIcon{this, "matchIcon"};
  Ui<Text> matchName{this, "matchName"};
  Ui<VmButton> btnReplay{this, "btnReplay"};
  Ui<Node> expired{this, "videoExpiredSymbol"};

  void initView(const Value& video) {
    const std::string category = video["cate"].text();
    matchIcon->sprite = getVideoReplayMatchTypeIcon(category);
    matchName->set(trans("videoReplay_" + category));

    const bool isAway = video["home"] == match::Ground::Away;
    // "p" is the player's side, and "o" the opponent's.
    const Value home = video[isAway ? "o" : "p"], away = video[isAway ? "p" : "o"];
    homeName->setUserText(home["name"]);
    awayName->setUserText(away["name"]);
    homeTeamLogo->initView(home["logo"]);
    awayTeamLogo->initView(away["logo"]);
    score->set(home["score"], away["score"], " : ");

    match::setUpReplayButton(*btnReplay, *expired, video["ver"],
                             [vid = video["vid"]] { return videoReplay(vid); });
  }
};

struct ReplaysView : DialogView {
  Ui<BackButton> closeBtn{this, "closeBtn"};
  Ui<ListView<ReplayRow>> matches{this, "scrollView"};
};

struct ReplaysCtrl : CtrlOf<ReplaysView> {
  void onEnterScene() override { whileShown.run(load()); }

  Task<> load() {
    const Reply videos = co_await videoInfo();
    if (videos.success) view->matches->refresh(videos.val["list"]);
  }
};
SCREEN(VideoReplay, ReplaysCtrl, "Assets/MorvaneRes/Game/UI/Scene/VideoReplay/VideoReplayBoard.prefab");

LABELS({"VideoReplayCtrl", "replays"}, {"VideoReplayBoard/scrollView", "saved matches"},
       {"VideoReplayBoard/homeName", "home"}, {"VideoReplayBoard/awayName", "visitors"});

}  // namespace
}  // namespace club::videoReplay
