// The animation between a draw and its result. The player shoots at one of three boxes, but the choice
// doesn't affect the result.
#include <algorithm>
#include <cmath>

#include "core/Tables.h"
#include "features/draw/Draw.h"
#include "game/account/PlayerInfoModel.h"
#include "game/card/CardModel.h"
#include "game/club/KitTextures.h"
#include "game/items/GameItem.h"
#include "game/looks/Crowd.h"
#include "game/looks/PlayerReplacer.h"
#include "game/team/PlayerTeamsModel.h"
#include "host/Labels.h"
#include "host/Tween.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Sounds.h"
#include "tessel/control/SwipeArea.h"
#include "tessel/control/addPart.h"
#include "tessel/dialog/DialogView.h"

namespace club::draw {
namespace {

constexpr int kickerCount = 10;
constexpr const char* goalkeeper = "26";  // position code

constexpr double lightsOnAt = 1, cameraMovesAt = 2.5;
constexpr double kickDelay = 5.6, hintPause = 0.2, hintTime = 1, closeDelay = 1.5;
constexpr double flightTime = 0.9, approachTime = 0.62, shakingTime = 1;
constexpr double sideShotDistance = 60;  // a longer swipe to one side aims at the box there

constexpr Vec3 penaltySpot{0, 0.11, -44};
struct Box {
  const char* name;
  Vec3 target, camera;
};
// The camera looks towards smaller z, so the left box has the greatest x.
constexpr Box boxes[] = {{"GachaBoxLeft", {2.4, 1.2, -58}, {2.4, 1.5, -52}},
                         {"GachaBoxMiddle", {0, 1.2, -58}, {0, 1.5, -52}},
                         {"GachaBoxRight", {-2.4, 1.2, -58}, {-2.4, 1.5, -52}}};

bool isSingle(const Value& prizes) {
  size_t itemCount = 0;
  for (const char* kind : {"card", "item", "m"}) itemCount += itemsIn(prizes, kind, true).size();
  return itemCount == 1;
}

std::vector<CardModel> outfieldStarters() {
  std::vector<CardModel> starters;
  for (const auto& [position, pcid] : PlayerTeamsModel().getCurrentTeam()["init"].entries())
    if (const CardModel card = CardModel::owned(pcid); position.text() != goalkeeper && card.exists())
      starters.push_back(card);
  starters.resize(std::min<size_t>(starters.size(), kickerCount));
  return starters;
}

struct Kicker : PlayerModel {
  Ui<Animator> body{this, "animator", Clips{{"Action", 8}, {"ShootTrigger", 2}}};
};

class ShotArea : public View, public SwipeArea {
 public:
  Deferred<const Box*> chosenBox;

  void onDrag(const PointerEvent& event) override { sideways_ += event.movement.x; }
  void onEndDrag(const PointerEvent&) override {
    chosenBox.give(&boxes[sideways_ < -sideShotDistance ? 0 : sideways_ > sideShotDistance ? 2 : 1]);
  }

  std::vector<Swipe> swipes() const override {
    constexpr Vec2 ball{640, 150};
    const auto towards = [&](const char* name, double right, const Box& box) {
      return Swipe{name, ball, {ball.x + right, ball.y + 200}, box.target};
    };
    return {towards("shoot at the left box", -200, boxes[0]), towards("shoot at the middle box", 0, boxes[1]),
            towards("shoot at the right box", 200, boxes[2])};
  }

 private:
  double sideways_ = 0;
};

struct DrawSceneView : DialogView {
  Ui<Node> stadium{this, "stadium"};
  Parts<Kicker> players = addParts<Kicker>(*stadium, "p", kickerCount);
  Ui<Prop> ball{stadium, "mainBall"}, camera{stadium, "mainCamera"};
  Ui<Animator> cameraClips{
      camera, "anim", Clips{{"CGacha_One", kickDelay}, {"CGacha_Ten", kickDelay}, {"Shake", shakingTime}}};
  Ui<Animator> openings[3]{{stadium, boxes[0].name, Clips{{"GachaBoxAnimation", 1}}},
                           {stadium, boxes[1].name, Clips{{"GachaBoxAnimation", 1}}},
                           {stadium, boxes[2].name, Clips{{"GachaBoxAnimation", 1}}}};
  Ui<Node> finger{this, "finger"};
  Ui<ShotArea> touchArea{this, "fingerTest"};
  Ui<BackButton> skipBtn{this, "skipBtn"};
  Ui<TerminalLabel> announcement{this, "Soon you can shoot the ball at a box."},
      flight{this, "The ball flies..."};

  Crowd fans{*this, "Home", PlayerInfoModel().getSpectators()};

  DrawSceneView() {
    animation = Animation::None;
    ball->worldPosition = penaltySpot;
    fillStands(*stadium, [this](std::string_view) -> const Crowd& { return fans; });
  }

  Task<> dress() {
    const PlayerInfoModel me;
    const Value kit = me.getTeamUniform("homeShirt").clone();
    if (!kit.isRecord()) co_return;
    kit.set("logo", me.getTeamLogo());
    const std::vector<CardModel> starters = outfieldStarters();
    std::vector<NameAndNumber> squad;
    for (const CardModel& card : starters)
      squad.push_back(
          {tables()["CardModel"][card.getModelID()]["kitName"].text(), card.row["numberPreference"][0]});
    const Value nameNum = co_await generateNameAndNumberTexture(NameNumType::NameTop, squad);
    const Value shirt = co_await generateBaseTexture(kit);
    for (size_t i = 0; i < starters.size(); ++i) {
      replaceMesh(*players[i], createPlayerData(starters[i].getModelID().text()), Detail::Full);
      replaceKit(*players[i], {.shirt = shirt,
                               .nameNumTexture = nameNum,
                               .place = static_cast<int>(i) + 1,
                               .backNumColor = kit["backNumColor"],
                               .trouNumColor = kit["trouNumColor"]});
    }
  }
};

struct DrawSceneCtrl : CtrlOf<DrawSceneView> {
  DrawSceneCtrl() { dialogStatus.closesOnOutsideTouch = false; }

  void refresh() override {
    view->finger->hide();
    view->touchArea->hide();
    view->flight->hide();
    playMusic(isSingle(DrawScene.read(args)));
  }
  void onEnterScene() override {
    whileShown.run(view->dress());
    whileShown.run(play(isSingle(DrawScene.read(args))));
  }
  void onExitScene() override { UIBgmManager::stop(); }

 private:
  static void playMusic(bool isSingleDraw) {
    UIBgmManager::play("Gacha/001_Gacha_Intro", 1, false, [isSingleDraw](bool ended) {
      if (ended)
        UIBgmManager::play(isSingleDraw ? "Gacha/002_Gacha_1time_Loop" : "Gacha/002_Gacha_10times_Loop", 1,
                           true);
    });
  }

  Task<> play(bool isSingleDraw) {
    view->fans.cheer();
    co_await seconds(lightsOnAt);
    UISoundManager::play("Gacha/gacha_lighton", 1);
    co_await seconds(cameraMovesAt - lightsOnAt);
    view->cameraClips->play(isSingleDraw ? "CGacha_Ten" : "CGacha_One");  // the clips' names are swapped
    for (const auto& player : view->players) player->body->play("Action");
    co_await seconds(kickDelay);

    Animator& kicker = *view->players[0]->body;
    kicker.speed = 0;
    view->announcement->hide();
    view->touchArea->show();
    whileShown.run(showHint());
    const Box* const box = co_await view->touchArea->chosenBox;
    view->finger->hide();
    view->touchArea->hide();
    view->flight->show();
    kicker.speed = 1;
    kicker.play("ShootTrigger");
    co_await flyTo(box);
    co_await open(box);
    close();
  }

  Task<> showHint() {
    const Vec2 start = view->finger->position;
    while (view->touchArea->isShown()) {
      view->finger->position = start;
      view->finger->show();
      co_await seconds(hintPause);
      co_await tween(*view->finger, hintTime).to(view->finger->position.y, start.y + 200);
      co_await seconds(hintPause);
    }
    view->finger->hide();
  }

  Task<> flyTo(const Box* box) {
    UISoundManager::play("Gacha/gacha_kick", 1);
    Prop& ball = *view->ball;
    co_await tween(ball, flightTime, Ease::Linear)
        .to(ball.worldPosition.x, box->target.x)
        .to(ball.worldPosition.z, box->target.z)
        .onProgress([&ball, box](double progress) {
          ball.worldPosition.y =
              std::lerp(penaltySpot.y, box->target.y, easedProgress(Ease::OutQuad, progress));
        });
  }

  Task<> open(const Box* box) {
    view->openings[box - boxes]->play("GachaBoxAnimation");
    Prop& camera = *view->camera;
    view->cameraClips->play("Shake");
    co_await tween(camera, approachTime)
        .to(camera.worldPosition.x, box->camera.x)
        .to(camera.worldPosition.y, box->camera.y)
        .to(camera.worldPosition.z, box->camera.z);
    co_await seconds(closeDelay);
  }
};
SCREEN(DrawScene, DrawSceneCtrl, "Assets/MorvaneRes/Game/MatchScenes/Gacha/Gacha.prefab");

LABELS({"skipBtn", "see the result"}, {"Gacha", "recruitment"}, {"Gacha/fingerTest", "kick the ball"});

}  // namespace
}  // namespace club::draw
