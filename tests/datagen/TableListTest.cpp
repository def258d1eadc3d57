// Every table exists, in the expected form and with the expected number of rows.
#include <gtest/gtest.h>

#include "datagen/Tables.h"

namespace club::datagen {
namespace {

enum Form { Keyed, List };

struct Expected {
  const char* table;
  size_t rows;
  bool orMore = false;  // the content of some tables may grow
  Form form = Keyed;
};
constexpr bool orMore = true;

constexpr Expected expected[] = {
    // Cards and skills
    {"Card", 783},
    {"CardAccess", 80, orMore},
    {"PlayerChemical", 300, orMore},
    {"CardModel", 400, orMore},
    {"CardNameCommentBexlan", 50, orMore},
    {"CardNameCommentTarquell", 50, orMore},
    {"Skills", 714, orMore},
    {"EventSkills", 42, orMore},
    {"Skill", 10},
    {"ChiefCoach", 9},
    {"ChiefCoachSkill", 126},
    {"Upgrade", 8},
    {"Grid", 10},
    {"Paster", 80, orMore},
    {"Medal", 80, orMore},
    {"MedalSkill", 19, orMore},
    // Opponents and story
    {"NPCCard", 1050, orMore},
    {"NPCTeamCard", 64, orMore},
    {"TeamTotal", 250, orMore},
    {"QuestTeam", 220},
    {"QuestDesc", 55, orMore},
    {"QuestMap", 220},
    {"Letter", 15, orMore},
    {"LetterCards", 44},
    {"LeagueTeam", 82},
    {"LeagueTeamLvl", 10},
    {"GuildChallengeTeam", 35},
    {"NPCGuild", 2},
    {"NPCGuildTeam", 26},
    {"SpecificMatchBase", 30, orMore},
    {"SpecificMatchReward", 30, orMore},
    {"PowerTargetSelfTeam", 7},
    {"Guide", 10, orMore},
    // Goods and rewards
    {"Item", 80, orMore},
    {"ItemContent", 120, orMore},
    {"RedPacket", 11},
    {"ExchangeItem", 3},
    {"Equipment", 378},
    {"EquipFromQuest", 200, orMore},
    {"PayItem", 8, orMore},
    {"PayItem_android", 3},
    {"PayItem_ios", 3},
    {"PayClubBenefit", 6},
    {"Gacha", 1},
    {"GachaStepUp", 3},
    {"FriendGacha", 1},
    {"VIP", 15, false, List},
    {"VIPBag", 14},
    {"BeginnerCarnival", 100, orMore},
    {"SystemReward", 120, orMore},
    {"LuckWheelnumerical", 18},
    {"WorldBossItem", 15, orMore},
    {"WorldBossSeverRank", 7, orMore},
    {"WorldBossSingleRank", 7, orMore},
    {"Sponsor", 15, orMore},
    {"SponsorLvl", 10},
    {"TeamSponsor", 1},
    {"SponsorUpgrade", 5},
    {"SponsorBaseReward", 9, orMore},
    {"PeakRewardNum", 9, orMore, List},
    {"Honor", 130, orMore},
    // Club and rules
    {"Nation", 56},
    {"CardPiece", 1},
    {"Feature", 5},
    {"Letter2NumPos", 12},
    {"Num2LetterPos", 26},
    {"CardLevel", 70},
    {"CardQuality", 7},
    {"Coupon", 4},
    {"CommonCost", 4},
    {"Mall", 17},
    {"PieceStorePeriod", 10},
    {"ActivitySort", 33},
    {"BeginnerCarnivalBase", 14},
    {"QuizLotteryLimit", 5},
    {"BeginnerCarnivalTotalReward", 11},
    {"QuizLotteryNurmerical", 4},
    {"BrainQuiz", 0},
    {"LevelLimit", 14},
    {"PlayerLevel", 60},
    {"LoseGuide", 12},
    {"QuestBase", 24},
    {"CareerScheduleIndex", 0},
    {"League", 10},
    {"LittleGame", 5},
    {"LeagueSchedule", 1},
    {"LeagueScheduleIndex", 14, false, List},
    {"ArenaGrade", 37},
    {"ArenaScore", 7},
    {"ArenaReward", 6},
    {"ArenaHonor", 34},
    {"ArenaScheduleIndex", 13, false, List},
    {"ArenaStore", 12},
    {"ArenaTips", 3},
    {"LadderDailyReward", 27},
    {"LadderSeason", 10},
    {"PeakHonor", 12},
    {"PeakMysteryBox", 1},
    {"PeakRankReward", 35, false, List},
    {"PeakReward", 35, false, List},
    {"PeakStore", 35},
    {"PeakStoreRefresh", 15},
    {"GuildAuthority", 4},
    {"GuildChallengeBase", 5},
    {"GuildLogo", 15},
    {"GuildRedEnvelope", 5},
    {"GuildWar", 7},
    {"GuildWarBuff", 6},
    {"GuildRewardAmount", 6},
    {"AwayShirt", 2},
    {"GKShirt", 10},
    {"HomeShirt", 64, orMore},
    {"InitShirt", 56},
    {"Shirt", 4},
    {"ShirtMask", 67},
    {"SetSpecial", 2},
    {"SpecificTeamData", 2},
    {"TeamLogoBoard", 7, orMore},
    {"TeamLogoPic", 50, orMore},
    {"TeamLogoColor", 20, orMore},
    {"InitTeam", 14},
    {"InitTeamMember", 1, false, List},
    {"InitTransfer", 6, false, List},
    {"Formation", 46},
    {"BuildingBase", 20},
    {"Building", 20},
    {"HonorBase", 23},
    {"HonorLevel", 100},
    {"HonorReward", 12},
    {"ClubNameGenerate", 3},
    {"FilterWords", 150, orMore, List},
    {"FreezeTips", 9},
    {"Loading", 22},
    {"Commentary", 120, orMore},
    {"CommentaryClips", 320, orMore},
    {"DemoMatch", 24, false, List},
    {"DemoMatchInitializer", 4},
    {"HeroMatchInitializer", 4},
};

void PrintTo(const Expected& table, std::ostream* out) { *out << table.table; }

class TableTest : public testing::TestWithParam<Expected> {};

TEST_P(TableTest, HasTheExpectedStructureAndNumberOfRows) {
  const Expected& table = GetParam();
  ASSERT_TRUE(shipped(table.table)) << "no file data/" << table.table << ".json";
  const Value rows = tables()[table.table];
  EXPECT_EQ(rows.isList(), table.form == List);
  if (table.orMore)
    EXPECT_GE(rows.size(), table.rows);
  else
    EXPECT_EQ(rows.size(), table.rows);
}

INSTANTIATE_TEST_SUITE_P(All, TableTest, testing::ValuesIn(expected),
                         [](const auto& info) { return std::string(info.param.table); });

}  // namespace
}  // namespace club::datagen
