// Cut scenes while the ball is out of play: which ones are shown, with whom, and how the match continues.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>

#include "match/coregame/actionlayer/DeadBallTimeManager.h"
#include "support/Client.h"
#include "support/MatchOnScreen.h"

namespace club::match {
namespace {

using namespace playback;
using enum MatchState;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

constexpr Slot striker{9}, opponent{20};

struct CutScenesTest : testing::Test {
  struct Notes : MatchListener {
    std::vector<std::string> told;
    int staged = 0;
    void onDeadBallTime() override { ++staged; }
    PerSlot<AthleteId> looks{};
    void onStartTime() override { told.push_back("start"); }
    void onHalfTime() override { told.push_back("half time"); }
    void onPenaltyShootOut() override { told.push_back("shoot-out"); }
    void onGameOver() override { told.push_back("over"); }
    void onPlaybackStarts() override { told.push_back("replay"); }
    void onSubstitute(const std::vector<AthleteId>& on, const std::vector<AthleteId>& off) override {
      told.push_back(std::to_string(on[0].number) + " for " + std::to_string(off[0].number));
    }
    void updateMeshAndKit(Slot slot, AthleteId athlete) override { looks[slot] = athlete; }
  };

  Client client;
  MatchOnScreen match;
  Playback& screen = match.screen();
  std::shared_ptr<MatchInfoModel> info = std::make_shared<MatchInfoModel>();
  PlaybackManager replays{screen, match, false};
  CameraCtrlCore camera{screen, replays, false};
  DeadBallTimeManager deadBall{screen, replays, camera, info};
  Notes notes;
  double time = 0;

  CutScenesTest() {
    for (MatchListener* each : {static_cast<MatchListener*>(&notes), static_cast<MatchListener*>(&deadBall),
                                static_cast<MatchListener*>(&replays)})
      match.listeners.add(*each);
    for (const Slot slot : athleteSlots)
      screen.characters[slot].pose.position = {2.0 * slot.index - 20, 0,
                                               slot.isInPlayerTeam() ? 10.0 : -10.0};
  }

  KeyFrame& keyFrame(MatchState event, MatchStage stage = MatchStage::SecondHalf) {
    MatchFrame& frame = match.keyFrame(time += 0.5, event);
    for (const Slot slot : athleteSlots) frame.poses[slot] = screen.characters[slot].pose;
    frame.keyFrame->stage = stage;
    return *frame.keyFrame;
  }
  void takenBy(Slot taker, Vec3 ball) {  // sets who takes the restart
    match.frames.back().ball = ball;
    match.frames.back().touches = {{.time = time, .position = ball, .owner = taker}};
  }
  void shot(Slot shooter, double probability = 0.5, Vec3 from = {3, 0, 40}) {
    screen.characters[shooter].pose.position = from;
    deadBall.onWithBallActionStart({.slot = shooter, .type = ActionType::Shoot});
    deadBall.onPostShoot({}, {.goalProbability = probability});
  }
  // The names of the scenes that are shown during this time
  std::vector<std::string> watch(double seconds = 40) {
    std::vector<std::string> names;
    const DeadBallScene* last = nullptr;
    for (double left = seconds; left > 0; left -= 0.1) {
      screen.advance(0.1, 0.1);
      const DeadBallScene* now = screen.cutScenes.currentScene();
      if (now && (now != last || names.back() != now->name)) names.push_back(now->name);
      last = now;
    }
    return names;
  }
  // The first of these scenes
  const DeadBallScene& open() {
    while (!screen.cutScenes.currentScene()) screen.advance(0.1, 0.1);
    return *screen.cutScenes.currentScene();
  }
};

const CharacterAction& of(Slot slot, const DeadBallScene& scene) {
  return *std::ranges::find(scene.characterActions, slot, &CharacterAction::id);
}

}  // namespace

// ---- Which scenes are shown ----

TEST_F(CutScenesTest, ScenesDependOnTheReasonForTheStoppage) {
  struct Case {
    MatchState event;
    Slot shooter;
    double probability;
    int ownScore;
    std::vector<std::string> scenes;
  };
  for (const Case& c : {
           Case{TimedKickOff, striker, 0.5, 1, {"Goal", "GoalStep2"}},
           Case{TimedKickOff, striker, 0.5, -1, {"GoalPickupBall"}},
           Case{TimedKickOff, opponent, 0.5, 0, {"OpponentGoal", "Complain"}},
           Case{TimedKickOff, {}, 0, 0, {"MissShoot"}},
           Case{GoalKick, striker, 0.35, 0, {"MissShoot"}},
           Case{GoalKick, striker, 0.25, 0, {}},
           Case{GoalKick, opponent, 0.1, 0, {"Complain"}},
           Case{CornerKick, opponent, 0.1, 0, {"GoodDefense"}},
           Case{CornerKick, {}, 0, 0, {}},
           Case{PenaltyKick, {}, 0, 0, {"ArgueWithRef"}},
       }) {
    deadBall.onWithBallActionStart({.slot = striker, .type = ActionType::Pass});
    if (c.shooter) shot(c.shooter, c.probability);
    KeyFrame& frame = keyFrame(c.event);
    frame.playerScore = std::max(c.ownScore, 0);
    frame.opponentScore = std::max(-c.ownScore, 0);
    frame.foulAthlete = opponent;
    EXPECT_EQ(watch(12), c.scenes) << static_cast<int>(c.event) << ' ' << c.shooter.index;
    time = screen.live.time + 1;
    screen.replays.stop(0, true);
    watch(1);
  }
}

TEST_F(CutScenesTest, EachAssistantRefereeFlagsOffsidesInHisOwnHalf) {
  struct Case {
    Vec3 player;
    std::string scene;
    emulator::Vec2 place;
  };
  for (const Case& c :
       {Case{{25, 0, 30}, "RefOffsideNear", {37.3, 30}}, Case{{25, 0, -30}, "RefOffsideFar", {-37.3, -30}},
        Case{{-5, 0, -30}, "RefOffsideMiddle", {-37.3, -30}}}) {
    screen.characters[striker].pose.position = c.player;
    KeyFrame& frame = keyFrame(IndirectFreeKick);
    frame.breakReason = BreakReason::Offside;
    frame.foulAthlete = striker;
    const DeadBallScene& scene = open();
    EXPECT_EQ(scene.name, c.scene);
    EXPECT_EQ(scene.scenePosition.x, c.place.x);
    EXPECT_EQ(scene.characterActions[0].id, assistantReferee);
    watch(5);
  }
}

TEST_F(CutScenesTest, TheLosingTeamHurriesToTakeAThrowIn) {
  struct Case {
    Slot touchedLast;
    int own, others;
    std::string_view scene;
  };
  for (const Case& c :
       {Case{opponent, 0, 1, "PickThrowInBall_Hurry"}, Case{opponent, 1, 0, "PickThrowInBall"},
        Case{striker, 1, 0, "PickThrowInBall_Hurry"}, Case{striker, 0, 1, "PickThrowInBall"}}) {
    DeadBall now{.ball = {37.5, 0.1, 20}, .ballHandler = c.touchedLast};
    now.frame = {.matchEvent = ThrowIn, .playerScore = c.own, .opponentScore = c.others};
    now.positions[striker] = now.positions[opponent] = {36, 0, 20};
    const PlannedScene& planned = scenesAtStoppage(now).front();
    EXPECT_EQ(planned.scene, c.scene);
    EXPECT_EQ(planned.hero(now), c.touchedLast == striker ? opponent : striker);
    EXPECT_EQ(planned.position(now), (Vec3{36.7, 0, 20}));
  }
}

TEST_F(CutScenesTest, AGoalkeeperCelebratesAMissOnlyIfItCameStraightFromASetPiece) {
  for (const bool isCaughtBefore : {false, true}) {
    keyFrame(CenterDirectFreeKick).foulAthlete = striker;
    keyFrame(NormalPlayOn);
    takenBy(opponent, {0, 0.1, 30});
    watch();
    if (isCaughtBefore)
      deadBall.onWithBallActionStart({.slot = playerGoalkeeper,
                                      .type = ActionType::Save,
                                      .save = Save{.shootResult = ShootResult::Caught}});
    shot(opponent, 0.1);
    time = screen.live.time + 1;
    keyFrame(GoalKick);
    EXPECT_THAT(watch(), ElementsAre(isCaughtBefore ? "Complain" : "GoodDefense"));
    time = screen.live.time + 1;
  }
}

TEST_F(CutScenesTest, HidesAthletesWhoStandInTheWay) {
  screen.characters[Slot{12}].pose.position = {5, 0, -10};
  screen.characters[Slot{11}].pose.position = {4.9, 0, -10};
  keyFrame(CenterDirectFreeKick).foulAthlete = opponent;  // at 20, -10
  const auto& shown = open().characterActions;
  EXPECT_EQ(std::ranges::count(shown, Slot{12}, &CharacterAction::id), 0);
  EXPECT_EQ(std::ranges::count(shown, Slot{11}, &CharacterAction::id), 1);
}

TEST_F(CutScenesTest, TheTakerIsShownPlacingTheBallBeforeASetPiece) {
  keyFrame(CornerKick);
  keyFrame(NormalPlayOn);
  takenBy(striker, {36, 0.1, 54});
  const DeadBallScene& corner = open();
  EXPECT_EQ(corner.name, "SetBallCornerKick");
  EXPECT_EQ(corner.characterActions[0].id, striker);
  EXPECT_EQ(screen.live.time, 1);  // the restart waits
  watch(5);
  keyFrame(PenaltyKick).foulAthlete = striker;
  keyFrame(NormalPlayOn);
  takenBy(opponent, {0, 0.1, 44});
  EXPECT_THAT(watch(), ElementsAre("ArgueWithRef", "SetBallPenalty_Oppoennt"));
  keyFrame(CenterDirectFreeKick).foulAthlete = opponent;
  keyFrame(NormalPlayOn);
  takenBy(striker, {25, 0.1, 30});
  while (open().name != "SetBallFreeKick") watch(0.1);
  EXPECT_NEAR(open().sceneRotation, 180 - 45, 1e-6);  // turned towards the goal
}

TEST_F(CutScenesTest, AMatchHasScenesAtItsStartAtHalfTimeAndAtItsEnd) {
  keyFrame(NontimedKickOff, MatchStage::FirstHalf);
  EXPECT_THAT(watch(), ElementsAre("GroupEnter", "SoloEnter", "HandShake", "RefKickOff", "WaitKickOff"));
  EXPECT_THAT(notes.told, ElementsAre("start"));
  keyFrame(NontimedKickOff).opponentScore = 1;
  EXPECT_THAT(watch(), ElementsAre("Whistle", "HalfExitLose"));
  keyFrame(GameOver).playerScore = 2;
  EXPECT_THAT(watch(), ElementsAre("Whistle", "OverExitWin", "OverExitWinStep2", "OverExitWinStep3"));
  EXPECT_THAT(notes.told, ElementsAre("start", "start", "half time", "over"));
}

TEST_F(CutScenesTest, FastForwardSkipsAllScenes) {
  screen.startFastForward(1.5);
  keyFrame(NontimedKickOff);
  keyFrame(ThrowIn);
  keyFrame(CornerKick);
  keyFrame(NormalPlayOn);
  takenBy(striker, {36, 0.1, 54});
  keyFrame(GameOver);
  EXPECT_THAT(watch(), IsEmpty());
  EXPECT_THAT(notes.told, ElementsAre("half time", "over"));
  EXPECT_FALSE(screen.isInFastForward());
}

TEST_F(CutScenesTest, ShowsScenesOnlyBeforeDecisiveKicksInAShootOut) {
  struct Case {
    int round;
    bool isSecond;
    int own, others;  // goals before the kick, which the player's team takes
    bool isShown;
  };
  for (const Case& c : {
           Case{2, true, 0, 2, false},
           Case{3, false, 2, 0, false},
           Case{3, true, 0, 3, true},
           Case{3, true, 0, 2, false},
           Case{4, false, 3, 1, true},
           Case{4, true, 1, 3, true},
           Case{4, true, 3, 2, true},
           Case{6, false, 5, 5, false},
           Case{6, true, 5, 5, true},
       }) {
    DeadBall now{.previousEvent = PenaltyShootOutKick, .taker = striker};
    now.frame = {
        .penaltyShootOutRound = c.round, .playerShootOutScore = c.own, .opponentShootOutScore = c.others};
    now.shootOutKickNumber = 2 * c.round - !c.isSecond;
    EXPECT_EQ(!scenesBeforeRestart(now).empty(), c.isShown) << c.round << ' ' << c.own << ':' << c.others;
  }
}

TEST_F(CutScenesTest, AShootOutBeginsAndEndsWithCutScenes) {
  keyFrame(PenaltyShootOutKick);
  EXPECT_THAT(watch(), ElementsAre("Whistle", "PenaltyShootOutStretch"));
  keyFrame(NormalPlayOn);
  takenBy(opponent, {0, 0.1, 44});
  EXPECT_THAT(watch(), ElementsAre("PenaltyShootOutUp_Opponent", "PenaltyShootOutWait_Opponent"));
  shot(opponent);
  keyFrame(GameOver).playerShootOutScore = 1;
  EXPECT_THAT(watch(), ElementsAre("PSO_PlayerWin_OpponentKick", "ChampionCheer", "OverExitDraw",
                                   "OverExitDrawStep2"));
  EXPECT_THAT(notes.told, ElementsAre("shoot-out", "over"));
}

// It must be replayed once like any other penalty, and not three times like a goal from open play.
TEST_F(CutScenesTest, EachShootOutKickIsReplayedOnlyOnce) {
  for (const double untilNext : {3.0, 7.0}) {
    keyFrame(PenaltyShootOutKick);
    watch();
    keyFrame(NormalPlayOn);
    takenBy(striker, {0, 0.1, 44});
    watch();
    notes.told.clear();
    shot(striker);
    for (double passed = 0; passed < untilNext; passed += 0.1) match.frame(time += 0.1);
    keyFrame(PenaltyShootOutKick);
    watch();
    EXPECT_THAT(notes.told, ElementsAre("replay")) << untilNext;
  }
}

// ---- After the scenes ----

TEST_F(CutScenesTest, AGoalIsReplayedAfterTheCelebration) {
  keyFrame(NormalPlayOn);
  for (int i = 0; i < 10; ++i) match.frame(time += 0.1);
  watch(1.5);
  shot(striker);
  keyFrame(TimedKickOff).playerScore = 1;
  open();
  for (; screen.cutScenes.currentScene(); watch(0.1)) EXPECT_THAT(notes.told, IsEmpty());
  watch(20);
  EXPECT_THAT(notes.told, Contains("replay"));
}

TEST_F(CutScenesTest, TheRefereesWhistleCannotBeSkippedButTheNextSceneCan) {
  keyFrame(NontimedKickOff);
  EXPECT_EQ(open().name, "Whistle");
  deadBall.tryToSkipDeadBallTimeScene();
  watch(1);
  EXPECT_TRUE(deadBall.inDeadBallTime());
  while (open().name == "Whistle") watch(0.1);
  deadBall.tryToSkipDeadBallTimeScene();
  EXPECT_FALSE(deadBall.inDeadBallTime());
  watch(0.6);
  EXPECT_THAT(notes.told, ElementsAre("start", "half time"));
}

// ---- Roles ----

TEST_F(CutScenesTest, NobodyPlaysTwoRolesInAScene) {
  using enum CharacterType;
  PerSlot<Vec3> places{};
  for (const Slot slot : athleteSlots) places[slot] = {1.0 * slot.index, 0, 0};
  const auto cast = [&](std::vector<CharacterType> types, FixedCast given, std::optional<Vec3> nextTo = {}) {
    std::vector<SceneRole> roles;
    for (const CharacterType type : types) roles.push_back({type, {}});
    std::vector<int> ids;
    for (const Slot slot : assignRoles(roles, given, places, nextTo)) ids.push_back(slot.index);
    return ids;
  };
  EXPECT_THAT(cast({Player, Hero, Player}, {.hero = {7}}, places[Slot{7}]), ElementsAre(6, 7, 8));
  EXPECT_THAT(cast({PlayerCaptain, Referee, Opponent}, {.playerCaptain = {4}}, Vec3{30, 0, 0}),
              ElementsAre(4, 22, 21));
  // Without a hero, the role stays empty
  EXPECT_THAT(cast({Hero, AssistantReferee}, {}), ElementsAre(-1, 23));
  EXPECT_THAT(cast(std::vector(12, Player), {}), testing::Each(-1));  // there are only eleven athletes
  std::vector<int> all = cast({PlayerOutfielder, Player, Player, Any, PlayerOutfielder}, {});
  std::ranges::sort(all);
  EXPECT_EQ(std::ranges::adjacent_find(all), all.end());
}

TEST_F(CutScenesTest, AfterAGoalOneTeamCelebratesAndTheOtherLooksDejected) {
  screen.characters[opponentGoalkeeper].pose = {{0, 0, -54}, 33};
  shot(striker);
  keyFrame(TimedKickOff).playerScore = 1;
  const DeadBallScene& scene = open();
  EXPECT_EQ(scene.scenePosition.x, 25);  // the corner nearest to his shot
  EXPECT_EQ(scene.characterActions[0].id, striker);
  EXPECT_EQ(of(opponentGoalkeeper, scene).rotation, 33);
  const CharacterAction& beaten = of({15}, scene);
  EXPECT_TRUE(beaten.action.starts_with("F_S"));
  EXPECT_EQ(beaten.rotation, yawToward(Vec3{0, 0, -54} - toVec3(beaten.position)));
  const CharacterAction& winner = of(playerGoalkeeper, scene);
  EXPECT_TRUE(winner.action.starts_with("F_B")) << winner.action;
  EXPECT_EQ(winner.rotation, yawToward(Vec3{25, 0, 49} - toVec3(winner.position)));
}

TEST_F(CutScenesTest, TheWinnersCelebrateAfterTheFinalWhistle) {
  keyFrame(GameOver).playerScore = 1;
  const DeadBallScene& scene = open();
  EXPECT_EQ(scene.characterActions.size(), 22u);
  EXPECT_TRUE(of({5}, scene).action.starts_with("F_B"));
  EXPECT_EQ(of({5}, scene).action, of({10}, scene).action);  // their group has five members
  EXPECT_TRUE(of({15}, scene).action.starts_with("F_C"));
}

// ---- Substitutions ----

TEST_F(CutScenesTest, ASubstituteIsShownWithTheAthleteHeReplaces) {
  const auto deploy = [&](auto change) {
    keyFrame(Substitution);
    KeyFrame& restart = keyFrame(NormalPlayOn);
    restart.isDeployed = true;
    change(restart.toAthleteId);
    return watch(3);
  };
  EXPECT_THAT(deploy([](auto& athletes) { std::swap(athletes[2], athletes[3]); }), IsEmpty());
  EXPECT_THAT(notes.told, IsEmpty());
  EXPECT_THAT(deploy([](auto& athletes) { athletes[4] = {30}; }), ElementsAre("SubstitutionUp"));
  EXPECT_THAT(notes.told, ElementsAre("30 for 5"));
  EXPECT_EQ(notes.looks[Slot{4}].number, 30);
  EXPECT_EQ(notes.looks[Slot{10}].number, 5);  // another athlete plays his role,
  deadBall.tryToSkipDeadBallTimeScene(0);
  watch(0.2);
  EXPECT_EQ(notes.looks[Slot{10}].number, 11);  // and then gets his own look back
  EXPECT_THAT(deploy([](auto& athletes) { athletes[0] = {31}; }), IsEmpty());  // goalkeepers get no scene
}

TEST_F(CutScenesTest, EachSubstituteIsShownWithTheAthleteWhosePositionHeTakes) {
  const auto positions = [&](int of3, int of4, int of30, int of31) {
    const Value athletes = Value::list();
    for (const auto& [id, role] : {std::pair{3, of3}, {4, of4}, {30, of30}, {31, of31}})
      athletes.push({{"id", id}, {"role", role}});
    info->data = {{"player", {{"athletes", athletes}}}};
  };
  positions(10, 12, 0, 0);
  keyFrame(NormalPlayOn);
  watch(1);
  positions(0, 0, 12, 10);
  keyFrame(Substitution);
  KeyFrame& restart = keyFrame(NormalPlayOn);
  restart.isDeployed = true;
  // The simulator assigns their slots in this order
  restart.toAthleteId[2] = {30}, restart.toAthleteId[3] = {31};
  watch(3);
  EXPECT_THAT(notes.told, Contains("30 for 4"));
}

TEST_F(CutScenesTest, DevelopersCanPreviewOneOrAllVariantsOfAScene) {
  const auto& variants = sceneVariants("HandShake").variants;
  deadBall.previewScene("HandShake", 1, {5, 0, 40});
  EXPECT_EQ(open().characterActions.size(), variants[0].characterActions.size());
  EXPECT_EQ(notes.staged, 1);
  deadBall.previewScene("HandShake", 0, {5, 0, 40});
  EXPECT_EQ(notes.staged, 1 + static_cast<int>(variants.size()));
}

TEST_F(CutScenesTest, EveryVariantOfEverySceneCanBeShown) {
  EXPECT_EQ(allCutScenes().size(), 42u);
  for (const SceneVariants& kind : allCutScenes())
    for (size_t variant = 1; variant <= kind.variants.size(); ++variant) {
      std::vector<Slot> ids;
      for (size_t i = 0; i < kind.variants[variant - 1].characterActions.size(); ++i)
        ids.push_back({static_cast<int>(i)});
      deadBall.addDeadBallTimeScene(kind.name, static_cast<int>(variant),
                                    {.position = {1, 0, -1}, .ids = ids, .applyActionToRest = true});
      EXPECT_EQ(open().name, kind.name);
      EXPECT_GE(open().characterActions.size(), ids.size());
      watch(6);
    }
}

}  // namespace club::match
