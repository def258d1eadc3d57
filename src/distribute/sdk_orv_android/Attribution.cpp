// Reports players' milestones and profiles to the publisher's tracking services.
#include <algorithm>

#include "distribute/lang_orv/PublisherProfile.h"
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
    {native::Install_Game_Completed, {"ADJUST_INSTALL_Android"}},
    {native::Update_Game_Check, {"ADJUST_UPDATE_CHECK_Android"}},
    {native::Update_Game_Completed, {"ADJUST_UPDATE_COMPLETED_Android"}},
    {native::Enter_Server, {"ADJUST_ENTER_SERVER_Android"}},
    {native::Enter_Game, {"ADJUST_ENTER_GAME_Android"}},
    {native::Create_Role, {"ADJUST_CREATE_ROLE_Android", "FB_Complete_Registration_A"}},
    {native::Complete_Tutorial, {"ADJUST_COMPLETE_BEGINNER_GUIDE_Android", "FB_Tutorials_Completed_A"}},
    {native::Enter_Into_Store, {"ADJUST_ENTER_SHOP_Android"}},
};
constexpr const char* levelTokens[] = {"LevelUp_Android", "FBLevelUp_A"};
constexpr int reportedLevels[] = {5, 10, 15, 20, 25, 30, 40, 50, 60, 70, 80, 90, 100};

constexpr std::string_view testServers[] = {"0", "1", "2", "3", "4"};
constexpr std::string_view noNames[] = {"", "nil", "none"};

// The positions in a profile: see `reportProfile`.
constexpr size_t nameIndex = 2, serverIdIndex = 4, vipLevelIndex = 8, diamondsIndex = 9, profileLength = 10;

Value pushProfile(const Args& profile) {
  echo(profile);
  const auto isAmong = [](const auto& texts, const Value& value) {
    return std::ranges::find(texts, value.text()) != std::end(texts);
  };
  if (isAmong(testServers, profile[serverIdIndex]) || isAmong(noNames, profile[nameIndex])) return {};
  Args completeProfile(profile.begin(), profile.end());
  completeProfile.resize(profileLength);
  for (const size_t amountIndex : {vipLevelIndex, diamondsIndex})
    completeProfile.at(amountIndex) = profile[amountIndex].num();
  return natevt().send(native::SDK_PushUserOp, completeProfile);
}

void reportToken(const Value& token) {
  const Value player = stored::PlayerInfo.get();
  if (player.isAbsent() && stored::CurrentServer.get().isAbsent())
    natevt().trig(native::SDK_PelloryADReport, token);
  else
    reportProfile(token, player["_id"], player["name"], player["lvl"].text(), player["vip"]["lvl"],
                  player["d"]);
}

void reportMilestone(const Milestone& milestone, const Value& newClubId) {
  for (const char* token : milestone.tokens)
    if (token && newClubId.isAbsent())
      reportToken(token);
    else if (token)
      reportProfile(token, newClubId, newClubId, 1, 0, firstDiamonds);
}

void reportLevels(int oldLevel, int newLevel) {
  for (const int level : reportedLevels)
    if (level > oldLevel && level <= newLevel)
      for (const std::string token : levelTokens) reportToken(token + '_' + std::to_string(level));
}

Task<> watchLevel() {
  int oldLevel = 0;
  while (true) {
    const Value player = stored::PlayerInfo.get();
    if (const int newLevel = player["lvl"].toint(); newLevel > 0) {
      if (oldLevel > 0 && newLevel > oldLevel) {
        reportProfile("Lvlup", player["_id"], player["name"], newLevel, player["vip"]["lvl"], player["d"]);
        natevt().trig(native::Level_Up_Report, oldLevel, newLevel);
      }
      oldLevel = newLevel;
    }
    co_await nextFrame();
  }
}

void load() {
  natevt().reg(native::SDK_PushUserOp_VM, pushProfile);
  natevt().reg(native::AdjustReport, [](const Args& arguments) { reportToken(arguments[0]); });
  natevt().reg(native::Level_Up_Report,
               [](const Args& arguments) { reportLevels(arguments[0].toint(), arguments[1].toint()); });
  for (const Milestone& milestone : milestones)
    natevt().reg(milestone.message,
                 [&milestone](const Args& arguments) { reportMilestone(milestone, arguments[0]); });
  launch(watchLevel());
}

REGISTER(SdkHandlers, {load});

}  // namespace
}  // namespace club
