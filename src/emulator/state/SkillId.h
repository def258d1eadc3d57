// The ids of athlete skills and coach talents
#pragma once

#include <cstdint>

namespace emulator {

// clang-format off
// The letter after each group is the first letter of its skills' ids.
enum class SkillId : std::uint8_t {
  SlidingTackle, Gamesmanship, Poacher, AccurateAnticipation, FlakTower, Block, Catenaccio, TightMark,         // A
  BreakThrough, Diving, Metronome,                                                                            // B
  ThroughBall, OverHeadBall, CrossLow, CorePlayMaker,                                                         // C
  CalmShoot, FoxInTheBox, PowerfulHeader, VolleyShoot, ImpactWave, TigerShoot, HeavyGunner,                   // D
  ZeroError, GodReaction, LegendaryGoalkeeper, DefenseCommandor, Handing, AirDominator, PenaltyKickKiller,    // E
  OrganizeWall, PuntKick, HighQualityGkPass, PenaltyBoxSignalFireTurret,
  TeamLeader, FreeKickMaster, PenaltyKickMaster, CornerKickMaster, Popeye, KnifeGuard,                        // F
  PerpetualMotionMachine, ChargeTrumpet, FightTogether,                                                       // G
  SelfConfidence, SoulFluctuation, PlaceKickTalent, TopAssister, Battery, DefendTactics, ToughGetGoing,       // M
  RationalSteal, RationalIntercept, PatronSaint, Leadership, Frustration, SpurWithLongAccumulation, Emotional,
  AdaptionMaster, LeaderMaster, LaggerMaster, StrikeFirst, DesperateFight,
  Count,
  None = Count
};
// clang-format on

inline constexpr int skillCount = static_cast<int>(SkillId::Count);
static_assert(skillCount <= 64, "sets of skills have a bit for each");

enum class TalentId : std::uint8_t {
  BarrelTalent,
  WakeTalent,
  KillTalent,
  DrawTalent,
  RobTalent,
  FightTalent,
  RaidTalent,
  ReadTalent,
  ChangeTalent,
  Count,
  None = Count
};

inline constexpr int talentCount = static_cast<int>(TalentId::Count);

}  // namespace emulator
