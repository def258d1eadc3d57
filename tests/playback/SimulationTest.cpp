// A match has the same result at any display speed, and its log replays it exactly.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <bit>

#include "emulator/Initializer.h"
#include "emulator/harness/Record.h"
#include "libs/Json.h"
#include "playback/Simulation.h"
#include "trial/ReplyFormat.h"

namespace club::playback {
namespace {

// A checksum of all frames, and the data that prove the result.
struct Seen {
  uint64_t frames = 0xcbf29ce484222325;
  Value playerStats, opponentStats;
  int hashKey = 0;
  bool operator==(const Seen&) const = default;

  void add(double number) { frames = (frames ^ std::bit_cast<uint64_t>(number)) * 0x100000001b3; }
  void add(const MatchFrame& frame) {
    add(frame.time);
    for (const Pose& pose : frame.poses) add(pose.position.x), add(pose.position.z), add(pose.yaw);
    add(frame.ball.x), add(frame.ball.z), add(static_cast<double>(frame.actions.size()));
    if (!frame.keyFrame) return;
    playerStats = frame.keyFrame->playerStats;
    opponentStats = frame.keyFrame->opponentStats;
    hashKey = frame.keyFrame->hashKey.value_or(0);
  }
};

const Value attackingTactics{{"attackEmphasis", 5},
                             {"attackMentality", 5},
                             {"attackRhythm", 5},
                             {"defenseMentality", 1},
                             {"passTactic", 2}};

std::string record(int seed) { return emulator::toJson(emulator::exampleInitializer(seed)); }

// Plays the match to its end. `user` answers every prompt.
template <class User>
Seen play(Simulation& match, double secondsPerLook, User user) {
  Seen seen;
  for (double shown = 0; !match.isOver(); shown += secondsPerLook) {
    for (const MatchFrame& frame : match.advance(shown)) {
      seen.add(frame);
      for (const Prompt& prompt : frame.prompts) user(match, prompt, frame);
    }
  }
  return seen;
}

void letThrough(Simulation& match, const Prompt& prompt, const MatchFrame&) { match.answer(prompt.kind); }

Value formation(const std::string& json) {
  const Value team = parseJson(json)["player"];
  return {{"formation", team["formation"]}, {"athletes", team["athletes"].clone()}};
}

}  // namespace

TEST(Simulation, TheFrameRateDoesNotChangeAMatch) {
  Simulation smooth(record(3)), jerky(record(3));
  const Seen seen = play(smooth, 1.0 / 60, letThrough);
  EXPECT_EQ(play(jerky, 7, letThrough), seen);
  EXPECT_NE(seen.hashKey, 0);
  EXPECT_GT(seen.playerStats["passTimes"].num(), 20);
}

TEST(Simulation, ReplayingTheLogReproducesTheMatch) {
  int shots = 0, choicesMade = 0, choices = 0, lineUps = 0, tactics = 0, changes = 0;
  for (int seed = 1; seed <= 8; ++seed) {
    const std::string text = record(seed);
    const auto user = [&](Simulation& match, const Prompt& prompt, const MatchFrame& frame) {
      if (prompt.kind == PromptKind::Shot && prompt.slot.isInPlayerTeam()) {
        const double goal = frame.keyFrame || frame.ball.z > 0 ? 55 : -55;
        return match.answer(
            emulator::AimedShot{{2.51234, goal}, 1.23456, {frame.ball.x + 1, goal / 2}, 0.8, false});
      }
      if (prompt.kind == PromptKind::Choice)  // half of the choices are passes to nobody, which are refused
        return match.answer(emulator::ManualChoice{
            ++choicesMade % 2 ? ManualOperateType::Dribble : ManualOperateType::Pass, {}, 1});
      if (prompt.kind == PromptKind::Stoppage && frame.time > 60 && changes < seed) {
        Value lineUp = formation(text);
        const Value starter = lineUp["athletes"][3], substitute = lineUp["athletes"][11];
        const Value role = starter["role"];
        starter.set("role", substitute["role"]);
        substitute.set("role", role);
        match.changeLineUp(lineUp);
        match.changeTactics(attackingTactics);
        ++changes;
      }
      match.answer(prompt.kind);
    };
    Simulation live(text);
    const Seen seen = play(live, 0.5, user);

    Value stored = parseJson(text);
    stored["baseInfo"].set("isReplay", true);
    stored.set("ops", parseJson(toJson(live.operations())));
    for (const ReplyFormat format : {ReplyFormat::Least, ReplyFormat::Texts, ReplyFormat::Lists}) {
      Simulation replay(toJson(formatted(stored, format)));
      EXPECT_EQ(play(replay, 3, letThrough), seen) << "seed " << seed;
    }
    for (const auto& [frame, operation] : live.operations().entries()) {
      lineUps += operation.has("roles");
      tactics += operation.has("tactics");
      choices += operation.has("manual");
      if (!operation.has("shoot")) continue;
      ++shots;
      EXPECT_EQ(operation["shoot"]["target"]["x"], 2.512);  // servers may store only three decimals
    }
  }
  EXPECT_GT(shots, 3);
  EXPECT_GT(choices, 8);
  EXPECT_EQ(lineUps, 8);
  EXPECT_EQ(tactics, 8);
}

TEST(Simulation, AFootballerWhoComesOnBeforeAShootOutIsAmongItsKickers) {
  std::vector<AthleteId> kickers;
  for (int seed = 1; kickers.empty() && seed < 50; ++seed) {  // until a match is drawn
    emulator::Initializer cupMatch = emulator::exampleInitializer(seed);
    cupMatch.baseInfo.matchTime = 3;
    const std::string text = emulator::toJson(cupMatch);
    Simulation simulation(text);
    play(simulation, 1, [&](Simulation& match, const Prompt& prompt, const MatchFrame& frame) {
      if (frame.keyFrame && frame.keyFrame->matchEvent == MatchState::PenaltyShootOutKick) {
        kickers = frame.keyFrame->playerPenaltyShootOutIds;
        Value lineUp = formation(text);
        const Value starter = lineUp["athletes"][3], substitute = lineUp["athletes"][11];
        substitute.set("role", starter["role"]);
        starter.set("role", 0);
        match.changeLineUp(lineUp);
      }
      match.answer(prompt.kind);
    });
  }
  EXPECT_EQ(std::ranges::count(kickers, AthleteId{4}), 0);
  EXPECT_EQ(std::ranges::count(kickers, AthleteId{12}), 1);
}

TEST(Simulation, ChangesSavedJustBeforeTheMatchIsSkippedStillCount) {
  const std::string text = record(1);
  const auto logAfter = [&](const auto& change) {
    Simulation match(text);
    match.advance(0);
    change(match);
    return toJson(match.operations());
  };
  EXPECT_THAT(logAfter([&](Simulation& match) { match.changeLineUp(formation(text)); }),
              testing::HasSubstr("roles"));
  EXPECT_THAT(logAfter([](Simulation& match) { match.changeTactics(attackingTactics); }),
              testing::HasSubstr("passTactic"));
  const auto changeTooLate = [](Simulation& match) {
    play(match, 1, letThrough);
    match.changeTactics(attackingTactics);
  };
  EXPECT_THAT(logAfter(changeTooLate), Not(testing::HasSubstr("passTactic")));
}

TEST(Simulation, LogsOnlyValidInputFromThePlayer) {
  Simulation match(record(1));
  match.changeTactics({{"attackEmphasis", 5}});  // incomplete; storing it would make the whole log unreadable
  const auto user = [](Simulation& simulation, const Prompt& prompt, const MatchFrame&) {
    // An answer that nobody has asked for
    simulation.answer(prompt.kind == PromptKind::Shot ? PromptKind::Stoppage : PromptKind::Shot);
    EXPECT_TRUE(simulation.advance(1e6).empty());
    if (prompt.kind != PromptKind::Shot) return simulation.answer(prompt.kind);
    simulation.answer(emulator::AimedShot{.target = {0, 55}, .duration = 20});  // play can't wait that long
  };
  play(match, 1, user);
  for (const auto& [frame, operation] : match.operations().entries()) {
    EXPECT_EQ(operation.size(), 1u) << toJson(operation);
    EXPECT_EQ(operation["manual"]["type"], 0);
  }
}

TEST(Simulation, RejectsMatchDataWithoutTwoCompleteTeams) {
  EXPECT_THROW(Simulation("{}"), emulator::InvalidInput);
  Value tooFew = parseJson(record(1));
  tooFew["player"]["athletes"].take(0);
  EXPECT_THROW(Simulation(toJson(tooFew)), emulator::InvalidInput);
}

}  // namespace club::playback
