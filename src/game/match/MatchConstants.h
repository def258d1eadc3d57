// Values that the server, the match description and the screens of a match share.
#pragma once

namespace club::match {

// What a match is played for. The server sends them; the simulator tests for "quest".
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

// Who a side is.
namespace TeamType {
inline constexpr const char* PLAYER = "player";
inline constexpr const char* NPC = "npc";
inline constexpr const char* ROBOT = "robot";  // a preset club with a player's cards
}  // namespace TeamType

// Numbers of positions. Any other number is a place on the bench.
namespace SpecificPosNum {
inline constexpr int MIN_POS = 1;
inline constexpr int MAX_POS_EXCEPT_GOALKEEPER = 25;
inline constexpr int GOALKEEPER_POS = 26;
}  // namespace SpecificPosNum

inline constexpr int PlayersNumOnField = 11;
inline constexpr int SubstitutionSum = 3;  // in a match

// Who leads and who takes set pieces, as the simulator calls it and as line-ups and the server do.
struct TakerName {
  const char *inMatch, *inLineUp;
};
inline constexpr TakerName takers[] = {{"captain", "captain"},
                                       {"cornerKicker", "corner"},
                                       {"freeKickPasser", "freeKickPass"},
                                       {"freeKickShooter", "freeKickShoot"},
                                       {"penaltyKicker", "spotKick"}};

// The kit that a side wears.
enum class MatchUseShirtType { HOME = 1, AWAY = 2, BACKUP = 3 };

}  // namespace club::match
