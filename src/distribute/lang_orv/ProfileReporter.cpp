// Reports logins, new clubs and selected servers to the publisher.
#include "features/login/ProfileReporter.h"

#include <algorithm>

#include "game/account/PlayerInfoModel.h"
#include "host/Modules.h"
#include "host/NativeEvents.h"

namespace club {
namespace {

constexpr double firstDiamonds = 200;  // reported for new clubs, whose balance isn't known yet

// The publisher expects the server's id and name twice.
void pushProfile(const Value& id, const Value& name, int level, int vip, double diamonds) {
  const Value server = stored::CurrentServer.get(), serverId = server["id"], serverName = server["name"];
  natevt().trig(native::SDK_PushUserOp_VM, "Login", id, name, level, serverId, serverName, serverId,
                serverName, vip, diamonds);
}

struct OrvProfileReporter : login::ProfileReporter {
  void reportLogin() override {
    const PlayerInfoModel me;
    const std::string name = me.getName();
    const bool isNamed = !name.empty() && name != "none";
    pushProfile(me.getID(), isNamed ? name : me.getID(), std::max(me.getLevel(), 1), me.getVipLevel(),
                me.getDiamond());
    natevt().trig(native::Enter_Server);
    natevt().trig(native::Enter_Game);
  }

  void reportNewClub(const Value& id) override {
    pushProfile(id, id, 1, 0, firstDiamonds);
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
