// The player's own guild. One record holds it: whoever shows it sees every change.
//
//   view->initView(own().base());
//   shown.on(Changed, [this] { view->initView(own().base()); });
#pragma once

#include <string>

#include "core/EventSystem.h"
#include "tessel/Request.h"

namespace club::guild {

inline constexpr Event<> Changed{"Guild_Changed"};  // all but the members
inline constexpr Event<> Joined{"Guild_Joined"};    // somebody whom an officer let in

inline constexpr int Leader = 1, ViceLeader = 2, Officer = 3, Member = 4;  // roles
std::string roleName(const Value& authority);                              // of a member; "" for who is none

inline constexpr int mostMembers = 40;
std::string memberCount(const Value& guild);  // 12/40

// As the server tells it: {base, member, guildWarTip}
struct Guild {
  Value record;

  Value base() const { return record["base"]; }
  bool exists() const { return base()["isExsit"].truth(); }
  Value id() const { return base()["gid"]; }
  Value manager() const { return record["member"]["_id"]; }  // the player's id
  int role() const { return record["member"]["authority"].toint(); }
  bool isLed() const { return role() == Leader || role() == ViceLeader; }  // by the player, or with him

  // What wars are paid with
  double contribution() const { return base()["cumulativeTotal"].num(); }
  void setContribution(double total) const;
};
Guild own();

// Whether the server has done what an officer or a member asked for
inline bool isDone(const Reply& reply) { return reply.success && reply.val["ok"].truth(); }

// To the own guild, or to find one: what `EnterGuild` does. False if the server didn't tell.
Task<bool> enter();

}  // namespace club::guild
