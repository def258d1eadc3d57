// Lets other features open the player's guild, show any guild, and apply to join one.
#include "features/guild/Guild.h"
#include "features/guild/Pages.h"
#include "game/Screens.h"
#include "game/requests/Guild.h"
#include "tessel/Popups.h"
#include "tessel/SceneStack.h"

namespace club::guild {
namespace {

Task<> goThere() { co_await enter(); }
ROUTE(EnterGuild, goThere);

Task<> show(Value gid) {
  const Reply guild = co_await req::GuildDetail(gid);
  if (const Value base = guild.val["base"]; guild.success && Guild{base}.exists()) go(GuildDetail, base);
}
ROUTE(ShowGuild, show);

Task<> apply(Value guild) { co_await applyTo({guild}); }
ROUTE(ApplyToGuild, apply);

}  // namespace

Task<bool> enter() {
  const Reply mine = co_await req::guildIndex();
  if (!mine.success) co_return false;
  // If the player has been expelled, the saved guild screen is invalid
  if (!own().exists()) scenes().removeFromBackStack(GuildHome.path);
  go(own().exists() ? GuildHome() : FindGuild());
  co_return true;
}

Task<bool> applyTo(Guild guild) {
  const Reply applied = co_await req::sendGuildRequest(guild.id());
  if (!applied.success) co_return false;
  if (!guild.acceptsEveryone()) {
    showToast("guild_joinSuccess");
  } else if ((co_await req::guildIndex()).success && own().exists()) {
    go(GuildHome);
  }
  co_return true;
}

}  // namespace club::guild
