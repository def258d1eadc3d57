// Reports new clubs to this edition's publisher.
#include "features/founding/NameCreation.h"

#include "distribute/lang_orv/PublisherProfile.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"

namespace club::founding {
namespace {

struct OrvNameCreationCtrl : NameCreationCtrl {
  void reportClubFounded() override {
    const PlayerInfoModel me;
    reportProfile("Create", me.getID(), me.getName(), me.getLevel(), me.getVipLevel(), me.getDiamond());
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
