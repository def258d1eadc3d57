#include "features/login/ProfileReport.h"

#include "game/account/PlayerInfoModel.h"
#include "host/Modules.h"
#include "host/NativeEvents.h"
#include "host/Session.h"

namespace club::login {
namespace {

constexpr const char* unnamed = "none";

struct Used {
  std::shared_ptr<ProfileReport> report = modules().make<ProfileReport>("ui/login/ProfileReport");
};

REGISTER_MODULE(ProfileReport, "ui/login/ProfileReport");

}  // namespace

ProfileReport& profileReport() { return *service<Used>().report; }

void ProfileReport::entered() {
  const PlayerInfoModel me;
  const Value server = stored::CurrentServer.get();
  const std::string name = me.getName();
  natevt().trig(native::SDK_PushUserOp, "Login", me.getID(), name.empty() ? unnamed : name, me.getLevel(),
                server["id"], server["name"], me.getDiamond());
}

void ProfileReport::reportNewClub(const Value& id) {
  const Value server = stored::CurrentServer.get();
  natevt().trig(native::SDK_PushUserOp, "Login", id, unnamed, 1, server["id"], server["name"], 0);
}

}  // namespace club::login
