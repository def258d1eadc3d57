#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "emulator/Initializer.h"
#include "emulator/TestMatch.h"
#include "emulator/harness/Record.h"
#include "emulator/match/MatchSetup.h"

namespace emulator {
namespace {

using testing::HasSubstr;

// Returns a 4-4-2 side in the server's format. The caller provides the first athlete.
std::string team(const std::string& firstAthlete = R"({"role": 2, "abilities": {"pass": 80}})",
                 const std::string& more = "") {
  std::string athletes = firstAthlete;
  for (const int role : {4, 11, 12, 14, 15, 21, 22, 24, 25, 26}) {
    athletes +=
        R"(, {"role": )" + std::to_string(role) + R"(, "abilities": {"pass": {"value": 90, "bonus": 0.1}}})";
  }
  return R"({"formation": 10, "captain": 12, "corner": 11, "cornerKicker": 15, "penaltyKicker": 2,
             "freeKickShoot": 4, "freeKickPass": 12, "athletes": [)" +
         athletes + "]" + more + "}";
}

std::string record(const std::string& player, const std::string& baseInfo = R"("randSeed": 7)",
                   const std::string& more = "") {
  return R"({"baseInfo": {)" + baseInfo + R"(}, "player": )" + player + R"(, "opponent": )" + team() + more +
         "}";
}

std::string refusalOf(const std::string& json) {
  try {
    makeMatch(parseInitializer(json));
    return "accepted";
  } catch (const InvalidInput& refusal) {
    return refusal.what();
  }
}

}  // namespace

TEST(Initializer, ReadsMatchRecordsFromTheServer) {
  const Initializer initializer = parseInitializer(record(
      team(
          R"({"id": 31, "name": "Tam \"Tin\"\n", "role": 2, "foot": "L", "adeptRole": [2, 4], "abilities": {"pass": 80},
               "feature": {"A01": 5, "C01": 7, "Z99": 3}, "skills": {"A01": 20, "M02": 0, "M03": -1}})",
          R"(, "field": "south", "tactics": {"attackEmphasis": 1, "attackMentality": 2, "defenseMentality": 3, "passTactic": 4},
               "coachBonus": {"FC": {"pass": 0.2}}, "trainerBonus": {"GK": 0.05}, "coachSkill": ["614", 114])"),
      R"("randSeed": "12", "matchTime": 2, "questCondition": {"beginScore": [1], "winGoal": 3})",
      R"(, "ops": {"12": {"manual": {"type": 1, "targetOnfieldId": 5}},
                  "20": {"formation": 10, "roles": [2, 4, 11, 12, 14, 15, 21, 22, 24, 25, 26], "cornerKicker": 4}})"));

  const TeamRecord& player = initializer.player;
  EXPECT_EQ(initializer.baseInfo.randSeed, 12);
  EXPECT_FALSE(initializer.baseInfo.questCondition.beginScore) << "a score needs two numbers";
  EXPECT_EQ(initializer.baseInfo.questCondition.winGoal, 3);
  EXPECT_EQ(player.takers.cornerKicker, Role{11}) << "the server's short name must take precedence";
  EXPECT_EQ(player.sign, -1);
  EXPECT_EQ(player.tactics.passTactic, 4);
  EXPECT_EQ(player.tactics.attackRhythm, 3);
  EXPECT_EQ(player.staff.coach[positionCodeIndex(Role{3})].pass, 0.2);
  EXPECT_THAT(player.coachSkill, testing::ElementsAre(614, 114));
  EXPECT_EQ(player.athletes[0].abilities.pass, 80);
  EXPECT_EQ(player.athletes[0].skills.size(), 2u) << "only learned skills must count, each once";
  EXPECT_EQ(player.athletes[1].bonus.pass, 0.1);
  EXPECT_EQ(initializer.ops.at(12).manual->targetOnfieldId, 5);

  const Initializer stored = parseInitializer(toJson(initializer));
  EXPECT_EQ(toJson(stored), toJson(initializer));
  EXPECT_EQ(stored.player.athletes[0].id, 31);
  EXPECT_EQ(stored.player.athletes[0].trainedRoleBits, 1u << 2 | 1u << 4);
  EXPECT_EQ(stored.player.athletes[1].bonus.pass, 0.1);
  EXPECT_EQ(stored.ops.at(20).lineUp->takers.cornerKicker, Role{4});
}

TEST(Initializer, AcceptsLargeSeeds) {
  const auto seed = [](const std::string& sent) {
    return parseInitializer(record(team(), R"("randSeed": )" + sent)).baseInfo.randSeed;
  };
  EXPECT_EQ(seed("-9000000000000000"), -9'000'000'000'000'000);
  EXPECT_NE(seed("9223372036854775807"), seed("\"5223372036854779999\""));
}

// With a fixed seed, players can exchange advice on this match. An opponent's id can also be a number, and
// some servers send an empty record as a list.
TEST(Initializer, TheLastStoryMatchIgnoresTheServersSeed) {
  const auto seedAgainst = [](const std::string& opponent) {
    std::string json = record(team(), R"("randSeed": 7, "matchType": "quest", "questCondition": [])");
    const std::string start = R"("opponent": {)";
    json.insert(json.find(start) + start.size(), R"("npcID": )" + opponent + ", ");
    return parseInitializer(json).baseInfo.randSeed;
  };
  EXPECT_EQ(seedAgainst(R"("AldeiralB")"), 7);
  EXPECT_EQ(seedAgainst("12"), 7);
  EXPECT_NE(seedAgainst(R"("Portofosco")"), 7);
}

TEST(Initializer, NamesTheInvalidFieldWhenRejectingARecord) {
  const auto athlete = [](const std::string& fields) { return record(team("{" + fields + "}")); };
  const std::pair<std::string, std::string> cases[] = {
      {"{", "not valid JSON"},
      {record(team()) + "x", "character"},
      {record(team(), "\"matchTime\": 1"), "baseInfo.randSeed: is missing"},
      {athlete(R"("role": 2, "abilities": {"pass": "much"})"), "player.athletes[0].abilities.pass"},
      {athlete(R"("role": 2, "abilities": {}, "foot": "X")"), "player.athletes[0].foot"},
      {athlete(R"("role": 2)"), "player.athletes[0].abilities: is missing"},
      {athlete(R"("role": 4, "abilities": {})"), "player.athletes: the roles on the pitch"},  // a role twice
      // A role missing
      {athlete(R"("role": 77, "abilities": {})"), "player.athletes: the roles on the pitch"},
      {record(R"({"formation": 10, "captain": 2})"), "player.athletes: is missing"},
      {record(R"({"formation": 47})"), "player.formation"},
      {record(team(), R"("randSeed": 1)", R"(, "ops": {"x": {}})"), "ops.x"},
      {record(team(), R"("randSeed": 1)", R"(, "ops": {"5": {"manual": {"type": 9}}})"), "ops.5.manual.type"},
  };
  EXPECT_EQ(refusalOf(record(team())), "accepted");
  for (const auto& [json, message] : cases) EXPECT_THAT(refusalOf(json), HasSubstr(message));
}

TEST(Initializer, RejectsRecordsThatExceedTheSizeLimits) {
  const auto withOperations = [](int count) {
    std::string ops = R"("0": {})";
    for (int frame = 1; frame < count; ++frame) ops += ",\"" + std::to_string(frame) + "\":{}";
    return record(team(), R"("randSeed": 1)", ", \"ops\": {" + ops + "}");
  };
  EXPECT_EQ(refusalOf(withOperations(10'000)), "accepted");
  EXPECT_THAT(refusalOf(withOperations(10'001)), HasSubstr("ops: more than"));
  EXPECT_THAT(refusalOf(withOperations(200'000)), HasSubstr("longer than"));
}

}  // namespace emulator
