// The clubs of the player's season, and a row that shows a match in lists.
//
//   Task<> aheadRequest() override { co_await loadClubs(); }
//   showClubName(*name, match["t1"]["id"]);
//   time->set(formatTimestamp("calendar_time4", kickOff("semi", 1)));
#pragma once

#include "game/club/CrestView.h"
#include "tessel/View.h"

namespace club::arena {

Task<> loadClubs();                    // does nothing if the clubs are already loaded
Value findClub(const Value& id);       // {name, logo}
Color clubNameColor(const Value& id);  // highlights the player's club
void showClubName(Text& text, const Value& id);
Value kickOff(const Value& stage, int number);  // time of a round or leg (`number`, from 1), or absent

std::string roundName(const Value& stage, int number, bool isOnlyOne = false);  // "Semi-final Round 2"

inline constexpr const char* knockoutStages[] = {"16to8", "8to4", "semi", "final"};
Value ownMatches(const Value& board);  // all matches; `board` is {group, out}

Value homeClub(const Value& match);  // the server calls the sides `t1` and `t2`
Value awayClub(const Value& match);
bool hadPenaltyShootOut(const Value& match);

struct FixtureView : View {
  Ui<CrestView> homeLogo{this, "homeLogo"}, visitLogo{this, "visitLogo"};
  Ui<Text> homeName{this, "homeName"}, score{this, "score"}, visitName{this, "visitName"};
  Ui<VmButton> video{this, "video"};

  void initView(const Value& match);
};

}  // namespace club::arena
