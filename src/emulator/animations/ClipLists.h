// Which clips serve which purpose (`Tag`), and which of them may follow a given clip (`Next`).
#pragma once

#include <cstdint>
#include <span>
#include <string_view>

#include "emulator/animations/Clip.h"

namespace emulator {

// clang-format off
enum class Tag : std::uint8_t {
  // Standing
  Stay, OpeningStand, PreKickOff, StayCelebrate, CornerStay, CornerStayDef, Wall, WallStand, StandGK, GKStay,
  // Taking the ball
  StayCatch, StayCatchGroundDef, StayCatchGroundNoDef, StayCatchGroundNoDefBack, StayCatchGroundNoDefFront,
  StayCatchHighDef, StayCatchHighNoDef, MoveCatchGround, MoveCatchHigh,
  // Dribbling
  Dribble, HighSpeedDribble, RapidDribble, TurnDribble, DribbleAdjust, Cutting, Metronome, Diving,
  ManualOperateDribble, TurnAdjust, ShootAdjust, MovePassAdjust, StayPassAdjust, CrossLowAdjust,
  // Passing
  PassShort, PassLong, HighPassShort, HighPassLong, Cross, CrossPass, CatchPassGround, CatchPassHigh,
  ManualOperatePassShort, ManualOperatePassLong,
  // Shooting
  NormalShoot, HeavyGunner, VolleyShoot, CatchShoot, Header,
  // Set pieces
  PenaltyShoot, CenterDirectFreeKick, WingDirectFreeKick, CornerPass, GoalKick, ThrowInShort, ThrowInLong,
  // Defending
  Intercept, InterceptPassHigh, Block, HighBlock, Steal, SlidingTackle, Foul, FoulFierce,
  // Losing the ball
  Stumble, Fall, DivingFoul,
  // Goalkeeper
  InterceptGK, InterceptHighGK, ForwardGK, LeftGK, RightGK, BackGK, GKShortThrow, GKLongThrow, GKLongPass,
  Count
};
// clang-format on

std::string_view tagName(Tag tag);

// The clips that carry the tag, never empty.
std::span<const ClipId> taggedClips(Tag tag);

// The clips of the tag that may follow the given clip; empty when it has no list of its own for the tag.
std::span<const ClipId> nextClips(ClipId current, Tag tag);

}  // namespace emulator
