// Checks references between tables: the value at `path` of `table` must be a key of `target`.
//
// "" means that no value is set. Tables.h explains paths. "A|B" accepts a key of either table. "@contents" is
// a record of rewards, whose parts have their own tables.
#include <gtest/gtest.h>

#include <algorithm>
#include <string>
#include <string_view>

#include "datagen/Tables.h"

namespace club::datagen {
namespace {

struct Reference {
  const char* table;
  const char* path;
  const char* target;
  const char* exceptions = "";  // values that may be missing, separated by blanks
};

constexpr Reference references[] = {
    // Cards and skills
    {"Card", "modelID", "CardModel"},
    {"Card", "nationIcon", "Nation"},
    {"Card", "position.*", "Letter2NumPos"},
    {"Card", "skill.*", "Skills"},
    {"Card", "grid.*", "Grid"},
    {"Card", "equipBase.*.*.eid", "Equipment"},
    {"Card", "quality", "CardQuality"},
    {"CardAccess", "@", "Card"},
    {"CardNameCommentBexlan", "@", "Card"},
    {"CardNameCommentTarquell", "@", "Card"},
    {"PlayerChemical", "@", "Card"},
    {"PlayerChemical", "*.cids.*", "Card"},
    {"Skills", "cardID", "Card"},
    {"Skills", "cardID2", "Card"},
    {"Skills", "desc3.#", "Skills"},
    {"Skills", "desc4.#", "Skills"},
    {"Skills", "desc5.#", "Letter2NumPos"},
    {"EventSkills", "@", "Skills"},
    {"MedalSkill", "@", "Skills"},
    {"ChiefCoach", "skillInfo.*.id1", "ChiefCoachSkill"},
    {"ChiefCoach", "skillInfo.*.id2", "ChiefCoachSkill"},
    {"Paster", "skill", "Skills"},
    {"Paster", "cardID.*", "Card"},
    // Opponents and story
    {"NPCCard", "modelID", "CardModel"},
    {"NPCCard", "skill.*", "Skills"},
    {"NPCTeamCard", "formationID", "Formation"},
    {"NPCTeamCard", "members.*.cardID", "NPCCard"},
    {"TeamTotal", "robotID", "InitTeam"},
    {"QuestBase", "questList.*", "QuestTeam"},
    {"QuestTeam", "journeyID", "QuestBase"},
    {"QuestTeam", "preID", "QuestTeam"},
    {"QuestTeam", "nextID", "QuestTeam"},
    {"QuestTeam", "teamID", "TeamTotal"},
    {"QuestTeam", "itemDrop.Rand1.eqs.*.0", "Equipment"},
    {"QuestTeam", "itemDrop.Rand1.equipPiece.*.0", "Equipment"},
    {"QuestTeam", "itemDrop.Rand2.item.*.0", "Item"},
    {"QuestDesc", "@", "QuestTeam"},
    {"QuestMap", "@", "QuestTeam"},
    {"Letter", "card.*.=", "Card"},
    {"Letter", "openCondition.quest", "QuestTeam"},
    {"Letter", "finishCondition.quest.*", "QuestTeam"},
    {"Letter", "finishCondition.journey3.*", "QuestBase"},
    {"Letter", "finishCondition.card.*", "Card"},
    {"LetterCards", "@", "Card"},
    {"LetterCards", "*", "Letter"},
    {"LeagueTeam", "teamID", "TeamTotal"},
    {"LeagueTeam", "settingID", "NPCTeamCard"},
    {"LeagueTeam", "leagueLvl", "League"},
    {"LeagueTeamLvl", "*", "LeagueTeam"},
    {"GuildChallengeTeam", "type", "GuildChallengeBase"},
    {"GuildChallengeTeam", "teamID", "TeamTotal"},
    {"GuildChallengeTeam", "eqsID.*", "Equipment"},
    {"GuildChallengeTeam", "itemReward.@", "Item"},
    {"NPCGuild", "guards.*.npcID", "NPCGuildTeam"},
    {"NPCGuildTeam", "teamID", "TeamTotal"},
    {"NPCGuildTeam", "settingID", "NPCTeamCard"},
    {"PowerTargetSelfTeam", "@", "TeamTotal"},
    {"SpecificMatchBase", "nation.*", "Nation"},
    {"SpecificMatchBase", "preID", "SpecificMatchBase"},
    {"SpecificMatchBase", "firstReward", "SpecificMatchReward"},
    {"SpecificMatchBase", "cleanReward.*.=", "SpecificMatchReward"},
    {"Guide", "match", "QuestTeam"},
    {"Guide", "returnPoint", "Guide"},
    // Goods and rewards
    {"Item", "itemContent.*", "ItemContent"},
    {"EquipFromQuest", "@", "Equipment"},
    {"EquipFromQuest", "*.questID", "QuestTeam"},
    {"EquipFromQuest", "*.journeyID", "QuestBase"},
    {"Medal", "medalAdvanced", "Medal", "0"},
    {"Medal", "medalBlessAdvanced", "Medal", "0"},
    {"PayItem", "setSpecial", "SetSpecial"},
    {"SponsorLvl", "@", "League"},
    {"SponsorLvl", "*.ID", "Sponsor"},
    {"SponsorUpgrade", "baseReward.@", "SponsorBaseReward"},
    {"SponsorUpgrade", "specialReward.@", "SponsorBaseReward"},
    {"Gacha", "cardDisplay.*", "Card"},
    {"GachaStepUp", "cardDisplay.*", "Card"},
    {"FriendGacha", "cardDisplay.*", "Card"},
    {"HonorReward", "@", "HonorLevel"},
    // Club and rules
    {"AwayShirt", "mask", "ShirtMask"},
    {"GKShirt", "mask", "ShirtMask"},
    {"HomeShirt", "mask", "ShirtMask"},
    {"InitShirt", "mask", "ShirtMask"},
    {"Shirt", "mask", "ShirtMask"},
    {"InitTeam", "homeKit", "InitShirt"},
    {"InitTeam", "awayKit", "InitShirt"},
    {"InitTeamMember", "posArray.*.memberID", "Card"},
    {"InitTeamMember", "formationID", "Formation"},
    {"InitTransfer", "", "Card"},
    {"TeamLogoBoard", "color.*", "TeamLogoColor"},
    {"Formation", "posArray.*", "Num2LetterPos"},
    {"Formation", "emptyPosArray.*", "Num2LetterPos"},
    {"Num2LetterPos", "", "Letter2NumPos"},
    {"Building", "@", "BuildingBase"},
    {"BuildingBase", "skillAffect.*", "Skills"},
    {"LittleGame", "positionLimit.*", "Letter2NumPos"},
    {"GuildWar", "itemId", "Item"},
    {"ArenaStore", "item.id", "Item"},
    // Records of rewards
    {"ItemContent", "contents", "@contents"},
    {"Letter", "contents", "@contents"},
    {"Mall", "contents", "@contents"},
    {"PayItem", "contents", "@contents"},
    {"PayItem_android", "contents", "@contents"},
    {"PayItem_ios", "contents", "@contents"},
    {"VIPBag", "contents", "@contents"},
    {"BeginnerCarnivalTotalReward", "contents", "@contents"},
    {"SystemReward", "contents", "@contents"},
    {"WorldBossItem", "contents", "@contents"},
    {"SpecificMatchReward", "contents", "@contents"},
    {"SponsorBaseReward", "contents", "@contents"},
    {"ArenaHonor", "contents", "@contents"},
    {"HonorReward", "contents", "@contents"},
    {"PeakHonor", "contents", "@contents"},
    {"PeakMysteryBox", "contents", "@contents"},
    {"PeakRankReward", "contents", "@contents"},
    {"PeakStore", "contents", "@contents"},
};

// The lists in a record of rewards, and the tables of their ids
constexpr const char* rewardLists[][2] = {
    {"item", "Item"},
    {"eqs", "Equipment"},
    {"equipPiece", "Equipment"},
    {"card", "Card"},
    {"cardPiece", "CardPiece|Card"},
    {"paster", "Paster"},
    {"medal", "Medal"},
    {"redPacket", "RedPacket"},
    {"coupon", "Coupon"},
    {"exchangeItem", "ExchangeItem"},
};

bool isKeyOf(std::string_view targets, const std::string& key) {
  for (size_t from = 0; from <= targets.size();) {
    const size_t to = std::min(targets.find('|', from), targets.size());
    const std::string_view target = targets.substr(from, to - from);
    if (shipped(target) && tables()[target].has(key)) return true;
    from = to + 1;
  }
  return false;
}

bool isListed(std::string_view blankParted, const std::string& word) {
  return (' ' + std::string(blankParted) + ' ').find(' ' + word + ' ') != std::string::npos;
}

void checkRewards(const std::string& place, const Value& contents) {
  for (const auto& [list, target] : rewardLists)
    for (const Value& entry : contents[list].items())
      EXPECT_TRUE(isKeyOf(target, entry["id"].text()))
          << place << '.' << list << ": " << entry["id"].text() << " is no key of " << target;
}

void PrintTo(const Reference& reference, std::ostream* out) {
  *out << reference.table << ' ' << reference.path << " -> " << reference.target;
}

class TableReference : public testing::TestWithParam<Reference> {};

TEST_P(TableReference, PointsToAnExistingRow) {
  const auto& [table, path, target, exceptions] = GetParam();
  if (!shipped(table)) GTEST_SKIP() << "TableTest reports that " << table << " is missing";
  visit(table, path, [&](const std::string& place, const Value& value) {
    if (std::string_view(target) == "@contents") return checkRewards(std::string(table) + ' ' + place, value);
    const std::string key = value.text();
    if (key.empty() || isListed(exceptions, key)) return;
    EXPECT_TRUE(isKeyOf(target, key)) << table << ' ' << place << ": " << key << " is no key of " << target;
  });
}

std::string testName(const Reference& reference) {
  std::string name = reference.table;
  for (const char c : '.' + std::string(reference.path)) {
    if (c == '@') name += "keys";
    if (c == '*') name += "each";
    if (c == '.') name += '_';
    if (std::isalnum(static_cast<unsigned char>(c))) name += c;
  }
  return name;
}

INSTANTIATE_TEST_SUITE_P(All, TableReference, testing::ValuesIn(references),
                         [](const auto& info) { return testName(info.param); });

}  // namespace
}  // namespace club::datagen
