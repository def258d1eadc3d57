// Tells the publisher how many diamonds players earn and spend.
#include <ctime>

#include "distribute/sdk_orv_android/SdkHandlers.h"
#include "game/account/LoginId.h"
#include "game/account/PlayerInfoModel.h"
#include "host/Host.h"
#include "host/NativeEvents.h"
#include "libs/Durations.h"
#include "libs/Json.h"

namespace club {
namespace {

constexpr double publishersTimeOffset = 8 * secondsPerHour;  // from UTC

std::string publishersTime(const char* pattern) {
  const auto moment = static_cast<std::time_t>(host().time.unixTime + publishersTimeOffset);
  std::tm fields{};
  gmtime_r(&moment, &fields);
  char text[16];
  return {text, std::strftime(text, sizeof text, pattern, &fields)};
}

void reportEconomy(const Args& arguments) {
  const Value entry = {
      {"family", ""},
      {"currency", arguments[0]},
      {"amount", arguments[1].num()},
      {"value", arguments[2].num()},
      {"kingdom", arguments[3]},
      {"phylum", arguments[4]},
      {"classfield", arguments[5]},
      {"genus", arguments[6]},
      {"economyDate", publishersTime("%Y-%m-%d")},
      {"economyTime", publishersTime("%H:%M:%S")},
      {"extra", "download_from:" + natevt().trig(native::SDK_GetChannel).text() +
                    ",user_level:" + std::to_string(PlayerInfoModel().getLevel())},
      {"udid", natevt().trig(native::GetUDID)},
      {"roleid", morvid()},
  };
  if (!entry.has("udid")) entry.set("udid", morvid());
  natevt().trig(native::SDK_PelloryBIReport, "Economy", toJson(entry));
}

REGISTER(SdkHandlers, {[] {
           natevt().reg(native::HasOrvSDK, [] { return true; });
           natevt().reg(native::PelloryBISendEconomy, reportEconomy);
         }});

}  // namespace
}  // namespace club
