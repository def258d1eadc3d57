// Reports logins, new clubs and selected servers to the publisher.
#include "features/login/ProfileReporter.h"

#include <algorithm>

#include "distribute/lang_orv/PublisherProfile.h"
#include "game/account/PlayerInfoModel.h"
#include "host/Modules.h"
#include "host/NativeEvents.h"

namespace club {
namespace {

struct OrvProfileReporter : login::ProfileReporter {
  void reportLogin() override {
    const PlayerInfoModel me;
    const std::string name = me.getName();
    const bool isNamed = !name.empty() && name != "none";
    reportProfile("Login", me.getID(), isNamed ? name : me.getID(), std::max(me.getLevel(), 1),
                  me.getVipLevel(), me.getDiamond());
    natevt().trig(native::Enter_Server);
    natevt().trig(native::Enter_Game);
  }

  void reportNewClub(const Value& id) override {
    reportProfile("Login", id, id, 1, 0, firstDiamonds);
    natevt().trig(native::Enter_Server, id);
    natevt().trig(native::Enter_Game, id);
  }

  void reportServerChange(const Value& server) override {
    const Value club = server["player"], serverId = server["id"], serverName = server["name"];
    const auto push = [&](const char* operation) {
      natevt().trig(native::SDK_PushUserOp_VM, operation, club["pid"], club["name"], club["lvl"].text(),
                    serverId, serverName, serverId, serverName, 0);
    };
    push("SelectServer");
    if (club.isRecord()) push("SelectRole");
  }
};

REGISTER_MODULE(OrvProfileReporter, "ui/login/ProfileReporter", "lang_orv");

}  // namespace
}  // namespace club
