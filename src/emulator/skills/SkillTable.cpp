#include "emulator/skills/SkillTable.h"

#include <algorithm>
#include <array>
#include <stdexcept>

namespace emulator {
namespace {

using enum SkillId;
using enum EndEvent;

constexpr auto dribble = &Abilities::dribble, pass = &Abilities::pass, shoot = &Abilities::shoot,
               steal = &Abilities::steal, intercept = &Abilities::intercept;

// ---- Short names for the buffs in the table ----

constexpr BuffRow marker(EndEvent endEvent) { return {.effect = Effect::Marker, .endEvent = endEvent}; }
constexpr BuffRow share(EndEvent endEvent, Range share, BuffKind kind = BuffKind::buff) {
  return {.kind = kind, .effect = Effect::Share, .endEvent = endEvent, .share = share};
}
constexpr BuffRow support(EndEvent endEvent, double Abilities::* sourceAbility,
                          BuffKind kind = BuffKind::buff) {
  return {.kind = kind, .effect = Effect::Support, .endEvent = endEvent, .sourceAbility = sourceAbility};
}
constexpr BuffRow raise(EndEvent endEvent, double Abilities::* raisedAbility,
                        double Abilities::* sourceAbility) {
  return {.effect = Effect::Raise,
          .endEvent = endEvent,
          .raisedAbility = raisedAbility,
          .sourceAbility = sourceAbility};
}
constexpr BuffRow raise(EndEvent endEvent, double Abilities::* raisedAbility,
                        BuffKind kind = BuffKind::buff) {
  return {.kind = kind,
          .effect = Effect::Raise,
          .endEvent = endEvent,
          .raisedAbility = raisedAbility,
          .sourceAbility = raisedAbility};
}
constexpr BuffRow raiseBest(double Abilities::* raisedAbility) {
  return {.effect = Effect::RaiseBest, .endEvent = BallLost, .raisedAbility = raisedAbility};
}
constexpr BuffRow replace(double Abilities::* raisedAbility) {
  return {.effect = Effect::Replace, .endEvent = BallLost, .raisedAbility = raisedAbility};
}
constexpr BuffRow unblockable(std::uint64_t after) {
  return {.effect = Effect::Unblockable, .endEvent = ShotOrDefending, .precedingPassSkills = after};
}

// ---- The skills ----

// clang-format off
constexpr std::array<SkillRow, skillCount> skills{{
  // Skill                                                            Chance  Factor        Buffs
  {SlidingTackle,              "A01", "SlidingTackle",                  1,    {0.55, 5.5},  {raise(NextUpdate, steal)}},
  {Gamesmanship,               "A02", "Gamesmanship",                   1,    {},           {share(Defending, {-0.22, -2.2})}},
  {Poacher,                    "A03", "Poacher",                        1,    {0.33, 3.3},  {marker(NextUpdate)}},
  {AccurateAnticipation,       "A04", "AccurateAnticipation",           1,    {0.55, 5.5},  {raise(NextUpdate, intercept)}},
  {FlakTower,                  "A05", "FlakTower",                      1,    {0.55, 5.5},  {raise(NextUpdate, intercept)}},
  {Block,                      "A06", "Block",                          0,    {0.55, 5.5},  {}},
  // Each additional athlete with this skill adds the factor to the buff's strength.
  {Catenaccio,                 "A07", "Catenaccio",                     0,    {0.011, 0.11},{share(Attacking, {0.066, 0.66})}},
  {TightMark,                  "A08", "TightMark",                      0,    {0.55, 5.5},  {share(DefendingOrCasterGone, {})}},

  {BreakThrough,               "B01", "BreakThrough",                   1,    {0.55, 5.5},  {raise(NextUpdate, dribble), share(Defending, {0.22, 2.2}, BuffKind::afterSuccessBuff)}},
  {Diving,                     "B02", "Diving",                         0.7,  {0.55, 5.5},  {raise(NextUpdate, dribble)}},
  {Metronome,                  "B03", "Metronome",                      1,    {},           {share(Defending, {0.22, 2.2})}},

  {ThroughBall,                "C01", "ThroughBall",                    1,    {0.55, 5.5},  {raise(BallLost, pass)}},
  {OverHeadBall,               "C02", "OverHeadBall",                   0.5,  {0.55, 5.5},  {raise(BallLost, pass)}},
  {CrossLow,                   "C03", "CrossLow",                       1,    {0.55, 5.5},  {raise(BallLost, pass)}},
  {CorePlayMaker,              "C04", "CorePlayMaker",                  0,    {0.55, 5.5},  {raise(BallLost, pass)}},

  {CalmShoot,                  "D01", "CalmShoot",                      1,    {0.66, 6.6},  {marker(BallLost)}},
  {FoxInTheBox,                "D02", "FoxInTheBox",                    1,    {0.55, 5.5},  {unblockable(bit(ThroughBall))}},
  {PowerfulHeader,             "D03", "PowerfulHeader",                 1,    {0.55, 5.5},  {unblockable(bit(CrossLow) | bit(CornerKickMaster) | bit(FreeKickMaster))}},
  {VolleyShoot,                "D04", "VolleyShoot",                    1,    {0.55, 5.5},  {unblockable(bit(OverHeadBall) | bit(PuntKick))}},
  {ImpactWave,                 "D05", "ImpactWave",                     1,    {},           {share(Never, {-0.22, -2.2}), share(Never, {-0.11, -1.1}, BuffKind::blockBuff)}},
  {TigerShoot,                 "D06", "TigerShoot",                     1,    {0.66, 6.6},  {marker(ShotOrDefending)}},
  {HeavyGunner,                "D07", "HeavyGunner",                    1,    {0.33, 3.3},  {marker(BallLost)}},

  {ZeroError,                  "E01", "ZeroError",                      1,    {0.88, 8.8},  {share(CasterGone, {0.11, 1.1})}},
  {GodReaction,                "E02", "GodReaction",                    1,    {0.88, 8.8},  {share(CasterGone, {0.11, 1.1})}},
  {LegendaryGoalkeeper,        "E03", "LegendaryGoalkeeper",            1,    {0.88, 8.8},  {share(CasterGone, {0.11, 1.1})}},
  {DefenseCommandor,           "E04", "DefenseCommandor",               1,    {0.55, 5.5},  {share(CasterGone, {0.11, 1.1})}},
  {Handing,                    "E05", "Handing",                        1,    {0.55, 5.5},  {}},
  {AirDominator,               "E06", "AirDominator",                   1,    {0.55, 5.5},  {raise(NextUpdate, intercept, &Abilities::anticipation)}},
  {PenaltyKickKiller,          "E07", "PenaltyKickKiller",              0,    {0.66, 6.6},  {marker(BallLeft)}},
  {OrganizeWall,               "E08", "OrganizeWall",                   0,    {0.66, 6.6},  {marker(BallLeft)}},
  {PuntKick,                   "E09", "PuntKick",                       1,    {0.55, 5.5},  {raise(BallLost, &Abilities::launching)}},
  {HighQualityGkPass,          "E10", "HighQualityGkPass",              1,    {0.66, 6.6},  {share(CasterGone, {0.11, 1.1}, BuffKind::selfBuff), support(Gone, &Abilities::launching, BuffKind::passTargetBuff)}},
  {PenaltyBoxSignalFireTurret, "E11", "PenaltyBoxSignalFireTurret",     0.5,  {0.66, 6.6},  {support(Attacking, &Abilities::commanding)}},

  {TeamLeader,                 "F01", "TeamLeader",                     0,    {},           {share(NoCaptain, {0.055, 0.55})}},
  {FreeKickMaster,             "F02", "FreeKickMaster",                 0,    {1.55, 6.5},  {raiseBest(pass)}},
  {PenaltyKickMaster,          "F03", "PenaltyKickMaster",              0,    {1.55, 6.5},  {marker(BallLost)}},
  {CornerKickMaster,           "F04", "CornerKickMaster",               0,    {1.55, 6.5},  {raiseBest(pass)}},
  {Popeye,                     "F05", "Popeye",                         0,    {1.33, 4.3},  {replace(pass)}},
  {KnifeGuard,                 "F06", "KnifeGuard",                     0,    {0.33, 3.3},  {marker(Shot)}},

  {PerpetualMotionMachine,     "G01", "PerpetualMotionMachine",         0,    {},           {share(Gone, {0.033, 0.33})}},
  {ChargeTrumpet,              "G02", "ChargeTrumpet",                  0.3,  {},           {share(Defending, {0.22, 2.2})}},
  {FightTogether,              "G03", "FightTogether",                  0.3,  {},           {share(Attacking, {0.22, 2.2})}},

  {SelfConfidence,             "M01", "SelfConfidence",                 0,    {},           {share(Never, {0.05, 5})}},
  {SoulFluctuation,            "M02", "SoulFluctuation",                0,    {},           {share(Never, {0.08, 8}), share(Never, {-0.04, -4}, BuffKind::debuff)}},
  {PlaceKickTalent,            "M03", "PlaceKickTalent",                0,    {0.15, 15},   {raise(BallLost, pass, BuffKind::passBuff), raise(BallLost, shoot, BuffKind::shootBuff)}},
  {TopAssister,                "M04", "TopAssister",                    0,    {},           {share(Never, {0.06, 6})}},
  {Battery,                    "M05", "Battery",                        0,    {},           {share(Never, {0.06, 6})}},
  {DefendTactics,              "M06", "DefendTactics",                  0,    {},           {share(Never, {0.13, 13})}},
  {ToughGetGoing,              "M07", "ToughGetGoing",                  0,    {},           {share(Never, {0.08, 8})}},
  {RationalSteal,              "M08", "RationalSteal",                  0.7,  {0.18, 18},   {raise(NextUpdate, steal)}},
  {RationalIntercept,          "M09", "RationalIntercept",              0.7,  {0.18, 18},   {raise(NextUpdate, intercept)}},
  {PatronSaint,                "M10", "PatronSaint",                    0,    {},           {share(Never, {0.05, 5})}},
  {Leadership,                 "M11", "Leadership",                     0,    {},           {share(Attacking, {0.08, 8})}},
  {Frustration,                "M12", "Frustration",                    0,    {},           {share(Never, {0.15, 15}), share(Never, {-0.1, -10}, BuffKind::debuff)}},
  {SpurWithLongAccumulation,   "M13", "SpurWithLongAccumulation",       0,    {},           {share(Never, {0.1, 10}), share(Never, {-0.15, -15}, BuffKind::debuff), share(Never, {0.05, 5}, BuffKind::initBuff)}},
  // This skill repeats the buff that triggered it, multiplied by the factor.
  {Emotional,                  "M14", "Emotional",                      0,    {0.2, 20},    {share(Defending, {}, BuffKind::chargeTrumpetBuff), share(Defending, {}, BuffKind::metronomeBuff), share(Attacking, {}, BuffKind::fightTogetherBuff)}},
  // The factor is the part of the grass's effect that this skill removes.
  {AdaptionMaster,             "M15", "AdaptionMaster",                 0,    {0.33, 33},   {}},
  {LeaderMaster,               "M16", "LeaderMaster",                   0,    {},           {share(NotLeading, {0.08, 8})}},
  {LaggerMaster,               "M17", "LaggerMaster",                   0,    {},           {share(NotLagging, {0.13, 13})}},
  {StrikeFirst,                "M18", "StrikeFirst",                    0,    {},           {share(Minute30, {0.13, 13})}},
  {DesperateFight,             "M19", "DesperateFight",                 0,    {},           {share(Minute90, {0.13, 13})}},
}};
// clang-format on

static_assert([] {
  for (int i = 0; i < skillCount; ++i) {
    if (skills[static_cast<std::size_t>(i)].id != static_cast<SkillId>(i)) return false;
  }
  return true;
}());

constexpr int firstTalent = 114, talentStep = 100;

}  // namespace

const SkillRow& skillRow(SkillId skill) { return skills.at(static_cast<std::size_t>(skill)); }

const BuffRow& buffRow(SkillId skill, BuffKind kind) {
  for (const BuffRow& row : skillRow(skill).buffs) {
    if (row.kind == kind) return row;
  }
  throw std::out_of_range("this skill gives no such buff");
}

std::optional<SkillId> findSkill(std::string_view idText) {
  const auto found =
      std::find_if(skills.begin(), skills.end(), [&](const SkillRow& row) { return row.idText == idText; });
  return found == skills.end() ? std::nullopt : std::optional(found->id);
}

int talentNumber(TalentId talent) { return firstTalent + talentStep * static_cast<int>(talent); }

std::optional<TalentId> findTalent(int number) {
  for (int i = 0; i < talentCount; ++i) {
    if (talentNumber(static_cast<TalentId>(i)) == number) return static_cast<TalentId>(i);
  }
  return {};
}

}  // namespace emulator
