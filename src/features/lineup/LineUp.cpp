// The editor for the club's normal line-ups
#include "features/lineup/LineUpCtrl.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/redDot/ReqEventModel.h"
#include "game/requests/Shared.h"
#include "host/Labels.h"

namespace club::lineup {
using namespace team;

namespace {

struct OwnLineUpCtrl : LineUpCtrl {
  // Discards unsaved changes if the line-ups have changed on the server.
  Task<> requestData() override {
    if (ReqEventModel::getInfo("team").num() <= 0) co_return;
    const Reply reply = co_await req::teamIndex();
    if (!reply.val["teams"].isRecord()) co_return;
    PlayerTeamsModel::initFrom(reply.val["teams"]);
    PlayerCardsMapModel().updateLocks(reply.val["lock"]);
    savedState = std::make_shared<LineUpEditor>();
  }
};

SCREEN(LineUp, OwnLineUpCtrl, "Assets/MorvaneRes/Game/UI/Scene/Formation/FormationPage.prefab");

LABELS({"FormationPageCtrl", "line-up"});

}  // namespace
}  // namespace club::lineup
