// Guilds, which the game's texts call associations
//
//   view->initView(ownGuild());
//   whileShown.on(Changed, [this] { view->initView(ownGuild()); });
#pragma once

#include <string>

#include "core/EventSystem.h"
#include "game/AssetFinder.h"
#include "rules/AccountConstants.h"
#include "tessel/Request.h"

namespace club::guild {

inline constexpr Event<> Changed{"Guild_Changed"};
inline constexpr Event<> ApplicantAccepted{"Guild_Joined"};

std::string roleName(const Value& authority);

struct Guild {
  Value record;

  bool exists() const { return record["isExsit"].isTruthy(); }
  Value id() const { return record[record.has("gid") ? "gid" : "_id"]; }
  Value name() const { return record["name"]; }
  std::string logo() const { return getGuildLogo(record["eid"]); }
  Value notice() const { return record["msg"]; }
  Value power() const { return record["power"]; }
  Value activity() const { return record["cumulativeTotalLastThreeDay"]; }
  // {level, rank, sucCnt: battles won, capCnt: posts captured, seiCnt: attacks won}
  Value bestWar() const { return record["bestWar"]; }

  int memberCount() const { return record["memberNum"].toint(); }
  std::string memberCountText() const;  // "12/40"
  Value minLevelToJoin() const { return record["minPlayerLvl"]; }
  bool admitsWithoutApproval() const { return record["requestAcceptType"].num() == 1; }
  std::string approvalRuleText() const;
};

struct OwnGuild : Guild {
  Value member;
  bool canActInWar = false;

  Value playerId() const { return member["_id"]; }
  int role() const { return member["authority"].toint(); }
  bool isLeaderOrViceLeader() const { return role() == GuildRole::Leader || role() == GuildRole::ViceLeader; }

  // Contribution points that the guild can still spend on buffs in wars
  double buffBudget() const { return record["cumulativeTotal"].num(); }
  void setBuffBudget(double points) const;
};
OwnGuild ownGuild();

// Returns whether the server has carried out the request.
inline bool isDone(const Reply& reply) { return reply.success && reply.val["ok"].isTruthy(); }

// Opens the player's guild, or the search if the player has none. Returns false if the request failed.
Task<bool> openGuildOrSearch();

}  // namespace club::guild
