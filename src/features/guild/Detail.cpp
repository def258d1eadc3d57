// A dialog that shows any guild
#include "core/Lang.h"
#include "features/guild/GuildCard.h"
#include "features/guild/Pages.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/dialog/DialogView.h"

namespace club::guild {
namespace {

struct GuildDetailView : DialogView {
  Ui<BackButton> btnClose{this, "close"};
  Ui<GuildCard> guild{this, "guild"};
};

struct GuildDetailCtrl : CtrlOf<GuildDetailView> {
  void refresh() override {
    const Guild guild{GuildDetail.read(args)};
    const Value best = guild.bestWar();
    view->guild->initView(guild);
    view->guild->showBestWarResult(best.size() > 0 ? trans("guild_power_top_1", best["level"], best["rank"])
                                                   : trans("guild_power_no_join_1"));
  }
};
SCREEN(GuildDetail, GuildDetailCtrl, "Assets/MorvaneRes/Game/UI/Scene/Guild/Prefab/GuildDetail.prefab");

LABELS({"GuildDetail", "association"}, {"GuildDetail/guild", ""});

}  // namespace
}  // namespace club::guild
