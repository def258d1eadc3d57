// Reports players' milestones and profiles to the publisher's tracking services.
#include <algorithm>

#include "distribute/sdk_orv_android/SdkHandlers.h"
#include "host/NativeEvents.h"
#include "host/Task.h"
#include "libs/Debug.h"
#include "tessel/StoreKeys.h"

namespace club {
namespace {

struct Milestone {
  const char* message;
  const char* tokens[2] = {};
};
constexpr Milestone milestones[] = {
    {"Install_Game_Completed", {"ADJUST_INSTALL_Android"}},
    {"Update_Game_Check", {"ADJUST_UPDATE_CHECK_Android"}},
    {"Update_Game_Completed", {"ADJUST_UPDATE_COMPLETED_Android"}},
    {"Enter_Server", {"ADJUST_ENTER_SERVER_Android"}},
    {"Enter_Game", {"ADJUST_ENTER_GAME_Android"}},
    {"Create_Role", {"ADJUST_CREATE_ROLE_Android", "FB_Complete_Registration_A"}},
    {"Complete_Tutorial", {"ADJUST_COMPLETE_BEGINNER_GUIDE_Android", "FB_Tutorials_Completed_A"}},
    {"Enter_Into_Store", {"ADJUST_ENTER_SHOP_Android"}},
};
constexpr const char* levelTokens[] = {"LevelUp_Android", "FBLevelUp_A"};
constexpr int toldLevels[] = {5, 10, 15, 20, 25, 30, 40, 50, 60, 70, 80, 90, 100};

constexpr std::string_view testServers[] = {"0", "1", "2", "3", "4"};
constexpr std::string_view noNames[] = {"", "nil", "none"};
constexpr double firstDiamonds = 200;

Value pushProfile(const Args& profile) {
  const std::vector<Value>& line = profile;
  echo(line);
  const auto among = [](const auto& texts, const Value& value) {
    return std::ranges::find(texts, value.text()) != std::end(texts);
  };
  if (among(testServers, profile[4]) || among(noNames, profile[2])) return {};
  Args all(profile.begin(), profile.end());
  all.resize(10);
  for (const size_t amount : {8, 9}) all.at(amount) = profile[amount].num();
  return natevt().send("SDK_PushUserOp", all);
}

void push(const Value& operation, const Value& id, const Value& name, const Value& level, const Value& vip,
          const Value& diamonds) {
  const Value server = stored::CurrentServer.get(), sid = server["id"], place = server["name"];
  pushProfile({operation, id, name, level, sid, place, sid, place, vip, diamonds});
}

void tell(const Value& token) {
  const Value player = stored::PlayerInfo.get();
  if (player.isAbsent() && stored::CurrentServer.get().isAbsent())
    natevt().trig(native::SDK_PelloryADReport, token);
  else
    push(token, player["_id"], player["name"], player["lvl"].text(), player["vip"]["lvl"], player["d"]);
}

void reportMilestone(const Milestone& milestone, const Value& newClubId) {
  for (const char* token : milestone.tokens)
    if (token && newClubId.isAbsent())
      tell(token);
    else if (token)
      push(token, newClubId, newClubId, 1, 0, firstDiamonds);
}

void tellLevels(int before, int now) {
  for (const int level : toldLevels)
    if (level > before && level <= now)
      for (const std::string token : levelTokens) tell(token + '_' + std::to_string(level));
}

Task<> watchLevel() {
  int before = 0;
  while (true) {
    const Value player = stored::PlayerInfo.get();
    if (const int now = player["lvl"].toint(); now > 0) {
      if (before > 0 && now > before) {
        push("Lvlup", player["_id"], player["name"], now, player["vip"]["lvl"], player["d"]);
        tellLevels(before, now);
      }
      before = now;
    }
    co_await nextFrame();
  }
}

void load() {
  natevt().reg(native::SDK_PushUserOp_VM, pushProfile);
  natevt().reg(native::AdjustReport, [](const Args& given) -> Value {
    tell(given[0]);
    return {};
  });
  natevt().reg(native::Level_Up_Report, [](const Args& given) -> Value {
    tellLevels(given[0].toint(), given[1].toint());
    return {};
  });
  for (const Milestone& milestone : milestones)
    natevt().reg(milestone.message, [&milestone](const Args& given) -> Value {
      reportMilestone(milestone, given[0]);
      return {};
    });
  launch(watchLevel());
}

REGISTER(SdkHandlers, {load});

}  // namespace
}  // namespace club
