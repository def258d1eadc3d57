#include "features/guild/Guild.h"

#include "core/Lang.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Records.h"
#include "game/requests/Guild.h"
#include "tessel/RequestListeners.h"
#include "tessel/StoreKeys.h"

namespace club::stored {
inline constexpr StoreKey OwnGuild{"keyOwnGuild"};
}  // namespace club::stored

namespace club::guild {
namespace {

void updateProfile() {
  const OwnGuild guild = own();
  Value summary;
  if (guild.exists()) summary = {{"name", guild.name()}, {"authority", guild.role()}, {"gid", guild.id()}};
  PlayerInfoModel().setGuild(summary);
  announce(Changed);
}

void takeGuild(const Reply& reply) {
  refill(stored::OwnGuild, reply.val["base"].isRecord() ? reply.val : Value::record());
  updateProfile();
}

void takeBase(const Reply& reply) {
  if (!reply.val["base"].isRecord() || !own().exists()) return;
  stored::OwnGuild.get().set("base", reply.val["base"]);
  updateProfile();
}

void leave(const Reply& reply) {
  if (!isDone(reply)) return;
  stored::OwnGuild.set({});
  updateProfile();
}

void handOver(const Reply& reply) {
  if (reply.val.has("ok") && !isDone(reply)) return;
  own().member.set("authority", ViceLeader);
  updateProfile();
}

void countMembers(int more) {
  const Guild guild = own();
  if (!guild.record.isRecord()) return;
  guild.record.set("memberNum", guild.members() + more);
  announce(Changed);
}

LISTEN_TO_REQUESTS([](RequestListeners& on) {
  for (const char* path : {req::guildIndex.path, req::createGuild.path}) on.reply[path].push_back(takeGuild);
  for (const char* path : {req::GuildChangeName.path, req::GuildSetting.path})
    on.reply[path].push_back(takeBase);
  for (const char* path : {req::GuildQuit.path, req::GuildDismiss.path}) on.reply[path].push_back(leave);
  on.reply[req::GuildChangeAdmin.path].push_back(handOver);
  on.reply[req::GuildKick.path].push_back([](const Reply& reply) {
    if (isDone(reply)) countMembers(-1);
  });
  on.reply[req::guildAccept.path].push_back([](const Reply& reply) {
    if (!isDone(reply)) return;
    countMembers(1);
    announce(Joined);
  });
});

}  // namespace

std::string roleName(const Value& authority) {
  const int role = authority.toint();
  return role >= Leader && role <= Member ? trans("guild_memberType" + std::to_string(role)) : "";
}

std::string Guild::memberCountText() const {
  return std::to_string(members()) + '/' + std::to_string(maxGuildMembers);
}

std::string Guild::joinRuleText() const {
  return trans(acceptsEveryone() ? "guild_reqAuto2" : "guild_reqAuto1");
}

void OwnGuild::setContribution(double total) const {
  record.set("cumulativeTotal", total);
  announce(Changed);
}

OwnGuild own() {
  const Value all = stored::OwnGuild.get();
  return {{all["base"]}, all["member"], all["guildWarTip"].isTrue()};
}

}  // namespace club::guild
