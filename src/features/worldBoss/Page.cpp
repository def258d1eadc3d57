// The page of the world-boss event: the boss clubs, the pool of diamonds, and the best managers and servers
#include "features/activities/Page.h"

#include <algorithm>

#include "core/Tables.h"
#include "features/worldBoss/DiamondPool.h"
#include "game/account/Records.h"
#include "game/items/ShowReward.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "libs/Order.h"
#include "tessel/Poll.h"
#include "tessel/control/addPart.h"
#include "tessel/control/refill.h"

namespace club::worldBoss {
namespace {

constexpr int shownRanks = 3;

struct BossButton : VmButton {
  Ui<Text> name{this, "label"};
  Ui<TerminalOnlyText> power{this, "power"};
};

// ---- The ranks ----

struct TopRow : View {
  Ui<Text> name{this, "name"}, score{this, "score"};
  void initView(const Value& entry, const char* nameField) {
    if (entry.isAbsent()) {
      name->set("——");
      score->set("——");
    } else {
      name->setUserText(entry[nameField]);
      score->set(entry["score"].num());
    }
  }
};

struct RankArea : View {
  Ui<Text> own{this, "own"};
  Ui<VmButton> btnManagers{this, "btnManagers"}, btnServers{this, "btnServers"};
  Ui<Node> topManagers{this, "topManagers"}, topServers{this, "topServers"};
  Parts<TopRow> managers = addParts<TopRow>(*topManagers, "manager", shownRanks),
                servers = addParts<TopRow>(*topServers, "server", shownRanks);

  RankArea() {
    btnManagers->onClick([] { go(Ranks, true); });
    btnServers->onClick([] { go(Ranks, false); });
  }
  void initView(const Value& record) {
    own->set(coloured("worldBossActivity_single_rank", record["playerRank"]) + "   " +
             coloured("worldBossActivity_world_rank", record["serverRank"]));
    for (size_t index = 0; index < shownRanks; ++index) {
      managers[index]->initView(record["playerSort"][index], "name");
      servers[index]->initView(record["serverSort"][index], "serverName");
    }
  }

 private:
  static std::string coloured(const char* textKey, const Value& rank) {
    return "<color=#4a2b2c>" + trans(textKey) + "：</color><color=#8e0000>" + rankText(rank) + "</color>";
  }
};

// ---- The page ----

Task<> grab(EventStatus status) {
  const Reply reply = co_await activityWorldBossGrab();
  if (!reply.success) co_return;
  const Value contents = reply.val["contents"];
  if (const double diamonds = contents["d"].num(); diamonds > 0) showDiamondShare(diamonds, status);
  showReward(contents);
  sendSafely(WorldBossChanged);
}

struct WorldBossView : activities::PageView {
  Ui<Text> activityName{this, "activityName"}, triesLeft{this, "triesLeft"};
  Ui<Node> bosses{this, "bosses"};
  Ui<DiamondPoolView> redPack{this, "redPack"};
  Ui<RankArea> ranks{this, "ranks"};
};

struct WorldBossCtrl : activities::PageOf<WorldBossView> {
  std::vector<Value> bosses;
  EventStatus status{Value::record()};

  void init() override {
    view->redPack->hide();
    view->redPack->btnGrab->onClick([this] { launch(grab(status)); });
    view->redPack->onTimeUp = [this] {
      whileShown.run(retryUntilSuccess(activityWorldBossInfo, [this](const Value& reply) { show(reply); }));
    };
  }
  void refresh() override {
    showDescriptionAndPeriod();
    view->activityName->set(activity().record["name"]);
  }
  void onEnterScene() override {
    whileShown.on(WorldBossChanged, [this] { run(load()); });
    run(load());
  }
  void onNewDay() override { run(load()); }

  Task<> load() {
    if (bosses.empty()) {
      const Reply reply = co_await activityWorldBossNPCInfo();
      if (!reply.success) co_return;
      bosses = valuesInKeyOrder(reply.val["npcInfo"]);
      std::ranges::stable_sort(bosses, std::greater(), numericField("opponentId"));
    }
    if (const Reply reply = co_await activityWorldBossInfo(); reply.success) show(reply.val);
  }
  void show(const Value& reply) {
    replaceContent(status.record, reply);  // an open `Challenge` dialog shares this record
    sendSafely(StatusLoaded);
    view->triesLeft->set(trans("challenge_leftCount", status.freeMatchesLeft()));
    view->redPack->show();
    view->redPack->initView(status);
    view->ranks->initView(status.record);
    refill<BossButton>(*view->bosses, bosses, [this](BossButton& button, const Value& boss) {
      button.name->set(tables()["TeamTotal"][boss["opponentName"]]["teamName"]);
      button.power->set(boss["recommendPower"]);
      button.onClick([this, boss] { go(Challenge, boss, activity().record, status); });
    });
  }
};
SCREEN(activities::pages::WorldBoss, WorldBossCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/Activties/WorldBossActivity/WorldBossActivityBoard.prefab");

LABELS({"WorldBossActivityBoard", ""}, {"WorldBossActivityBoard/activityName", hiddenLabel},
       {"bosses", "opponents"}, {"bosses/power", "recommended power"}, {"topManagers", "top managers"},
       {"topServers", "top servers"}, {"redPack", "diamond pool"}, {"redPack/amount", "(# diamonds)"});

ROLES({"bosses/0", mainActionRole});

}  // namespace
}  // namespace club::worldBoss
