#include "match/commentary/PlayByPlay.h"

#include <cmath>

namespace club::commentary {
namespace {

using enum Heading;
using Across = PitchZone::Side;
using Depth = PitchZone::Depth;

// If several rules match, the last one applies.
struct RunRule {
  bool (*holds)(const Run&);
  const char* occasion;
};
constexpr RunRule runRules[] = {
    {[](const Run& r) { return r.zone.depth == Depth::Middle && r.zone.across == Across::Middle; },
     "dribble.centreCircle"},
    {[](const Run& r) { return r.zone.isInAttackingHalf && r.zone.across == Across::Middle; },
     "dribble.middle"},
    {[](const Run& r) { return r.heading == Attack; }, "dribble.forward"},
    {[](const Run& r) { return r.heading == Retreat && !r.zone.isInAttackingHalf; }, "dribble.retreat"},
    {[](const Run& r) { return r.heading == Retreat && r.zone.isInAttackingHalf; }, "dribble.turnBack"},
    {[](const Run& r) { return r.heading == Attack && r.zone.across == Across::Left; }, "dribble.left"},
    {[](const Run& r) { return r.heading == Attack && r.zone.across == Across::Right; }, "dribble.right"},
    {[](const Run& r) { return r.heading == Attack && r.zone.isNearTouchline; }, "dribble.touchline"},
    {[](const Run& r) {
       return r.zone.depth == Depth::Forward &&
              ((r.zone.across == Across::Left && r.heading == AttackRight) ||
               (r.zone.across == Across::Right && r.heading == AttackLeft));
     },
     "dribble.inside"},
    {[](const Run& r) { return r.zone.isInOpponentBox; }, "dribble.box"},
};

struct PassRule {
  bool (*holds)(const PlayedPass&);
  const char* occasion;  // "" means no comment
  bool keepsEarlierComments = false;
};

constexpr PassRule passRules[] = {
    {[](const PlayedPass& p) {
       return (p.from.depth == Depth::Back && p.to.depth != Depth::Back) ||
              (p.from.depth == Depth::Middle && p.to.depth == Depth::Forward);
     },
     "pass.forward"},
    {[](const PlayedPass& p) { return p.from.across == Across::Middle && p.to.across == Across::Left; },
     "pass.left"},
    {[](const PlayedPass& p) { return p.from.across == Across::Middle && p.to.across == Across::Right; },
     "pass.right"},
    {[](const PlayedPass& p) { return !p.from.isNearTouchline && p.to.isNearTouchline; }, "pass.wide", true},
    {[](const PlayedPass& p) {
       return (p.from.depth != Depth::Back && p.to.depth == Depth::Back) ||
              (p.from.depth == Depth::Forward && p.to.depth == Depth::Middle);
     },
     "pass.back"},
    {[](const PlayedPass& p) { return p.isHigh; }, "pass.high"},
    {[](const PlayedPass& p) { return p.isHigh && p.from.depth == Depth::Back; }, ""},
    {[](const PlayedPass& p) {
       return p.isHigh && p.from.depth == Depth::Back && p.to.depth == Depth::Forward;
     },
     "pass.long"},
    {[](const PlayedPass& p) { return p.to.isInOpponentBox; }, "pass.box"},
};

}  // namespace

std::string dribbleOccasion(const Run& run) {
  std::string occasion;
  for (const RunRule& rule : runRules)
    if (rule.holds(run)) occasion = rule.occasion;
  return occasion;
}

std::vector<std::string> passOccasions(const PlayedPass& pass, const std::string& fallback) {
  std::vector<std::string> occasions{fallback};
  for (const PassRule& rule : passRules) {
    if (!rule.holds(pass)) continue;
    if (!rule.keepsEarlierComments) occasions.clear();
    occasions.emplace_back(rule.occasion);
  }
  return occasions;
}

std::string missKind(playback::Vec3 end) {
  using playback::goalHeight, playback::goalHalfWidth;
  constexpr double goalWidth = 2 * goalHalfWidth;
  const double heightAboveBar = end.y - goalHeight, distanceFromPost = std::abs(end.x) - goalHalfWidth;
  if (heightAboveBar > 0 && distanceFromPost < 0)
    return heightAboveBar <= 0.2 * goalHeight   ? "lowHeight"
           : heightAboveBar >= 0.6 * goalHeight ? "highHeight"
                                                : "middleHeight";
  if (distanceFromPost > 0)
    return distanceFromPost <= 0.2 * goalWidth   ? "closeWide"
           : distanceFromPost >= 0.5 * goalWidth ? "farWide"
                                                 : "middleWide";
  return "post";
}

}  // namespace club::commentary
