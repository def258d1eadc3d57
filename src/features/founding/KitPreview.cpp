#include "features/founding/KitPreview.h"

#include <cmath>
#include <numbers>

#include "game/account/PlayerInfoModel.h"
#include "game/club/KitTextures.h"
#include "game/looks/PlayerReplacer.h"

namespace club::founding {
namespace {

constexpr double cameraDistance = 600, dragPerTurn = 400;
constexpr Vec3 standingPosition{0, -88, 0};
constexpr double modelSize = 100, facingCamera = -180;
constexpr double restingTime = 20;  // seconds until an idle footballer moves

const PlayerModelData stockPlayer{.hairTexture = "HairTexture1", .bodyTexture = "BodyB"};

}  // namespace

KitPreview::KitPreview() {
  player->extent = {modelSize, modelSize, modelSize};
  replaceMesh(*player, stockPlayer, Detail::Full);
  dragArea->dragged = [this](const PointerEvent& event) {
    setCameraAngle(camera->yaw + event.movement.x / dragPerTurn * 360);
  };
  faceForward();
}

void KitPreview::start() {
  run([this]() -> Task<> {
    while (true) {
      co_await seconds(restingTime);
      if (!isIdle()) continue;
      resetPosition();
      animator->play("MoveTrigger");
    }
  });
}

void KitPreview::wear(const Value& kit) {
  const Value kitWithCrest = kit.clone();
  kitWithCrest.set("logo", PlayerInfoModel().getTeamLogo());
  kitLoading_ = run(dress(kitWithCrest));  // stops loading the previous kit
}

Task<> KitPreview::dress(Value kit) {
  const Value shirt = co_await generateBaseTexture(kit);
  replaceKit(*player,
             {.shirt = shirt, .backNumColor = kit["backNumColor"], .trouNumColor = kit["trouNumColor"]});
}

void KitPreview::faceForward() {
  resetPosition();
  setCameraAngle(0);
}

void KitPreview::strikePose(int poseNumber) {
  animator->play("ChangeUniform" + std::to_string(poseNumber) + "Trigger");
}

// Resets the position, because poses move the model.
void KitPreview::resetPosition() {
  player->worldPosition = standingPosition;
  player->yaw = facingCamera;
}

// Moves the camera on a circle around the footballer, and turns it towards him.
void KitPreview::setCameraAngle(double yaw) {
  const double angle = yaw * std::numbers::pi / 180;
  camera->yaw = yaw;
  camera->worldPosition = {-cameraDistance * std::sin(angle), 0, -cameraDistance * std::cos(angle)};
}

}  // namespace club::founding
