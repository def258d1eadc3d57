// The numbers of tasks, messages and rewards that are waiting for the player. The server sends them with its
// replies:
//
//   label->set(ReqEventModel::getInfo("friendReq"));
//   whileShown.on(ReqEventModel::allUpdated, [this] { showRequests(); });
#pragma once

#include <algorithm>
#include <string_view>

#include "core/EventSystem.h"
#include "libs/Value.h"

namespace club::ReqEventModel {

// All states are numbers, except `activity`, which is a record.
inline constexpr std::string_view states[] = {
    "reward",      "email",        "letter",         "letterUnReceive",     "honor",
    "honorReward", "letterOpen",   "letterUnread",   "letterFinish",        "friend",
    "friendSp",    "friendReq",    "friendAcp",      "friendMatch",         "questLimit",
    "leagueLimit", "ladderRecord", "activity",       "lotteryStake",        "freeGacha",
    "team",        "msgPlayer",    "msgGuild",       "guildSign",           "guildChlg",
    "guildWar",    "guildRequest", "arenaHonor",     "arenaZone",           "specific",
    "peak",        "transport",    "transportApply", "transportLog",        "peakDailyTask",
    "peakRecord",  "item",         "medal",          "BeginnerCarnivalSelf"};

class Key {
 public:
  consteval Key(const char* key) : key_(key) {
    if (std::ranges::find(states, key_) == std::end(states)) throw "the server pushes no such state";
  }
  constexpr operator std::string_view() const { return key_; }

 private:
  std::string_view key_;
};

// Sent after every reply from the server, even if no state has changed
inline constexpr Event<> allUpdated{"ReqEventModel"};

Value getInfo(Key key);

}  // namespace club::ReqEventModel
