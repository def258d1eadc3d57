// Guilds, and the player's own one. A single record holds that: whoever shows it sees every change.
//
//   view->initView(own());
//   shown.on(Changed, [this] { view->initView(own()); });
#pragma once

#include <string>

#include "core/AccountConstants.h"
#include "core/EventSystem.h"
#include "game/AssetFinder.h"
#include "tessel/Request.h"

namespace club::guild {

inline constexpr Event<> Changed{"Guild_Changed"};  // all but the members
inline constexpr Event<> Joined{"Guild_Joined"};    // somebody whom an officer let in

using namespace GuildRole;
std::string roleName(const Value& authority);  // of a member; "" for who is none

// Any guild, as everybody may know it
struct Guild {
  Value record;

  bool exists() const { return record["isExsit"].isTrue(); }
  Value id() const { return record[record.has("gid") ? "gid" : "_id"]; }
  Value name() const { return record["name"]; }
  std::string logo() const { return getGuildLogo(record["eid"]); }
  Value notice() const { return record["msg"]; }
  Value power() const { return record["power"]; }
  Value activity() const { return record["cumulativeTotalLastThreeDay"]; }
  Value bestWar() const { return record["bestWar"]; }  // {level, rank, sucCnt, capCnt, seiCnt}; or empty

  int members() const { return record["memberNum"].toint(); }
  std::string memberCountText() const;                          // 12/40
  Value lowestLevel() const { return record["minPlayerLvl"]; }  // of who may join
  bool acceptsEveryone() const {
    return record["requestAcceptType"].num() == 1;
  }  // without asking an officer
  std::string joinRuleText() const;
};

struct OwnGuild : Guild {
  Value member;  // the player in it
  bool showsWarInvitation = false;

  Value manager() const { return member["_id"]; }  // the player's id
  int role() const { return member["authority"].toint(); }
  bool isLeader() const { return role() == Leader || role() == ViceLeader; }  // by the player, or with him

  // What wars are paid with
  double contribution() const { return record["cumulativeTotal"].num(); }
  void setContribution(double total) const;
};
OwnGuild own();

// Whether the server has done what an officer or a member asked for
inline bool isDone(const Reply& reply) { return reply.success && reply.val["ok"].isTrue(); }

// To the own guild, or to find one: what `EnterGuild` does. False if the server didn't tell.
Task<bool> enter();

}  // namespace club::guild
