#include "match/coregame/actionlayer/CutSceneTable.h"

#include <algorithm>
#include <stdexcept>

namespace club::match {

using playback::SceneProp;

namespace {

using enum CharacterType;
using enum BystanderAction;

using Yaw = std::array<double, 4>;
constexpr Yaw toMiddle{0, 0, 180, 180}, acrossPitch{-90, -90, 90, 90}, unturned{0, 0, 0, 0};
constexpr bool turnsToGoal = true;

std::vector<SceneRole> twoLines() {
  constexpr double gap = 1.4, lineDistance = 1.6;  // in metres
  std::vector<SceneRole> roles;
  for (const CharacterType side : {Player, Opponent})
    for (int index = 1; index <= playback::teamSize; ++index)
      roles.push_back({side, {side == Player ? -lineDistance / 2 : lineDistance / 2, -gap * index}});
  roles.push_back({Referee, {0, 0}});
  return roles;
}

// A role ends with `true` if the character interacts with another one.
const SceneVariants table[] = {
    // ---- Before the match ----
    {"GroupEnter", Stand, {{"Z101", 5, unturned, twoLines()}}},
    {"SoloEnter",
     Stand,
     {{"Z102", 3, unturned, {{PlayerOutfielder, {0, 0}}}},
      {"Z103", 3, unturned, {{OpponentOutfielder, {0, 0}}}}}},
    {"HandShake",
     Stand,
     {{"Z104",
       4,
       unturned,
       {{PlayerCaptain, {-0.5, 0}, true}, {OpponentCaptain, {0.5, 0}, true}, {Referee, {0, 0.9}}}}}},
    {"RefKickOff", Stand, {{"Z105", 2, unturned, {{Referee, {0, 4}}, {PlayerOutfielder, {-0.6, 0}}}}}},
    {"WaitKickOff",
     Watch,
     {{"Z106", 3, unturned, {{PlayerOutfielder, {-0.6, 0}}, {PlayerOutfielder, {1.2, 0.4}}}}}},

    // ---- Set pieces ----
    {"SetBallFreeKick",
     Stand,
     {{"Z110", 3, unturned, {{Hero, {0, 0.5}}}, SceneProp::Ball, turnsToGoal},
      {"Z111", 4, unturned, {{Hero, {0.2, 0.6}}, {Any, {1.1, 0.8}}}, SceneProp::Ball, turnsToGoal}}},
    {"SetBallCornerKick", Stand, {{"Z112", 3, {45, -45, -135, 135}, {{Hero, {0, 0.5}}}, SceneProp::Ball}}},
    {"SetBallPenalty", Watch, {{"Z113", 4, toMiddle, {{Hero, {0, 0.6}}}, SceneProp::Ball}}},
    {"SetBallPenalty_Oppoennt", Watch, {{"Z114", 4, toMiddle, {{Hero, {0, 0.6}}}, SceneProp::Ball}}},
    {"PickThrowInBall", Stand, {{"Z115", 3, {-90, 90, 90, -90}, {{Hero, {0, 0}}}, SceneProp::Ball}}},
    {"PickThrowInBall_Hurry", Stand, {{"Z116", 2, {-90, 90, 90, -90}, {{Hero, {0, 0}}}, SceneProp::Ball}}},

    // ---- Goals ----
    {"Goal",
     Goal,
     {{"Z120", 4, acrossPitch, {{Hero, {0, 0}}}},
      {"Z121", 4, acrossPitch, {{Hero, {0, 0}}, {Player, {-1.3, 2.4}}, {Player, {1.6, 2.9}}}}}},
    {"GoalStep2",
     Goal,
     {{"Z122", 3, acrossPitch, {{Hero, {0, 0}, true}, {Player, {0.7, 0.3}, true}}},
      {"Z123",
       3,
       acrossPitch,
       {{Hero, {0, 0}, true}, {Player, {0.6, 0.4}, true}, {Player, {-0.7, 0.3}, true}}}}},
    {"GoalPickupBall", Goal, {{"Z124", 3, toMiddle, {{Hero, {0, 0}}}, SceneProp::Ball}}},
    {"OpponentGoal",
     Goal,
     {{"Z125", 4, acrossPitch, {{Hero, {0, 0}}}},
      {"Z126", 4, acrossPitch, {{Hero, {0, 0}, true}, {Opponent, {0.8, 0.5}, true}}}}},

    // ---- Missed shots ----
    {"Complain",
     Stand,
     {{"Z001", 3, toMiddle, {{Hero, {-0.297, 1.309}}}},
      {"Z002", 3, acrossPitch, {{Hero, {-0.894, -0.506}}}},
      {"Z003", 3, toMiddle, {{Hero, {-0.03, 1.351}}, {Player, {-1.443, 3.933}}}},
      {"Z034", 3, {-30, -30, 150, 150}, {{Hero, {-0.613, -0.097}}}}}},
    {"MissShoot",
     Stand,
     {{"Z130", 3, toMiddle, {{Hero, {0, 0}}}}, {"Z131", 3, acrossPitch, {{Hero, {0, 0}}}}}},
    {"GoodDefense",
     Stand,
     {{"Z132", 3, toMiddle, {{Hero, {0, 0}}}},
      {"Z133", 3, toMiddle, {{Hero, {0, 0}, true}, {Player, {0.7, 0.6}, true}}}}},

    // ---- Fouls ----
    {"ArgueWithRef", Stand, {{"Z140", 3, acrossPitch, {{Hero, {0, 0}}, {Referee, {0.4, 1.1}}}}}},
    {"RefOffsideNear",
     Stand,
     {{"Z141", 2, {-90, 90, 90, -90}, {{AssistantReferee, {0, 0}}}, SceneProp::Flag}}},
    {"RefOffsideMiddle",
     Stand,
     {{"Z142", 2, {-90, 90, 90, -90}, {{AssistantReferee, {0, 0}}}, SceneProp::Flag}}},
    {"RefOffsideFar",
     Stand,
     {{"Z143", 2, {-90, 90, 90, -90}, {{AssistantReferee, {0, 0}}}, SceneProp::Flag}}},

    // ---- Off the pitch ----
    {"SubstitutionUp",
     Stand,
     {{"Z150",
       5,
       unturned,
       {{ComingOn, {-1, 0.4}, true}, {GoingOff, {1, 0}, true}, {FourthOfficial, {-1.6, 1.4}}},
       SceneProp::Board}}},
    {"HalfExitDraw",
     Stand,
     {{"Z151", 4, unturned, {{PlayerOutfielder, {0, 0}}, {PlayerOutfielder, {1.3, -0.8}}}}}},
    {"HalfExitLose", Stand, {{"Z152", 4, unturned, {{PlayerOutfielder, {0, 0}}}}}},
    {"OverExitWin",
     Stand,
     {{"Z153", 4, unturned, {{PlayerOutfielder, {0, 0}, true}, {PlayerOutfielder, {0.7, 0.4}, true}}}}},
    {"OverExitWinStep2", Stand, {{"Z154", 3, unturned, {{PlayerOutfielder, {0, 0}}}}}},
    {"OverExitWinStep3",
     Stand,
     {{"Z155", 3, unturned, {{PlayerGoalkeeper, {0, 0}}, {PlayerOutfielder, {1.2, 0.2}}}}}},
    {"OverExitDraw",
     Stand,
     {{"Z156", 4, unturned, {{PlayerOutfielder, {-0.5, 0}, true}, {OpponentOutfielder, {0.5, 0}, true}}}}},
    {"OverExitDrawStep2", Stand, {{"Z157", 3, unturned, {{PlayerOutfielder, {0, 0}}}}}},
    {"OverExitLose", Stand, {{"Z158", 4, unturned, {{PlayerOutfielder, {0, 0}}}}}},
    {"OverExitLoseStep2",
     Stand,
     {{"Z159", 3, unturned, {{OpponentOutfielder, {0, 0}}, {OpponentOutfielder, {1.1, 0.5}}}}}},

    // ---- Shoot-outs ----
    {"PenaltyShootOutStretch",
     Stand,
     {{"Z160", 4, unturned, {{PlayerOutfielder, {0, 0}}, {PlayerOutfielder, {1.8, 0.3}}}}}},
    {"PenaltyShootOutUp", Stand, {{"Z161", 4, toMiddle, {{Hero, {0, -6}}}}}},
    {"PenaltyShootOutUp_Opponent", Stand, {{"Z162", 4, toMiddle, {{Hero, {0, -6}}}}}},
    {"PenaltyShootOutWait", Watch, {{"Z163", 3, toMiddle, {{Hero, {0, -2}}, {OpponentGoalkeeper, {0, 11}}}}}},
    {"PenaltyShootOutWait_Opponent",
     Watch,
     {{"Z164", 3, toMiddle, {{Hero, {0, -2}}, {PlayerGoalkeeper, {0, 11}}}}}},
    {"PSO_PlayerWin_PlayerKick",
     Stand,
     {{"Z165", 4, unturned, {{Hero, {0, 0}}, {Player, {1.5, 1.8}}, {Player, {-1.4, 2}}}}}},
    {"PSO_PlayerWin_OpponentKick",
     Stand,
     {{"Z166", 4, unturned, {{PlayerGoalkeeper, {0, 0}}, {Hero, {2.5, 3}}}}}},
    {"PSO_OpponentWin_OpponentKick",
     Stand,
     {{"Z167", 4, unturned, {{PlayerGoalkeeper, {0, 0}}, {Hero, {2.5, 3}}}}}},
    {"PSO_OpponentWin_PlayerKick", Stand, {{"Z168", 4, unturned, {{Hero, {0, 0}}}}}},
    {"ChampionCheer",
     Stand,
     {{"Z169", 5, unturned, {{Player, {0, 0}}, {Player, {-1.1, 0.6}}, {Player, {1.1, 0.6}}}}}},
};

}  // namespace

std::span<const SceneVariants> allCutScenes() { return table; }

const SceneVariants& sceneVariants(std::string_view name) {
  const auto found = std::ranges::find(table, name, &SceneVariants::name);
  if (found == std::end(table)) throw std::out_of_range("no cut scene " + std::string(name));
  return *found;
}

std::string CutScene::clipForRole(size_t role) const {
  const std::string name(clip);
  return characterActions.size() == 1 ? name : name + '_' + std::to_string(role + 1);
}

// ---- Clips for characters without a role ----

const ClipNames standAction{"Z074_2", "Z074_5", "Z_B001", "Z_B002", "Z_B003",
                            "Z_B004", "Z_B005", "Z_B006", "Z_B007"};
const ClipNames goalAction{"F_B001", "F_B002", "F_B003", "F_B004", "F_B005"};
const ClipNames loseGoalAction{"F_S010", "F_S011", "F_S012", "F_S013", "F_S014", "F_S015",
                               "F_S016", "F_S017", "F_S018", "F_S019", "F_S020", "F_S021"};
const ClipNames exitAction{"Z016", "Z040", "Z060", "Z060_2", "Z060_3"};
const ClipNames exitActionWin{"F_B001", "F_B002", "F_B003", "F_B004", "F_B005"};
const ClipNames exitActionDraw{"F_B006", "F_B007", "F_B008"};
const ClipNames exitActionLose{"F_C001", "F_C002", "F_C003", "F_C004"};

}  // namespace club::match
