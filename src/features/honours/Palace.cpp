// Lets the player collect honours and rewards.
#include <cmath>

#include "core/Lang.h"
#include "features/honours/EffortBoard.h"
#include "features/honours/Honours.h"
#include "game/Screens.h"
#include "game/items/RewardStrip.h"
#include "game/pay/Purchase.h"
#include "host/Labels.h"
#include "host/Tween.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/ListView.h"

namespace club::honours {
namespace {

constexpr double approachTime = 1, flightTime = 0.7;  // seconds

constexpr const char* allTag = "ShowAll";
const ButtonGroup::Names tags = {allTag,       "Main",       "League", "Guild",
                                 "LittleGame", "Collection", "Friend", "Other"};

struct HonourRow : View {
  Ui<Image> icon{this, "icon"}, progressBar{this, "progressBar"};
  Ui<Text> title{this, "title"}, desc{this, "desc"}, effort{this, "effort"}, progress{this, "progress"};
  Ui<VmButton> btnCollect{this, "btnCollect"};
  Ui<Text> state{this, "state"};

  void initView(const Honour& honour) {
    const Value row = honour.row();
    const bool isReached = honour.state() == RewardStatus::Earned;
    icon->sprite = honour.icon();
    title->set(row["name"]);
    desc->set(row["desc"]);
    effort->set(row["honorPoint"]);
    progress->set(Value(honour.progress()).text() + " / " + Value(honour.goal()).text());
    progressBar->fill = honour.goal() > 0 ? honour.progress() / honour.goal() : 0;
    btnCollect->show(isReached);
    state->show(!isReached);
    state->set(trans(honour.state() == RewardStatus::Received && honour.isLastInChain()
                         ? "have_received"
                         : "friends_receiveStrength_receive"));  // "In progress"
  }
};

struct LevelRow : View {
  Ui<Text> level{this, "level"};
  Ui<RewardStrip> rewards{this, "rewards"};
  Ui<VmButton> btnClaim{this, "btnClaim"};
  Ui<Node> locked{this, "locked"}, claimed{this, "claimed"}, stripe{this, "stripe"};

  void initView(const LevelReward& reward) {
    level->set(trans("honor_effort_tip", reward.level));
    rewards->initView(reward.contents);
    btnClaim->show(reward.state == LevelReward::Claimable);
    locked->show(reward.state == LevelReward::Locked);
    claimed->show(reward.state == LevelReward::Claimed);
  }
};

struct PalaceView : View {
  Ui<BackButton> btnBack{this, "btnBack"};
  Ui<ButtonGroup> tabs{this, "tabs", tags};
  Ui<ListView<HonourRow, Honour>> honours{this, "honours",
                                          ListLayout{.view = {760, 480}, .cell = {760, 120}}};
  Ui<ListView<LevelRow, LevelReward>> rewards{this, "rewards",
                                              ListLayout{.view = {420, 320}, .cell = {420, 160}}};
  Ui<VmButton> btnTrophies{this, "btnTrophies"}, btnEffort{this, "btnEffort"};
  Ui<Text> count{btnTrophies, "count"}, collected{this, "collected"};
  Ui<Text> effortLevel{this, "effortLevel"}, effort{this, "effort"}, place{this, "place"};
  Ui<Image> countBar{this, "countBar"}, effortBar{this, "effortBar"};
  Ui<Animator> received{btnTrophies, "receiveCup", Clips{{"ReceiveCup", 1}}};
  Ui<Image> trophy{this, "trophy"};
  Ui<Animator> flash{trophy, "flash", Clips{{"MetalShowUpAnimation", 1}}};
  Ui<Node> passPoint{this, "passPoint"};

  PalaceView() {
    trophy->hide();
    passPoint->position = {250, 200};
  }

  void initView(const Honours& ownHonours) {
    const double trophyCount = static_cast<double>(ownHonours.trophies().size()),
                 totalCount = static_cast<double>(Honours::totalCount()),
                 neededPoints = ownHonours.pointsForNextLevel();
    count->set(Value(trophyCount).text() + " / " + Value(totalCount).text());
    countBar->fill = trophyCount / totalCount;
    collected->set(trans("honor_palace_collectionDegree_1", ownHonours.percentage()));
    rewards->replace(ownHonours.rewards());
    effortLevel->set(ownHonours.level());
    const Value rank = ownHonours.data["selfRank"];
    place->set(rank.num() == -1 ? Value(trans("train_rankOut")) : rank);
    effortBar->fill = neededPoints > 0 ? ownHonours.pointsSinceLevelUp() / neededPoints : 1;
    effort->set(Value(ownHonours.pointsSinceLevelUp()).text() +
                (neededPoints > 0 ? '/' + Value(neededPoints).text() : ""));
  }
};

struct PalaceCtrl : CtrlOf<PalaceView> {
  Task<> requestData() override { co_await honorInfo(); }

  void init() override {
    for (const char* tag : tags) view->tabs->bindMenuItem(tag, [this, tag] { showTag(tag); });
    view->honours->fill = [this](HonourRow& row, const Honour& honour) {
      row.btnCollect->onClick([this, honour, &row] { run(collect(honour, row.icon->toScreen())); });
    };
    view->rewards->fill = [this](LevelRow& row, const LevelReward& reward, size_t index) {
      row.stripe->show(index % 2 == 1);
      row.btnClaim->onClick([this, reward] { run(claim(reward.level)); });
    };
    view->btnTrophies->onClick([] { go(TrophyRoom); });
    view->btnEffort->onClick([] { go(EffortBoard); });
  }
  void onEnterScene() override {
    show();
    whileShown.on(HonoursChanged, [this] { show(); });
  }

  void show() {
    view->initView(Honours::own());
    view->tabs->selectMenuItem(allTag);  // also after the player has collected an honour
    showTag(allTag);
  }
  void showTag(const std::string& tag) {
    view->honours->refresh(Honours::own().chains(tag == allTag ? "" : tag));
  }

  Task<> collect(Honour honour, Vec2 from) {
    const Reply reply = co_await honorReceive(honour.id());
    if (!reply.success) co_return;
    co_await honorInfo();
    const ClickLock leaving{this};
    Image& trophy = *view->trophy;
    trophy.sprite = honour.icon();
    trophy.position = view->fromScreen(from);
    trophy.scale = {1, 1};
    trophy.show();
    co_await tween(trophy, approachTime).to(trophy.position.x, 0).to(trophy.position.y, 0);
    co_await view->flash->play("MetalShowUpAnimation");
    const Vec2 start = trophy.position, middle = view->passPoint->position,
               end = view->fromScreen(view->btnTrophies->toScreen());
    co_await tween(trophy, flightTime)
        .to(trophy.scale.x, 0)
        .to(trophy.scale.y, 0)
        // a Bézier curve that `middle` bends
        .onProgress([&trophy, start, middle, end](double progress) {
          const auto curve = [progress](double a, double b, double c) {
            return std::lerp(std::lerp(a, b, progress), std::lerp(b, c, progress), progress);
          };
          trophy.position = {curve(start.x, middle.x, end.x), curve(start.y, middle.y, end.y)};
        });
    trophy.hide();
    view->received->play("ReceiveCup");
  }

  Task<> claim(int level) {
    const Reply reply = co_await buy(receiveReward(level));
    if (reply.success) co_await honorInfo();
  }
};
SCREEN(HonourPalace, PalaceCtrl, "Assets/MorvaneRes/Game/UI/Scene/HonorPalace/HonorPalace.prefab");

LABELS({"HonorPalace/place", "rank"}, {"btnEffort", "achievement ranking"}, {"btnTrophies", "trophies"},
       {"effort", "points"}, {"effortLevel", "achievement level"}, {"HonorPalaceCtrl", "honours"},
       {"LittleGame", "training"}, {"ShowAll", "all"}, {"tabs/Main", "story"},
       {"HonorPalace/countBar", hiddenLabel}, {"HonorPalace/count", "trophies"}, {"tabs/Friend", "friends"});

ROLES({"HonorPalace/btnCollect", mainActionRole});

ICON_LABELS({"HonorPalace/locked", "(locked)"}, {"claimed", "(collected)"});

}  // namespace
}  // namespace club::honours
