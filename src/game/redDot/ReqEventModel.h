// The numbers of tasks, messages and rewards that are waiting for the player. The server sends them with its
// replies:
//
//   label->set(ReqEventModel::getInfo("friendReq"));
//   whileShown.on(ReqEventModel::changed("friendReq"), [this] { showRequests(); });
#pragma once

#include <algorithm>
#include <string_view>

#include "core/EventSystem.h"
#include "libs/Value.h"

namespace club::ReqEventModel {

class PushedStateName {
 public:
  consteval PushedStateName(const char* key) : size_(prefix.size() + std::string_view(key).size()) {
    std::ranges::copy(std::string_view(key), std::ranges::copy(prefix, text_).out);
  }
  constexpr std::string_view event() const { return {text_, size_}; }
  constexpr std::string_view key() const { return event().substr(prefix.size()); }

 private:
  static constexpr std::string_view prefix = "ReqEventModel_";
  char text_[40] = {};
  size_t size_;
};

// All states are numbers, except `activity`, which is a record.
inline constexpr PushedStateName states[] = {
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
  consteval Key(const char* key)
      : state_(std::ranges::find(states, std::string_view(key), &PushedStateName::key)) {
    if (state_ == std::end(states)) throw "the server pushes no such state";
  }
  constexpr const PushedStateName* operator->() const { return state_; }

 private:
  const PushedStateName* state_;
};

// Sent after every reply from the server, even if the number hasn't changed
consteval Event<> changed(Key key) { return {key->event()}; }
inline constexpr Event<> allUpdated{"ReqEventModel"};

Value getInfo(Key key);

}  // namespace club::ReqEventModel
