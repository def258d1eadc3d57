#include "match/coregame/stadium/GuideLine.h"

#include <algorithm>

#include "host/Graphics.h"
#include "playback/Ground.h"

namespace club::match {
namespace {

constexpr double bend = 0.67;        // position of the control points along the path, as a fraction
constexpr double aboveGrass = 0.05;  // in metres
constexpr double gap = 0.3;          // in metres, between a flat pass and its target
// Height of a high pass's control points: an eighth of the pass's length, but at least 3 m
constexpr double lengthPerHeight = 8, minHeight = 3;

struct Look {
  const char* model;
  std::array<Color, 4> gradient;
};
constexpr std::array<Color, 4> yellow{rgb(255, 255, 255, 0), rgb(255, 255, 160, 127.5), rgb(255, 255, 80),
                                      rgb(246, 255, 0)},
    blue{rgb(91, 254, 221, 0), rgb(116, 250, 230, 127.5), rgb(141, 250, 240), rgb(164, 243, 255)};
constexpr Look looks[] = {{"LinePass", yellow}, {"LineSkillPass", blue}, {"LineRun", yellow}};

}  // namespace

void GuideLine::draw(Kind kind, Vec3 start, Vec3 end, Height height) {
  const Vec3 path = end - start;
  Vec3 middle = start + path * bend;
  middle.y = 0;
  if (kind != Run && height == High)
    middle.y = std::max(playback::length(path) / lengthPerHeight, minHeight);
  else if (kind != Run)
    end = end - playback::unit(path) * gap;

  const Vec3 up{0, aboveGrass, 0};
  points = {start + up, middle + up, middle + up, end};  // the line ends on the grass
  gradient = looks[kind].gradient;
  model = "Assets/MorvaneRes/Game/Models/ShootLine/Prefabs/" + std::string(looks[kind].model) + ".prefab";
  if (kind != Run) material.set("_IsTimeScale", 1);
}

}  // namespace club::match
