// Most of these constants must match the tables in data/.
#pragma once

namespace club {

inline constexpr int maxPlayerLevel = 60;

// Ids in the table `Item`
namespace CommonConstants {
inline constexpr int TrainItemId = 1;
inline constexpr int SweepItemId = 2;
inline constexpr int MoneyItemId = 3;
inline constexpr int DiamondItemId = 4;
inline constexpr int StrengthItemId = 5;
inline constexpr int ExpItemId = 6;
inline constexpr int BagLimitItemId = 7;
inline constexpr int FriendshipId = 8;
inline constexpr int LadderHonorId = 9;
inline constexpr int SkillItemId = 10;
inline constexpr int StardustId = 11;
inline constexpr int BenedictionId = 12;
inline constexpr int PeakPointId = 13;
inline constexpr int CspId = 14;
inline constexpr int SilverMedalId = 15;
inline constexpr int GoldMedalId = 16;
inline constexpr int BlackGoldMedalId = 17;
inline constexpr int PlatinumMedalId = 18;
inline constexpr int OneTicket = 2001;
inline constexpr int TenTicket = 2002;
}  // namespace CommonConstants

// Values of `newItem` in the table `Item`: which contents of a box the player gets
namespace ProbabilityType {
inline constexpr int Must = 1;
inline constexpr int Random = 2;
inline constexpr int Options = 3;
}  // namespace ProbabilityType

namespace LimitType {
inline constexpr int Unlimited = 0;
inline constexpr int LimitedPerActivity = 1;
inline constexpr int LimitedPerDay = 2;
inline constexpr int LimitedInTotal = 3;
}  // namespace LimitType

// Layouts of the purchase dialog
namespace ItemPlateType {
inline constexpr int OrdinaryItemOne = 1;
inline constexpr int OrdinaryItemMulti = 2;
inline constexpr int OrdinaryItemMultiWithMax = 3;
inline constexpr int GiftBoxOne = 4;
inline constexpr int GiftBoxMulti = 5;
inline constexpr int GiftBoxMultiWithMax = 6;
}  // namespace ItemPlateType

// Values of `type` in the table `Equipment`
namespace KindId {
inline constexpr int CLOTH = 1;
inline constexpr int FOOD = 2;
inline constexpr int SHOE = 3;
inline constexpr int GEAR = 4;
inline constexpr int BADGE = 5;
}  // namespace KindId

// Values of `type` in the table `SystemReward`
namespace RewardTaskType {
inline constexpr int Clearance = 1;
inline constexpr int StrengthenPlayer = 2;
inline constexpr int LevelUpPlayer = 3;
inline constexpr int Rookie = 4;
inline constexpr int Other = 5;
}  // namespace RewardTaskType

// Values of `class` in the table `SystemReward`: the tab that lists the task
namespace TASK_TYPE {
inline constexpr int NEW = 1;
inline constexpr int MAIN = 2;
inline constexpr int DAILY = 3;
}  // namespace TASK_TYPE

// Ids in the table `SystemReward`
inline constexpr int monthCardTaskId = 601, supremeMonthCardTaskId = 602, sweepTicketsTaskId = 702,
                     sharingTaskId = 3001;

inline constexpr int squadLimitOfferId = 4;  // in the table `Mall`

// The `picIndex` of the supreme month card in the table `PayItem`
inline constexpr const char* supremeMonthCardPicture = "m900_1";

namespace SkillType {
inline constexpr int EVENT = 1;
inline constexpr int ATTRIBUTE = 2;
inline constexpr int PARTNER = 3;
inline constexpr int MEDAL = 4;
}  // namespace SkillType

// Values of `type` in the table `Paster`, which contains the stickers for cards
namespace PasterMainType {
inline constexpr int General = -1;  // no sticker
inline constexpr int Week = 1;
inline constexpr int Month = 2;
inline constexpr int Honor = 3;
}  // namespace PasterMainType

// Codes in `medalState` of the table `Medal`: what can improve a badge
namespace MedalUpgrade {
inline constexpr int Quality = 1, Blessing = 2, OtherBlessing = 3;
}

namespace SponsorType {
inline constexpr int PAY_IN_FULL = 1;
inline constexpr int PAY_PER_WIN = 2;
}  // namespace SponsorType

namespace QuestNatureType {
inline constexpr int LEAGUE = 1;
inline constexpr int SUPER_CUP = 2;
inline constexpr int NORMAL_CUP = 3;
inline constexpr int SMALL_EAR_CUP = 4;
inline constexpr int BIG_EAR_CUP = 5;
}  // namespace QuestNatureType

inline constexpr int suitableProfilesPerSpecialEvent = 9;

namespace QuestCountryType {
inline constexpr const char* Portugal = "POR";
inline constexpr const char* Netherlands = "NED";
inline constexpr const char* France = "FRA";
inline constexpr const char* Italy = "ITA";
inline constexpr const char* England = "ENG";
inline constexpr const char* Spain = "SPA";
}  // namespace QuestCountryType

inline constexpr int chapterCount = 20;

// The last dialogue that a stage has shown, as its key in the table `QuestDesc`
namespace QuestPlotShowPos {
inline constexpr int MATCH_STAGE_NONE = 0;
inline constexpr int MATCH_STAGE_BEFORE = 1;
inline constexpr int MATCH_STAGE_AFTER = 2;
}  // namespace QuestPlotShowPos

}  // namespace club
