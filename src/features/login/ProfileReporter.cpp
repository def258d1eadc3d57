#include "features/login/ProfileReporter.h"

#include "game/account/PlayerInfoModel.h"
#include "host/Modules.h"
#include "host/NativeEvents.h"
#include "host/Session.h"

namespace club::login {
namespace {

constexpr const char* unnamed = "none";

struct ReporterService {
  std::shared_ptr<ProfileReporter> reporter = modules().make<ProfileReporter>("ui/login/ProfileReporter");
};

REGISTER_MODULE(ProfileReporter, "ui/login/ProfileReporter");

}  // namespace

ProfileReporter& profileReporter() { return *service<ReporterService>().reporter; }

void ProfileReporter::reportLogin() {
  const PlayerInfoModel me;
  const Value server = stored::CurrentServer.get();
  const std::string name = me.getName();
  natevt().trig(native::SDK_PushUserOp, "Login", me.getID(), name.empty() ? unnamed : name, me.getLevel(),
                server["id"], server["name"], me.getDiamond());
}

void ProfileReporter::reportNewClub(const Value& id) {
  const Value server = stored::CurrentServer.get();
  natevt().trig(native::SDK_PushUserOp, "Login", id, unnamed, 1, server["id"], server["name"], 0);
}

}  // namespace club::login
