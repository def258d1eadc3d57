// The page of the world-boss event: the boss clubs, the pool of diamonds, and the best managers and servers
#include "features/activities/Page.h"

#include <algorithm>

#include "core/Tables.h"
#include "features/worldBoss/RedPack.h"
#include "game/account/Records.h"
#include "game/items/ShowReward.h"
#include "game/requests/Activity.h"
#include "host/Labels.h"
#include "libs/Order.h"
#include "tessel/Poll.h"
#include "tessel/control/addPart.h"
#include "tessel/control/refill.h"

namespace club::worldBoss {
namespace {

constexpr int shownPlaces = 3;

struct BossButton : VmButton {
  Ui<Text> name{this, "label"};
};

// ---- The ranks ----

struct TopRow : View {
  Ui<Text> name{this, "name"}, score{this, "score"};
  void initView(const Value& entry, const char* named) {
    if (entry.isAbsent()) {
      name->set("——");
      score->set("——");
    } else {
      name->setUserText(entry[named]);
      score->set(entry["score"].num());
    }
  }
};

struct RankArea : View {
  Ui<Text> own{this, "own"};
  Ui<VmButton> btnManagers{this, "btnManagers"}, btnServers{this, "btnServers"};
  Ui<Node> topManagers{this, "topManagers"}, topServers{this, "topServers"};
  Parts<TopRow> managers = addParts<TopRow>(*topManagers, "manager", shownPlaces),
                servers = addParts<TopRow>(*topServers, "server", shownPlaces);

  RankArea() {
    btnManagers->onClick([] { go(Ranks, true); });
    btnServers->onClick([] { go(Ranks, false); });
  }
  void initView(const Value& standing) {
    own->set(coloured("worldBossActivity_single_rank", standing["playerRank"]) + "   " +
             coloured("worldBossActivity_world_rank", standing["serverRank"]));
    for (size_t index = 0; index < shownPlaces; ++index) {
      managers[index]->initView(standing["playerSort"][index], "name");
      servers[index]->initView(standing["serverSort"][index], "serverName");
    }
  }

 private:
  static std::string coloured(const char* what, const Value& rank) {
    return "<color=#4a2b2c>" + trans(what) + "：</color><color=#8e0000>" + rankText(rank) + "</color>";
  }
};

// ---- The page ----

Task<> grab(BossStatus standing) {
  const Reply grabbed = co_await req::activityWorldBossGrab();
  if (!grabbed.success) co_return;
  const Value contents = grabbed.val["contents"];
  if (const double diamonds = contents["d"].num(); diamonds > 0) showGrabResult(diamonds, standing);
  showReward(contents);
  announce(WorldBossChanged);
}

struct WorldBossView : activities::PageView {
  Ui<Text> name{this, "name"}, triesLeft{this, "triesLeft"};
  Ui<Node> bosses{this, "bosses"};
  Ui<DiamondPoolView> redPack{this, "redPack"};
  Ui<RankArea> ranks{this, "ranks"};
};

struct WorldBossCtrl : activities::PageOf<WorldBossView> {
  std::vector<Value> bosses;
  BossStatus standing{Value::record()};

  void init() override {
    view->redPack->hide();
    view->redPack->btnGrab->onClick([this] { launch(grab(standing)); });
    view->redPack->onTimeUp = [this] {
      whileShown.run(
          retryUntilSuccess(req::activityWorldBossInfo, [this](const Value& reply) { show(reply); }));
    };
  }
  void refresh() override {
    showDescriptionAndPeriod();
    view->name->set(activity().record["name"]);
  }
  void onEnterScene() override {
    whileShown.on(WorldBossChanged, [this] { run(ask()); });
    run(ask());
  }
  void onNewDay() override { run(ask()); }

  Task<> ask() {
    if (bosses.empty()) {
      const Reply told = co_await req::activityWorldBossNPCInfo();
      if (!told.success) co_return;
      bosses = sortedByKey(told.val["npcInfo"]);
      std::ranges::stable_sort(bosses, std::greater(), by("opponentId"));
    }
    if (const Reply told = co_await req::activityWorldBossInfo(); told.success) show(told.val);
  }
  void show(const Value& reply) {
    refill(standing.record, reply);  // keeps the record, because an open challenge dialog uses it too
    view->triesLeft->set(trans("challenge_leftCount", standing.tries()));
    view->redPack->show();
    view->redPack->initView(standing);
    view->ranks->initView(standing.record);
    refill<BossButton>(*view->bosses, bosses, [this](BossButton& button, const Value& boss) {
      button.name->set(tables()["TeamTotal"][boss["opponentName"]]["teamName"]);
      button.onClick([this, boss] { go(Challenge, boss, activity().record, standing); });
    });
  }
};
SCREEN(activities::pages::WorldBoss, WorldBossCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Activties/WorldBossActivity/WorldBossActivityBoard.prefab");

LABELS({"WorldBossActivityBoard", ""}, {"bosses", "opponents"}, {"topManagers", "top managers"},
       {"topServers", "top servers"}, {"redPack", "diamond pool"}, {"redPack/amount", "(# diamonds)"});

ROLES({"bosses/0", mainActionRole});

}  // namespace
}  // namespace club::worldBoss
