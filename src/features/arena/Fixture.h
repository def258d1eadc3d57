// Shows clubs and matches of the Talmira League.
//
//   Task<> requestData() override { co_await ensureClubsAndCalendarLoaded(); }
//   showClubName(*name, match["t1"]["id"]);
//   time->set(kickOffText("semi", 1));
#pragma once

#include "game/club/CrestView.h"
#include "game/match/Score.h"
#include "tessel/View.h"

namespace club::arena {

Task<> ensureClubsAndCalendarLoaded();
Value findClub(const Value& id);  // {name, logo}
Color clubNameColor(const Value& id);
void showClubName(Text& text, const Value& id);
Value kickOff(const Value& stage, int roundOrLeg);  // absent if the server sends no time
std::string kickOffText(const Value& stage, int roundOrLeg);

std::string roundName(const Value& stage, int number, bool isOnlyRound = false);  // "Semi-final Round 2"

inline constexpr const char* knockoutStages[] = {"16to8", "8to4", "semi", "final"};
Value matchesIn(const Value& board);  // `board` is a reply to `playerArenaScheduleBoard`

Value homeSide(const Value& match);
Value awaySide(const Value& match);
bool wentToPenalties(const Value& match);

struct FixtureView : View {
  Ui<CrestView> homeLogo{this, "homeLogo"}, visitLogo{this, "visitLogo"};
  Ui<Text> homeName{this, "homeName"};
  Ui<Score> score{this, "score"};
  Ui<Text> visitName{this, "visitName"};
  Ui<VmButton> video{this, "video"};

  void initView(const Value& match);
};

}  // namespace club::arena
