// Names and numbers in match records: kinds of matches, grounds, positions and kits
#pragma once

namespace club::match {

namespace MatchType {
inline constexpr const char* QUEST = "quest";
inline constexpr const char* LEAGUE = "league";
inline constexpr const char* LADDER = "ladder";
inline constexpr const char* PEAK = "peak";
inline constexpr const char* TRANSPORT = "transport";
inline constexpr const char* WORLDBOSS = "worldBoss";
inline constexpr const char* SPECIFIC = "specific";
inline constexpr const char* FRIEND = "friend";
inline constexpr const char* GUILDCHALLENGE = "guildChallenge";
inline constexpr const char* GUILDWAR = "guildWar";
}  // namespace MatchType

namespace TeamType {
inline constexpr const char* PLAYER = "player";
inline constexpr const char* NPC = "npc";
inline constexpr const char* ROBOT = "robot";  // a preset club with cards from the table `Card`
}  // namespace TeamType

// Values of `matchTime` in a match's record: what follows if the score is level after 90 minutes
namespace MatchTime {
inline constexpr int ExtraTimeAndShootOut = 1, MayBeDrawn = 2, ShootOut = 3, SecondLeg = 5;
}

// Values of `home` in a match's record
namespace Ground {
inline constexpr int Away = 0, Home = 1, Neutral = 2;
}

namespace SpecificPosNum {
inline constexpr int MIN_POS = 1;
inline constexpr int MAX_POS_EXCEPT_GOALKEEPER = 25;
inline constexpr int GOALKEEPER_POS = 26;
}  // namespace SpecificPosNum

inline constexpr int starterCount = 11;
inline constexpr int maxSubstitutions = 3;

// Both teams wear `BACKUP` if their own kits look too similar.
enum class MatchUseShirtType { HOME = 1, AWAY = 2, BACKUP = 3 };

}  // namespace club::match
