#include "match/coregame/camera/CameraShots.h"

#include <algorithm>

namespace club::match {

using namespace playback;
using enum BroadcastSpot;

namespace {

constexpr double usual = 0, wide = 45;  // fields of view in degrees; 0 means the default

CameraPose fromMainSide(const Situation& v) { return v.main.at(v.ball); }

CameraPose behindFreeKick(const Situation& v, Vec3 target) {
  return {behind(v.ball, target, 24, 5.5), lerp(target, v.ball, 0.5)};
}

}  // namespace

constexpr CameraShot kickOffCamera = {
    MainSpot, 5, usual, [](const Situation&) -> CameraPose { return {{-80, 20, 0}, {}}; }, nullptr, 3};
constexpr CameraShot spectatorCamera = {
    MainSpot, 5, usual, [](const Situation&) -> CameraPose { return {{-80, 20, 0}, {0, 20, 0}}; },
    nullptr,  3};
constexpr CameraShot indirectFreeKickCamera = {MainSpot, 1, usual, fromMainSide};

namespace {

// ---- Live ----

constexpr CameraShot penalty[] = {{Special, 5, usual, [](const Situation& v) -> CameraPose {
                                     return {behind(v.mark(), v.goal, 15, 3), lerp(v.mark(), v.goal, 0.5)};
                                   }}};
constexpr CameraShot shootOutKick[] = {{Special, 15, usual, [](const Situation& v) -> CameraPose {
                                          return {{0, 9.31, 20 * v.goalZSign()},
                                                  {0, 1.05, 48.45 * v.goalZSign()}};
                                        }}};
constexpr CameraShot centerFreeKick[] = {
    {Special, 3, usual, [](const Situation& v) { return behindFreeKick(v, v.goal); }}};
constexpr CameraShot wingFreeKick[] = {
    {Special, 3, usual, [](const Situation& v) { return behindFreeKick(v, v.mark()); }}};
constexpr CameraShot throwIn[] = {{MainSpot, 2, usual, [](const Situation& v) -> CameraPose {
                                     return {v.main.cameraPositionFor(v.ball),
                                             {std::clamp(v.ball.x, -30.0, 23.0), v.ball.y, v.ball.z}};
                                   }}};
constexpr CameraShot corner[] = {{Special, 3, usual,
                                  [](const Situation& v) -> CameraPose {
                                    const Vec3 crowded{0, 0, 42 * v.goalZSign()};
                                    return {behind(v.ball, crowded, 16, 3.2), crowded};
                                  }},
                                 {Special, 3, usual, [](const Situation& v) -> CameraPose {
                                    const double end = sign(v.ball.z);
                                    return {{-35 * v.ballXSign(), 15, 22.6 * end},
                                            {7.8 * v.ballXSign(), 0, 50.22 * end}};
                                  }}};

// `goalKick` lists this camera three times, so that it is chosen more often.
constexpr CameraShot behindGoalKick = {BaseLineSpot, 2, wide, [](const Situation& v) -> CameraPose {
                                         return {{0, 15, -67 * v.goalZSign()}, {0, -15, 0}};
                                       }};
constexpr CameraShot goalKick[] = {
    behindGoalKick, behindGoalKick, behindGoalKick, {MainSpot, 1, usual, fromMainSide}};

// ---- In replays ----

constexpr CameraShot penaltyAgain[] = {{PlayBackSpecial, 5, 12,
                                        [](const Situation& v) -> CameraPose {
                                          return {{30, 10, 10 * v.goalZSign()}, lerp(v.goal, v.ball, 0.5)};
                                        }},
                                       {PlayBackSpecial, 5, 12, [](const Situation& v) -> CameraPose {
                                          return {{-30, 10, 10 * v.goalZSign()}, lerp(v.goal, v.ball, 0.5)};
                                        }}};

// A position relative to the attack: a positive `x` is on the ball's side of the pitch, and a positive `z` is
// in the half with the goal under attack.
struct Place {
  double x, height, z;
  Vec3 in(const Situation& v) const { return {x * v.ballXSign(), height, z * v.goalZSign()}; }
};
struct Mix {
  double goal = 0, mark = 0, ball = 0;
  Vec3 in(const Situation& v) const { return v.goal * goal + v.mark() * mark + v.ball * ball; }
};
template <Place place, Mix lookAt>
CameraPose from(const Situation& v) {
  return {place.in(v), lookAt.in(v)};
}

constexpr CameraShot centerFreeKickAgain[] = {
    {PlayBackSpecial, 5, 18, from<Place{45, 10, 10}, Mix{.goal = 0.35, .ball = 0.65}>},
    {PlayBackSpecial, 5, 20, from<Place{15, 15, -5}, Mix{.goal = 0.35, .ball = 0.65}>},
    {PlayBackSpecial, 5, 10, from<Place{45, 10, 10}, Mix{.ball = 1}>},
    {PlayBackSpecial, 5, 10, from<Place{50, 10, 30}, Mix{.ball = 1}>},
    {PlayBackSpecial, 5, 10, from<Place{-50, 10, 20}, Mix{.ball = 1}>}};
constexpr CameraShot wingFreeKickAgain[] = {
    {PlayBackSpecial, 5, 14, from<Place{65, 10, 25}, Mix{.mark = 0.6, .ball = 0.4}>},
    {PlayBackSpecial, 5, 14, from<Place{70, 10, 40}, Mix{.goal = 0.1, .mark = 0.5, .ball = 0.4}>},
    {PlayBackSpecial, 5, 14, from<Place{-60, 10, 45}, Mix{.goal = 0.2, .mark = 0.7, .ball = 0.1}>},
    {PlayBackSpecial, 5, 16, from<Place{-65, 10, 20}, Mix{.goal = 0.2, .mark = 0.65, .ball = 0.15}>}};
constexpr CameraShot cornerAgain[] = {
    {PlayBackSpecial, 5, 14, from<Place{67.4, 10, 50}, Mix{.goal = 0.05, .mark = 0.35, .ball = 0.6}>},
    {PlayBackSpecial, 5, 14, from<Place{-50, 10, 45}, Mix{.goal = 0.2, .mark = 0.7, .ball = 0.1}>},
    {PlayBackSpecial, 5, 14, from<Place{-50, 10, 20}, Mix{.goal = 0.2, .mark = 0.7, .ball = 0.1}>}};

template <Place place>
CameraPose fromStand(const Situation& v) {
  return {{place.x, place.height, place.z * v.goalZSign()}, v.ball};
}
constexpr CameraShot openPlayAgain[] = {
    {PlayBackNormal, 3, 10, fromStand<Place{60, 20, 15}>},
    {PlayBackNormal, 3, 10, fromStand<Place{-60, 20, 15}>},
    {PlayBackNormal, 3, 15, fromStand<Place{65, 25, 0}>},
    {PlayBackNormal, 3, 15, fromStand<Place{-65, 25, 0}>},
    {PlayBackNormal, 3, 15, fromStand<Place{0, 30, -40}>},
    {PlayBackGoalView, 3, 50,
     [](const Situation& v) -> CameraPose {
       return {Place{-3.3, 2, 57.4}.in(v), {0, 0, 52 * v.goalZSign()}};
     }},
    {PlayBackNormal, 3, 10, fromStand<Place{0, 15, -25}>,
     [](const Situation& v) { return distanceOnGround({0, 15, -25 * v.goalZSign()}, v.ball) >= 25; }}};

// ---- Cameras for each event ----

struct SetPiece {
  MatchEventType event;
  std::span<const CameraShot> live, again;
};
constexpr std::span<const CameraShot> kickOff{&kickOffCamera, 1},
    indirectFreeKick{&indirectFreeKickCamera, 1};

using enum MatchEventType;
constexpr SetPiece setPieces[] = {
    {NontimedKickOff, kickOff, {}},
    {TimedKickOff, kickOff, {}},
    {PenaltyKick, penalty, penaltyAgain},
    {CenterDirectFreeKick, centerFreeKick, centerFreeKickAgain},
    {WingDirectFreeKick, wingFreeKick, wingFreeKickAgain},
    {GoalKick, goalKick, goalKick},
    {IndirectFreeKick, indirectFreeKick, indirectFreeKick},
    {ThrowIn, throwIn, throwIn},
    {CornerKick, corner, cornerAgain},
    {PenaltyShootOutKick, shootOutKick, penaltyAgain},
};

std::span<const CameraShot> camerasFor(MatchEventType event, std::span<const CameraShot> SetPiece::* when) {
  const auto found = std::ranges::find(setPieces, event, &SetPiece::event);
  return found == std::end(setPieces) ? std::span<const CameraShot>() : (*found).*when;
}

}  // namespace

std::span<const CameraShot> liveCameras(MatchEventType event) { return camerasFor(event, &SetPiece::live); }
std::span<const CameraShot> replayCameras(MatchEventType restart) {
  return camerasFor(restart, &SetPiece::again);
}
std::span<const CameraShot> openPlayReplayCameras() { return openPlayAgain; }

}  // namespace club::match
