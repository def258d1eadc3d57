// The club's honours and records in the Talmira League
#include <algorithm>

#include "core/Lang.h"
#include "core/Tables.h"
#include "features/arena/ArenaBar.h"
#include "features/arena/Grade.h"
#include "game/items/RewardRow.h"
#include "game/pay/Purchase.h"
#include "host/Labels.h"
#include "libs/Order.h"
#include "rules/AccountConstants.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/ListView.h"
#include "tessel/control/addPart.h"

namespace club::arena {
namespace {

constexpr int totalPage = 0;
constexpr const char* pageKeys[] = {"total", zones[0].key, zones[1].key, zones[2].key, zones[3].key};
constexpr RewardOptions rewardOptions{.box = {.countFontSize = 11}};

std::vector<Value> honoursOf(int page) {
  std::vector<Value> rows;
  for (const auto& [id, row] : tables()["ArenaHonor"].entries())
    if (row["type"] == page) rows.push_back(Value::joinDisjointRecords(row, {{"id", id.num()}}));
  std::ranges::sort(rows, {}, numericField("id"));
  return rows;
}

struct HonourRow : View {
  Ui<GradeIcon> grade{this, "grade"};
  Ui<Text> desc{this, "desc"};
  Ui<Node> content{this, "content"}, received{this, "beRecieved"};
  Ui<VmButton> btnReceive{this, "btnRecieve"};

  void initView(const Value& honour, const Value& state) {
    grade->initView(gradeForScore(honour["condition"].num()));
    desc->set(honour["desc"]);
    showRewards(*content, honour["contents"], rewardOptions);
    received->show(state == ArenaHonour::Collected);
    btnReceive->show(state != ArenaHonour::Collected);
    btnReceive->acceptTouches(state == ArenaHonour::Reached);
  }
};

struct StandingBar : View {
  Ui<Text> seasons{this, "seasonNum"}, grade{this, "grade"};
  void initView(const TournamentRecord& record) {
    seasons->set(trans("season_pass", record.seasonCount()));
    grade->set("(" + gradeForScore(record.score()).name() + ")");
  }
};

struct StandingBoard : View {
  Ui<Text> arenaName{this, "arenaName"}, seasons{this, "seasonNum"}, titles{this, "championNum"};
  Ui<GradeBadge> current{this, "current"}, best{this, "best"};
  Ui<Image> cup{this, "cup"};

  void initView(const Zone& zone, const TournamentRecord& record) {
    arenaName->set("—" + zone.name() + "—");
    seasons->set(trans("season_pass", record.seasonCount()));
    titles->set(trans("arena_champion_num", record.titleCount()));
    current->initView(gradeForScore(record.score()));
    best->initView(gradeForScore(record.bestScore()));
    cup->sprite =
        "Assets/MorvaneRes/Game/UI/Scene/Arena/Images/Arena/HonorCup" + std::to_string(zone.number) + ".png";
  }
};

struct ArenaHonoursView : View {
  Ui<ArenaBar> infoBar{this, "infoBar"};
  Ui<StandingBar> bars[std::size(zones)]{
      {this, zones[0].key}, {this, zones[1].key}, {this, zones[2].key}, {this, zones[3].key}};
  Ui<ButtonGroup> menu{this, "menu", ButtonGroup::Names(std::begin(pageKeys), std::end(pageKeys))};
  Ui<StandingBoard> standing{this, "standing"};
  Ui<ListView<HonourRow>> honours{this, "honours", ListLayout{.view = {760, 480}, .cell = {760, 120}}};
  Ui<VmButton> btnRule{this, "btnRule"};
};

struct ArenaHonoursCtrl : CtrlOf<ArenaHonoursView> {
  Value states;
  int page = totalPage;
  std::shared_ptr<Node> redPoints[std::size(pageKeys)];

  Task<> requestData() override { states = (co_await arenaHonorInfo()).val; }
  void init() override {
    for (int i = totalPage; i < static_cast<int>(std::size(pageKeys)); ++i) {
      view->menu->bindMenuItem(pageKeys[i], [this, i] { show(i); });
      redPoints[i] = addPart<Node>(*view->menu->button(pageKeys[i]), "redPoint");
    }
    view->honours->fill = [this](HonourRow& row, const Value& honour) {
      const Value id = honour["id"];
      row.initView(honour, states[id.text()]["state"]);
      row.btnReceive->onClick([this, id] { run(collect(id)); });
    };
    view->btnRule->onClick([] { go(ArenaRules); });
  }
  void refresh() override {
    const Season season;
    for (size_t i = 0; i < std::size(zones); ++i) view->bars[i]->initView(season.recordIn(zones[i]));
    markTabs();
    show(totalPage);
  }

  void show(int newPage) {
    page = newPage;
    view->menu->selectMenuItem(pageKeys[page]);
    view->standing->show(page != totalPage);
    if (page != totalPage) {
      const Zone& zone = zones[page - 1];
      view->standing->initView(zone, Season().recordIn(zone));
    }
    view->honours->refresh(honoursOf(page));
  }

  void markTabs() {
    for (int i = totalPage; i < static_cast<int>(std::size(pageKeys)); ++i)
      redPoints[i]->show(std::ranges::any_of(honoursOf(i), [this](const Value& honour) {
        return states[honour["id"].text()]["state"] == ArenaHonour::Reached;
      }));
  }

  Task<> collect(Value id) {
    const Reply reply = co_await buy(arenaReceiveHonor(id));
    if (!reply.success) co_return;
    for (const auto& [honourId, honour] : reply.val["list"].entries()) states.set(honourId, honour);
    view->honours->refillAll();
    markTabs();
  }
};
SCREEN(ArenaHonours, ArenaHonoursCtrl, "Assets/MorvaneRes/Game/UI/Scene/Arena/Prefab/ArenaHonor.prefab");

LABELS({"ArenaHonor/black", "black gold"}, {"btnRecieve", "collect"}, {"HonorCtrl", "honours"},
       {"honours/grade", hiddenLabel}, {"standing/current", "current"}, {"standing/best", "best"});

ICON_LABELS({"beRecieved", "(collected)"});

}  // namespace
}  // namespace club::arena
