// Reports new clubs to this edition's publisher.
#include "features/founding/NameCreation.h"

#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"

namespace club::founding {
namespace {

struct OrvNameCreationCtrl : NameCreationCtrl {
  void reportClubFounded() override {
    const PlayerInfoModel me;
    const Value server = stored::CurrentServer.get(), id = server["id"], name = server["name"];
    // The publisher expects the server's id and name twice.
    natevt().trig(native::SDK_PushUserOp_VM, "Create", me.getID(), me.getName(), me.getLevel(), id, name, id,
                  name, me.getVipLevel(), me.getDiamond());
    natevt().trig(native::Create_Role);
  }
  void onFounded() override {
    const PlayerInfoModel me;
    natevt().trig(native::SDK_ShowPlatform, stored::ChannelUserId.get(), me.getSID(), me.getID(),
                  me.getName(), me.getLevel());
  }
};

REGISTER_MODULE(OrvNameCreationCtrl, NameCreation.path, "lang_orv");

}  // namespace
}  // namespace club::founding
