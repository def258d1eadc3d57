#include "match/coregame/camera/CameraShots.h"

#include <algorithm>

namespace club::match {

using namespace playback;
using enum BroadcastSpot;

namespace {

constexpr double defaultView = 0, wideView = 45;  // fields of view in degrees; 0 stands for the usual one

CameraPose fromMainSide(const Situation& now) { return now.main.at(now.ball); }

CameraPose behindFreeKick(const Situation& now, Vec3 target) {
  return {behind(now.ball, target, 24, 5.5), lerp(target, now.ball, 0.5)};
}

}  // namespace

constexpr CameraShot kickOffCamera = {
    MainSpot, 5, defaultView, [](const Situation&) -> CameraPose { return {{-80, 20, 0}, {}}; }, nullptr, 3};
constexpr CameraShot crowdCamera = {
    MainSpot, 5, defaultView, [](const Situation&) -> CameraPose { return {{-80, 20, 0}, {0, 20, 0}}; },
    nullptr,  3};
constexpr CameraShot indirectFreeKickCamera = {MainSpot, 1, defaultView, fromMainSide};

namespace {

// ---- Live ----

constexpr CameraShot penalty[] = {{Special, 5, defaultView, [](const Situation& now) -> CameraPose {
                                     return {behind(now.penaltySpot(), now.goal, 15, 3),
                                             lerp(now.penaltySpot(), now.goal, 0.5)};
                                   }}};
constexpr CameraShot shootOutKick[] = {{Special, 15, defaultView, [](const Situation& now) -> CameraPose {
                                          return {{0, 9.31, 20 * now.goalZSign()},
                                                  {0, 1.05, 48.45 * now.goalZSign()}};
                                        }}};
constexpr CameraShot centerFreeKick[] = {
    {Special, 3, defaultView, [](const Situation& now) { return behindFreeKick(now, now.goal); }}};
constexpr CameraShot wingFreeKick[] = {
    {Special, 3, defaultView, [](const Situation& now) { return behindFreeKick(now, now.penaltySpot()); }}};
constexpr CameraShot throwIn[] = {{MainSpot, 2, defaultView, [](const Situation& now) -> CameraPose {
                                     return {now.main.cameraPositionFor(now.ball),
                                             {std::clamp(now.ball.x, -30.0, 23.0), now.ball.y, now.ball.z}};
                                   }}};
constexpr CameraShot corner[] = {{Special, 3, defaultView,
                                  [](const Situation& now) -> CameraPose {
                                    const Vec3 crowded{0, 0, 42 * now.goalZSign()};
                                    return {behind(now.ball, crowded, 16, 3.2), crowded};
                                  }},
                                 {Special, 3, defaultView, [](const Situation& now) -> CameraPose {
                                    const double side = sign(now.ball.z);
                                    return {{-35 * now.ballXSign(), 15, 22.6 * side},
                                            {7.8 * now.ballXSign(), 0, 50.22 * side}};
                                  }}};

// `goalKick` lists this camera three times, so that it is chosen more often.
constexpr CameraShot behindGoalKick = {BaseLineSpot, 2, wideView, [](const Situation& now) -> CameraPose {
                                         return {{0, 15, -67 * now.goalZSign()}, {0, -15, 0}};
                                       }};
constexpr CameraShot goalKick[] = {
    behindGoalKick, behindGoalKick, behindGoalKick, {MainSpot, 1, defaultView, fromMainSide}};

// ---- In replays ----

constexpr CameraShot penaltyReplay[] = {
    {PlayBackSpecial, 5, 12,
     [](const Situation& now) -> CameraPose {
       return {{30, 10, 10 * now.goalZSign()}, lerp(now.goal, now.ball, 0.5)};
     }},
    {PlayBackSpecial, 5, 12, [](const Situation& now) -> CameraPose {
       return {{-30, 10, 10 * now.goalZSign()}, lerp(now.goal, now.ball, 0.5)};
     }}};

struct Position {
  double x, height, z;
  // Positive `x` is on the ball's side of the pitch, and positive `z` is towards the goal under attack.
  Vec3 in(const Situation& now) const { return {x * now.ballXSign(), height, z * now.goalZSign()}; }
};
struct Mix {
  double goal = 0, penaltySpot = 0, ball = 0;
  Vec3 in(const Situation& now) const {
    return now.goal * goal + now.penaltySpot() * penaltySpot + now.ball * ball;
  }
};
template <Position position, Mix lookAt>
CameraPose from(const Situation& now) {
  return {position.in(now), lookAt.in(now)};
}

constexpr CameraShot centerFreeKickReplay[] = {
    {PlayBackSpecial, 5, 18, from<Position{45, 10, 10}, Mix{.goal = 0.35, .ball = 0.65}>},
    {PlayBackSpecial, 5, 20, from<Position{15, 15, -5}, Mix{.goal = 0.35, .ball = 0.65}>},
    {PlayBackSpecial, 5, 10, from<Position{45, 10, 10}, Mix{.ball = 1}>},
    {PlayBackSpecial, 5, 10, from<Position{50, 10, 30}, Mix{.ball = 1}>},
    {PlayBackSpecial, 5, 10, from<Position{-50, 10, 20}, Mix{.ball = 1}>}};
constexpr CameraShot wingFreeKickReplay[] = {
    {PlayBackSpecial, 5, 14, from<Position{65, 10, 25}, Mix{.penaltySpot = 0.6, .ball = 0.4}>},
    {PlayBackSpecial, 5, 14, from<Position{70, 10, 40}, Mix{.goal = 0.1, .penaltySpot = 0.5, .ball = 0.4}>},
    {PlayBackSpecial, 5, 14, from<Position{-60, 10, 45}, Mix{.goal = 0.2, .penaltySpot = 0.7, .ball = 0.1}>},
    {PlayBackSpecial, 5, 16,
     from<Position{-65, 10, 20}, Mix{.goal = 0.2, .penaltySpot = 0.65, .ball = 0.15}>}};
constexpr CameraShot cornerReplay[] = {
    {PlayBackSpecial, 5, 14,
     from<Position{67.4, 10, 50}, Mix{.goal = 0.05, .penaltySpot = 0.35, .ball = 0.6}>},
    {PlayBackSpecial, 5, 14, from<Position{-50, 10, 45}, Mix{.goal = 0.2, .penaltySpot = 0.7, .ball = 0.1}>},
    {PlayBackSpecial, 5, 14, from<Position{-50, 10, 20}, Mix{.goal = 0.2, .penaltySpot = 0.7, .ball = 0.1}>}};

template <Position position>
CameraPose fromStand(const Situation& now) {
  return {{position.x, position.height, position.z * now.goalZSign()}, now.ball};
}
constexpr CameraShot openPlayReplay[] = {
    {PlayBackNormal, 3, 10, fromStand<Position{60, 20, 15}>},
    {PlayBackNormal, 3, 10, fromStand<Position{-60, 20, 15}>},
    {PlayBackNormal, 3, 15, fromStand<Position{65, 25, 0}>},
    {PlayBackNormal, 3, 15, fromStand<Position{-65, 25, 0}>},
    {PlayBackNormal, 3, 15, fromStand<Position{0, 30, -40}>},
    {PlayBackGoalView, 3, 50,
     [](const Situation& now) -> CameraPose {
       return {Position{-3.3, 2, 57.4}.in(now), {0, 0, 52 * now.goalZSign()}};
     }},
    {PlayBackNormal, 3, 10, fromStand<Position{0, 15, -25}>,
     [](const Situation& now) { return distanceOnGround({0, 15, -25 * now.goalZSign()}, now.ball) >= 25; }}};

// ---- Cameras for each event ----

struct SetPiece {
  MatchState event;
  std::span<const CameraShot> live, replay;
};
constexpr std::span<const CameraShot> kickOff{&kickOffCamera, 1},
    indirectFreeKick{&indirectFreeKickCamera, 1};

using enum MatchState;
constexpr SetPiece setPieces[] = {
    {NontimedKickOff, kickOff, {}},
    {TimedKickOff, kickOff, {}},
    {PenaltyKick, penalty, penaltyReplay},
    {CenterDirectFreeKick, centerFreeKick, centerFreeKickReplay},
    {WingDirectFreeKick, wingFreeKick, wingFreeKickReplay},
    {GoalKick, goalKick, goalKick},
    {IndirectFreeKick, indirectFreeKick, indirectFreeKick},
    {ThrowIn, throwIn, throwIn},
    {CornerKick, corner, cornerReplay},
    {PenaltyShootOutKick, shootOutKick, penaltyReplay},
};

std::span<const CameraShot> camerasFor(MatchState event, std::span<const CameraShot> SetPiece::* cameras) {
  const auto found = std::ranges::find(setPieces, event, &SetPiece::event);
  return found == std::end(setPieces) ? std::span<const CameraShot>() : (*found).*cameras;
}

}  // namespace

std::span<const CameraShot> liveCameras(MatchState restart) { return camerasFor(restart, &SetPiece::live); }
std::span<const CameraShot> replayCameras(MatchState restart) {
  return camerasFor(restart, &SetPiece::replay);
}
std::span<const CameraShot> openPlayReplayCameras() { return openPlayReplay; }

}  // namespace club::match
