#include "match/coregame/GoalEffect.h"

namespace club::match {

void GoalEffect::start() {
  listeners_.on(Match_DestroyGoal, [this] { destroy(); });
  body->play("Goal");
}

REGISTER_VIEW(GoalEffect, "ui/scene/match/GoalEffect",
              "Assets/MorvaneRes/Game/SkillEffect/Goal/Prefabs/GOAL.prefab");

}  // namespace club::match
