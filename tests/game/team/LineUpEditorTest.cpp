#include <gmock/gmock.h>

#include "game/team/LineUpEditor.h"
#include "game/team/OwnCards.h"
#include "support/Client.h"
#include "trial/DataFuzzer.h"
#include "trial/TrialClub.h"

namespace club::team {
namespace {

using testing::ElementsAre, testing::IsEmpty;

constexpr CardPlace Starter(int position) { return {Group::Starter, position}; }
constexpr CardPlace Bench(int slot) { return {Group::Bench, slot}; }
constexpr CardPlace Candidate(int index) { return {Group::Candidate, index}; }

struct WithClient : testing::Test {
  Client c;
};

struct EditedLineUp : WithClient, FullTeam {
  static std::string names(const std::vector<CardModel>& list) {
    std::string all;
    for (const CardModel& card : list) all += card.getCid().text() + ' ';
    return all;
  }
};

TEST_F(EditedLineUp, CardsCanMoveBetweenThePitchTheBenchAndTheOthers) {
  LineUpEditor edit;
  EXPECT_FALSE(edit.hasChanges());
  EXPECT_EQ(names(edit.candidates.uniqueCards), "N4 O4 ");
  struct {
    CardPlace from, to;
    Value here, there;  // the cards at `from` and `to` afterwards
    const char* candidates;
  } const moves[] = {
      {Starter(2), Starter(4), b, a, "N4 O4 "},
      {Starter(4), Bench(27), l, a, "N4 O4 "},
      // A card that leaves the team takes the other's place in the list, unsorted
      {Candidate(0), Starter(4), l, n, "L4 O4 "},
      {Bench(27), Candidate(1), o, a, "L4 A4 "},
      {Starter(4), Bench(33), 0, n, "L4 A4 "},   // a card can move to an empty place
      {Candidate(1), Starter(4), {}, a, "L4 "},  // the list of candidates has no gap
  };
  for (const auto& [from, to, here, there, candidates] : moves) {
    SCOPED_TRACE(candidates);
    ASSERT_TRUE(edit.move(from, to));
    if (!here.isAbsent()) EXPECT_TRUE(edit.pcidAt(from) == here) << edit.pcidAt(from).text();
    EXPECT_TRUE(edit.pcidAt(to) == there) << edit.pcidAt(to).text();
    EXPECT_EQ(names(edit.candidates.uniqueCards), candidates);
    EXPECT_TRUE(edit.hasChanges());
  }
  EXPECT_EQ(PlayerTeamsModel().getCurrentTeam()["init"]["2"], a) << "edits must not change the saved team";

  edit.remove(Bench(33));
  EXPECT_EQ(names(edit.candidates.uniqueCards), "L4 N4 ") << "candidates must stay sorted";
}

TEST_F(EditedLineUp, CountsAsUnchangedOnceAllChangesAreUndone) {
  LineUpEditor edit;
  edit.move(Starter(2), Starter(4));
  edit.move(Starter(4), Starter(2));
  EXPECT_FALSE(edit.hasChanges());
  edit.currentTeamId = 1;
  EXPECT_TRUE(edit.hasChanges());
  edit.move(Starter(2), Bench(27));
  edit.save();
  EXPECT_FALSE(edit.hasChanges());
  EXPECT_EQ(PlayerTeamsModel().getCurrentTeamId(), 1);
  EXPECT_EQ(PlayerTeamsModel().getTeam(0)["init"]["2"], l);
}

TEST_F(EditedLineUp, TwoCardsOfTheSameFootballerCannotBothBeStarters) {
  const Value younger = add("A3", {"FC"}, 10), copy = add("L4", {"FC"}, 1900);
  LineUpEditor edit;
  ASSERT_EQ(names(edit.candidates.uniqueCards) + names(edit.candidates.duplicateCards), "N4 O4 A3 L4 ");
  const Value before = edit.team.clone();
  EXPECT_FALSE(edit.move(Candidate(2), Starter(12))) << "another card of footballer A is already a starter";
  EXPECT_FALSE(edit.move(Starter(12), Candidate(3))) << "another copy of L's card is already on the bench";
  EXPECT_EQ(edit.team, before);
  EXPECT_EQ(names(edit.candidates.uniqueCards), "N4 O4 A3 ");
  EXPECT_TRUE(edit.move(Candidate(2), Bench(28))) << "a starter's other card may sit on the bench";
  EXPECT_TRUE(edit.move(Bench(28), Starter(2))) << "the bench card must be able to replace the starter";
  EXPECT_EQ(edit.pcidAt(Starter(2)), younger);
  EXPECT_TRUE(edit.move(Candidate(3), Bench(27)))
      << "one copy must be able to replace another: " << copy.text();
}

TEST_F(EditedLineUp, ExplainsWhyItCannotBeSaved) {
  LineUpEditor edit;
  EXPECT_EQ(edit.lineUpProblem(), "");
  edit.team["rep"].set("29", edit.team["rep"]["28"]);
  EXPECT_EQ(edit.lineUpProblem(), "formation_validType_hasSamePlayer");
  edit.team["rep"].set("29", 0);
  edit.team["init"].set("12", add("A5", {"FC"}, 1));
  EXPECT_EQ(edit.lineUpProblem(), "formation_validType_hasSamePlayer");
  EXPECT_TRUE(edit.move(Starter(2), Starter(4))) << "moves that add no new problem must be allowed";
  EXPECT_FALSE(edit.move(Starter(2), Bench(27)));
  edit.remove(Starter(12));
  EXPECT_EQ(edit.lineUpProblem(), "formation_validType_initPlayers_notEnough");
}

TEST_F(EditedLineUp, APositionIsEmptyIfItsCardNoLongerExists) {
  PlayerCardsMapModel().removeCardData(Value::list({keeper}));
  LineUpEditor edit;
  EXPECT_EQ(edit.pcidAt(Starter(26)), 0);
  EXPECT_FALSE(edit.hasChanges());
  EXPECT_NE(edit.lineUpProblem(), "");
}

TEST_F(EditedLineUp, AnAutomaticLineUpIgnoresThePositionFilter) {
  add("P4", {"GK"}, 20);
  LineUpEditor edit;
  edit.positionFilter = {"GK", "DL"};
  edit.updateCandidates();
  EXPECT_EQ(names(edit.candidates.uniqueCards), "P4 ");
  edit.recommend();
  EXPECT_EQ(edit.pcidAt(Starter(26)), keeper);
  EXPECT_EQ(edit.pcidAt(Bench(27)), l);
  EXPECT_EQ(names(edit.candidates.uniqueCards), "") << "nobody is left to choose from";
  edit.remove(Bench(27));
  edit.positionFilter.clear();
  edit.recommend();
  EXPECT_EQ(edit.pcidAt(Bench(27)), l);
}

TEST_F(EditedLineUp, ClearingATeamRemovesItsCardsAndResetsItsTactics) {
  LineUpEditor edit;
  edit.load(1);
  edit.recommend();
  edit.updateCaptainAndTakers();
  EXPECT_NE(edit.team["captain"], 0);
  edit.team["tactics"].set("passTactic", 5);
  edit.currentTeamId = 1;
  edit.clear();
  EXPECT_EQ(edit.pcidAt(Starter(26)), 0);
  EXPECT_EQ(edit.pcidAt(Bench(27)), 0);
  EXPECT_EQ(edit.team["captain"], 0);
  EXPECT_EQ(edit.team["tactics"]["passTactic"], 3);
  EXPECT_EQ(edit.currentTeamId, 0);
  EXPECT_EQ(edit.candidates.uniqueCards.size(), 15u);
}

TEST_F(EditedLineUp, ListsCardsAddedToTheBenchSinceTheLastSave) {
  LineUpEditor edit;
  EXPECT_THAT(edit.newlyBenchedPcids(), IsEmpty());
  edit.move(Bench(27), Bench(28));
  EXPECT_THAT(edit.newlyBenchedPcids(), IsEmpty());
  edit.move(Starter(2), Bench(27));
  EXPECT_THAT(edit.newlyBenchedPcids(), ElementsAre(a));
  edit.move(Bench(27), Starter(2));
  EXPECT_THAT(edit.newlyBenchedPcids(), IsEmpty());
}

TEST(LineUpEditor, ALineUpCanBeEditedAndSavedDespiteDamagedAccountData) {
  Client c;
  DataFuzzer fuzzer(300);
  const Value whole = TrialClub(20).reply();
  for (int i = 0; i < 100; ++i) {
    applyAccount(fuzzer.fuzzed(whole));
    ASSERT_GE(PlayerTeamsModel().getTotalPower(), 0);
    LineUpEditor edit;
    edit.move(Bench(27), Starter(2));
    edit.changeFormation(3);
    edit.updateCaptainAndTakers();
    edit.recommend();
    edit.save();
    ASSERT_FALSE(edit.hasChanges());
    ASSERT_EQ(edit.team["init"].size(), 11u);
  }
}

// ---- Key players ----

Value skill(const char* sid, int level = 1, bool isOpen = true) {
  return {{"sid", sid}, {"lvl", level}, {"isOpen", isOpen}};
}

struct KeyPlayers : EditedLineUp {
  void teach(const Value& pcid, std::vector<Value> skills) {
    PlayerCardsMapModel().getCardData(pcid).set("skills", Value::list(std::move(skills)));
  }
  // Changes the starters, so that the key players are chosen again
  static Value chosen(LineUpEditor& edit) {
    edit.move(Starter(8), Starter(12));
    edit.updateCaptainAndTakers();
    return edit.team;
  }
};

TEST_F(KeyPlayers, AreTheStrongestStartersIfNobodyHasTheRightSkill) {
  LineUpEditor edit;
  edit.updateCaptainAndTakers();
  EXPECT_EQ(edit.team["captain"], 0) << "the roles must not change while the starters stay";
  const Value team = chosen(edit);
  for (const char* role : {"captain", "freeKickShoot", "freeKickPass", "spotKick", "corner"})
    EXPECT_EQ(team[role], a) << role;
  edit.remove(Starter(2));
  edit.updateCaptainAndTakers();
  EXPECT_EQ(edit.team["corner"], b) << "another starter must take over the role";
  edit.move(Candidate(0), Starter(2));
  EXPECT_EQ(chosen(edit)["corner"], b) << "starters must keep their roles";
  edit.keepsCaptainAndTakers = false;
  EXPECT_EQ(chosen(edit)["corner"], a);
}

TEST_F(KeyPlayers, TheCaptainIsTheStarterWithTheBestCaptainSkill) {
  teach(b, {skill("F01", 2)});
  teach(keeper, {skill("F01", 3)});
  teach(a, {skill("F01", 9, false)});
  LineUpEditor edit;
  EXPECT_EQ(chosen(edit)["captain"], keeper);
  teach(keeper, {skill("F01", 2)});
  LineUpEditor another;
  EXPECT_EQ(chosen(another)["captain"], b) << "the strongest of equally skilled footballers must be captain";
}

TEST_F(KeyPlayers, FootballersWithASetPieceSkillAreRatedByTheirBestAttribute) {
  PlayerCardsMapModel().getCardData(b).set("upAttr", {{"steal", 5000}});
  LineUpEditor edit;
  EXPECT_EQ(chosen(edit)["freeKickShoot"], a);
  teach(b, {skill("F02")});
  LineUpEditor withSkill;
  const Value team = chosen(withSkill);
  EXPECT_EQ(team["freeKickShoot"], b);
  EXPECT_EQ(team["freeKickPass"], b);
  EXPECT_EQ(team["spotKick"], b) << "the skill must also count for penalties";
  EXPECT_EQ(team["corner"], b);
  LineUpEditor onlyPenalties;
  onlyPenalties.team.set("freeKickShoot", keeper);
  EXPECT_EQ(chosen(onlyPenalties)["spotKick"], a) << "the skill must not count for penalties alone";
}

}  // namespace
}  // namespace club::team
