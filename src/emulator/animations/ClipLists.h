// Lists the clips for each purpose (`Tag`), and the clips that can follow a given clip.
#pragma once

#include <cstdint>
#include <span>
#include <string_view>

#include "emulator/animations/Clip.h"

namespace emulator {

// clang-format off
enum class Tag : std::uint8_t {
  // Standing
  Stay, OpeningStand, PreKickOff, StayCelebrate, CornerStay, CornerStayDef, Wall, WallStand,
  // Taking the ball
  StayCatch, StayCatchGroundDef, StayCatchGroundNoDef, StayCatchGroundNoDefBack, StayCatchGroundNoDefFront,
  StayCatchHighDef, StayCatchHighNoDef, MoveCatchGround, MoveCatchHigh, Intercept,
  // Dribbling
  Dribble, HighSpeedDribble, RapidDribble, TurnDribble, DribbleAdjust, Cutting, Cross, Metronome, ManualOperateDribble,
  // Short touches before another action
  TurnAdjust, ShootAdjust, MovePassAdjust, StayPassAdjust, CrossLowAdjust,
  // Passing
  PassShort, PassLong, HighPassShort, HighPassLong, CrossPass, ManualOperatePassShort, ManualOperatePassLong,
  CatchPassGround, CatchPassHigh, InterceptPassHigh,
  // Shooting
  NormalShoot, HeavyGunner, CatchShoot, VolleyShoot, Header,
  // Set pieces
  PenaltyShoot, CenterDirectFreeKick, WingDirectFreeKick, CornerPass, GoalKick, ThrowInShort, ThrowInLong,
  // Defending
  Block, HighBlock, Steal, SlidingTackle, Foul, FoulFierce, DivingFoul,
  // Losing the ball
  Stumble, Fall, Diving,
  // Goalkeeper
  StandGK, ForwardGK, LeftGK, RightGK, BackGK, InterceptGK, InterceptHighGK,
  GKStay, GKShortThrow, GKLongThrow, GKLongPass,
  Count
};
// clang-format on

std::string_view tagName(Tag tag);

// Never empty
std::span<const ClipId> clipsWithTag(Tag tag);

std::span<const ClipId> possibleNextClips(ClipId current, Tag tag);

}  // namespace emulator
