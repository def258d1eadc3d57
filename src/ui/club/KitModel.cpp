/*
 * Shows a player in a club's kit, with a camera that circles him as the user drags. Dragging
 * changes the camera alone, while stand puts the player himself back in place. The loop from start
 * has him move now and then when he is idle.
 */
#include "ui/club/KitModel.h"

#include <cmath>
#include <numbers>

#include "ui/account/PlayerInfoModel.h"

namespace club {
namespace {

constexpr double cameraDistance = 600, dragForATurn = 400;
constexpr Vec3 place{0, -88, 0};
constexpr double modelSize = 100, facingCamera = -180;
constexpr double restingTime = 20;  // seconds, after which he moves a little

// The same player for every club
Value stockPlayer() {
  return {{"faceModel", "Face1"}, {"faceTexture", "FaceTexture1_B"}, {"hairTexture", "HairTexture1"},
          {"hairColor", "Black"}, {"bodyTexture", "BodyB"},          {"height", 180}};
}

}  // namespace

KitModel::KitModel() {
  player->extent = {modelSize, modelSize, modelSize};
  player->material.set("look", stockPlayer());
  const auto turn = [this](const PointerEvent& event) {
    // Moving by 100 adds 100 / 400 * 360 = 90 degrees.
    lookFrom(camera->yaw + event.moved.x / dragForATurn * 360);
  };
  dragArea->dragBegun = dragArea->dragged = dragArea->dragEnded = turn;
  faceFront();
}

void KitModel::start() {
  run([this]() -> Task<> {
    while (true) {
      co_await seconds(restingTime);
      // A busy player is passed over, and the next check comes after another full wait.
      if (!idle()) continue;
      stand();
      animator->play("MoveTrigger");
    }
  });
}

void KitModel::wear(const Value& kit) {
  // The logo is written to a clone, so the caller's kit isn't changed.
  const Value worn = kit.clone();
  worn.set("logo", PlayerInfoModel().getTeamLogo());
  player->material.set("kit", worn);
}

void KitModel::faceFront() {
  stand();
  lookFrom(0);
}

void KitModel::showOff(int move) { animator->play("ChangeUniform" + std::to_string(move) + "Trigger"); }

// His moves carry him away.
void KitModel::stand() {
  player->place = place;
  player->yaw = facingCamera;
}

// Keeps the camera 600 from the origin: yaw 0 puts it at (0, 0, -600), yaw 90 at (-600, 0, 0).
void KitModel::lookFrom(double yaw) {
  const double angle = yaw * std::numbers::pi / 180;
  camera->yaw = yaw;
  camera->place = {-cameraDistance * std::sin(angle), 0, -cameraDistance * std::cos(angle)};
}

}  // namespace club
