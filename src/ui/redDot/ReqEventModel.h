// What waits for the player, as the server tells with every reply: the numbers behind the red dots.
//
//   shown.on<&MenuBar::showEmail>(ReqEventModel::changed("email"));
//   emailDot->show(ReqEventModel::getInfo("email").num() > 0);
#pragma once

#include <algorithm>
#include <string_view>

#include "core/EventSystem.h"
#include "libs/Value.h"

namespace club::ReqEventModel {

// One of them, by its key, and the name of the event that tells of it.
class PushedState {
 public:
  consteval PushedState(const char* key) : size_(prefix.size() + std::string_view(key).size()) {
    std::ranges::copy(std::string_view(key), std::ranges::copy(prefix, text_).out);
  }
  constexpr std::string_view event() const { return {text_, size_}; }
  constexpr std::string_view key() const { return event().substr(prefix.size()); }

 private:
  static constexpr std::string_view prefix = "ReqEventModel_";
  char text_[40] = {};
  size_t size_;
};

// All are numbers but `activity`, a record.
inline constexpr PushedState states[] = {
    "reward",      "email",        "letter",         "letterUnReceive",     "honor",
    "honorReward", "letterOpen",   "letterUnread",   "letterFinish",        "friend",
    "friendSp",    "friendReq",    "friendAcp",      "friendMatch",         "questLimit",
    "leagueLimit", "ladderRecord", "activity",       "lotteryStake",        "freeGacha",
    "team",        "msgPlayer",    "msgGuild",       "guildSign",           "guildChlg",
    "guildWar",    "guildRequest", "arenaHonor",     "arenaZone",           "specific",
    "peak",        "transport",    "transportApply", "transportLog",        "peakDailyTask",
    "peakRecord",  "item",         "medal",          "BeginnerCarnivalSelf"};

// A key that the server doesn't know does not compile.
consteval Event<> changed(std::string_view key) {
  return {std::ranges::find(states, key, &PushedState::key)->event()};
}

Value getInfo(std::string_view key);  // absent before the first reply

}  // namespace club::ReqEventModel
