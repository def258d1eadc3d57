// Notices for all players, and the banners on the home screen
#include <algorithm>

#include "trial/Serve.h"
#include "trial/activities/Activities.h"
#include "trial/home/News.h"
#include "trial/mail/Mail.h"

namespace club {
namespace {

constexpr std::string_view powerTarget = "PowerTarget";
constexpr std::string_view advertisedKinds[] = {"QuizLottery", powerTarget, "LuckWheel", "WorldBoss"};
constexpr const char* advertisedDraw = "B1";

Value notices() {
  return Value::list(
      {{{"title", "Welcome"},
        {"body",
         "Forty managers share this league, and each of them has lost his first match. Play the story, "
         "answer your letters, and come back tomorrow: clubs are made of such days."}},
       {{"title", "A Word on the Wall"},
        {"body", std::string("Somebody has painted a word on the harbour wall: ") + giftCode +
                     ". Enter it as a gift code in the menu, and look into your mail."}},
       {{"title", "Opening Hours"},
        {"body",
         "Lunch is served from 12:00 to 14:00, dinner from 18:00 to 20:00. The arena pays every two hours, "
         "and its season lasts two weeks. The Talmira League and the associations' wars don't let you wait: "
         "here they begin a minute after the sign-up, and take a quarter of an hour and half an hour."}}});
}

SERVE([](const TrialClub&, GameServer& server) {
  server.on("device/bulletin", [](const Value&) -> Value { return {{"bulletin", notices()}}; });
});

}  // namespace

Value banners(const TrialClub& club) {
  const Value rows = Value::list({{{"type", "Draw"},
                                   {"id", 1},
                                   {"bannerJump", "Gacha"},
                                   {"jumpPosition", advertisedDraw},
                                   {"bannerTip", "New Faces"}}});
  const auto& activities = registeredEntries<ServerActivity>();
  for (const std::string_view kind : advertisedKinds) {
    const auto activity = std::ranges::find(activities, kind, &ServerActivity::kind);
    if (activity == activities.end() || !isActive(club, activity->kind) || activity->record(club).isAbsent())
      continue;
    rows.push({{"type", activity->kind},
               {"id", 1},
               {"bannerJump", kind == powerTarget ? activity->kind : "Activity"},
               {"bannerTip", activity->name}});
  }
  return rows;
}

}  // namespace club
