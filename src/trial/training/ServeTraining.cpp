// The training base: drills and quizzes, the skills that they improve, and rankings
#include <algorithm>
#include <cmath>
#include <limits>
#include <string>
#include <vector>

#include "core/Tables.h"
#include "libs/Durations.h"
#include "libs/Order.h"
#include "rules/GameRules.h"
#include "rules/TableConstants.h"
#include "trial/Serve.h"
#include "trial/activities/Activities.h"
#include "trial/honours/Honours.h"
#include "trial/mail/Mail.h"
#include "trial/training/QuizQuestions.h"

namespace club {
namespace {

constexpr int drillsPerDay = 5, quizzesPerDay = 2;
constexpr int questionsPerQuiz = 10;
constexpr const char *quizGame = "501", *stealGame = "301";  // results of `stealGame` are in seconds
constexpr double tenthsPerSecond = 10;

constexpr struct {
  const char* game;
  double minResult, maxResult;
} resultLimits[] = {
    {"101", 0, 500}, {"201", 0, 50}, {stealGame, 1.5, training::neverStolen}, {"401", 0, 500}};
constexpr const char* impossibleRefusal = "This result isn't possible.";
constexpr double rankingRefreshInterval = secondsPerHour;

Value rowOf(const Value& gameID) {
  const Value row = tables()["LittleGame"][gameID];
  if (!row.isRecord()) throw Refused{"This drill doesn't exist."};
  return row;
}

// ---- Daily limits ----

constexpr const char* trainingWeek = "TimeLimitQuiz";
REGISTER(ServerActivity, {.kind = trainingWeek,
                          .name = "Training Week",
                          .desc = "Every day that you train, you get a Skill Ticket by mail.",
                          .durationDays = 7,
                          .pauseDays = 14});

Value infoOf(const Value& dayRecord) {
  return {
      {"maxTimes", drillsPerDay},
      {"times", dayRecord["drills"].toint()},
      {"question", {{"isOpen", true}, {"totalCnt", quizzesPerDay}, {"f_cnt", dayRecord["quizzes"].toint()}}}};
}

void useTry(const TrialClub& club, const Value& gameID) {
  const Value dayRecord = today(club, "training");
  const bool isQuiz = gameID == quizGame,
             isFirst = dayRecord["drills"].num() + dayRecord["quizzes"].num() == 0;
  const char* const kind = isQuiz ? "quizzes" : "drills";
  if (dayRecord[kind].num() >= (isQuiz ? quizzesPerDay : drillsPerDay))
    throw Refused{isQuiz ? "You have no quizzes left today." : "You have no drills left today."};
  dayRecord.add(kind, 1);
  if (isFirst && isActive(club, trainingWeek))
    sendMail(club, "Training Week", "You have trained today. This helps with the next skill.",
             {{"item", makeItemList(CommonConstants::SkillItemId)}});
}

double requireResult(const Value& gameID, const Value& result) {
  const auto* drill =
      std::ranges::find_if(resultLimits, [&](const auto& each) { return gameID == each.game; });
  if (drill == std::end(resultLimits)) throw Refused{impossibleRefusal};
  return requireNumber(result, drill->minResult, drill->maxResult, impossibleRefusal);
}

// ---- Skills ----

std::vector<Value> trainableSkillsOf(const Value& card) {
  std::vector<Value> skills;
  for (const Value& skill : card["skills"].items())
    if (skill["isOpen"].isTruthy() && skill["lvl"].num() < skill["skillMaxLvl"].num())
      skills.push_back(skill);
  return skills;
}

Value requireTrainee(const TrialClub& club, const Value& gameID, const Value& pcid) {
  const Value card = club.requireCard(pcid), row = tables()["Card"][card["cid"]],
              allowed = rowOf(gameID)["positionLimit"];
  const bool isInPosition = std::ranges::any_of(row["position"].elements(), [&](const Value& position) {
    return std::ranges::count(allowed.elements(), position) > 0;
  });
  if (!isInPosition || row["quality"] == 1 || card["upgrade"].num() < upgradesNeededForSkillTraining ||
      trainableSkillsOf(card).empty())
    throw Refused{"This player can't train here."};
  return card;
}

std::string gradeOf(const Value& gameID, double result) {
  const Value row = rowOf(gameID);
  const auto reaches = [&](const char* grade) {
    return gameID == stealGame ? result * tenthsPerSecond <= row[grade].num() : result >= row[grade].num();
  };
  return reaches("bigSuccess") ? "bigSuccess" : reaches("success") ? "success" : "fail";
}

Value raiseSkills(const TrialClub& club, const Value& card, const std::string& grade) {
  std::vector<Value> skills = trainableSkillsOf(card);
  std::ranges::stable_sort(skills, {}, numericField("lvl"));
  const size_t skillCount = grade == "bigSuccess" ? 2 : grade == "success" ? 1 : 0;
  skills.resize(std::min(skills.size(), skillCount));
  const Value gains = Value::list();
  for (const Value& skill : skills) {
    const double oldLevel = skill["lvl"].num();
    skill.set("lvl", oldLevel + 1);
    recordSkillUpgrade(club);
    gains.push({{"sid", skill["sid"]}, {"before", oldLevel}, {"after", oldLevel + 1}});
  }
  return {{"cardInfo", card.clone()}, {"reward", gains}, {"score", grade}};
}

Value outcomeOf(const TrialClub& club, const Value& card, const std::string& grade) {
  const Value limits = infoOf(today(club, "training"));
  return Value::joinDisjointRecords(raiseSkills(club, card, grade),
                                    {{"maxTimes", limits["maxTimes"]}, {"times", limits["times"]}});
}

// ---- Rankings ----

bool isBetter(const Value& game, const Value& result, const Value& otherResult) {
  if (game == stealGame) return result["result"].num() < otherResult["result"].num();
  if (result["result"] != otherResult["result"]) return result["result"].num() > otherResult["result"].num();
  return result["useTime"].num() < otherResult["useTime"].num();
}

void keepBest(const TrialClub& club, const Value& gameID, const Value& result) {
  if (gameID == stealGame && result["result"].num() >= training::neverStolen) return;
  const Value best = club.modeState("training");
  const std::string game = gameID.text();
  if (!best.has(game) || isBetter(gameID, result, best[game])) best.set(game, result);
}

Value managerResult(const Value& game, int index) {
  const double skill = 1.5 - index / double{managerCount}, top = rowOf(game)["bigSuccess"].num();
  if (game == stealGame) return {{"result", top / tenthsPerSecond + index / 5.0}};
  if (game == quizGame)
    return {{"result", std::min<double>(questionsPerQuiz, std::round(top * skill))},
            {"useTime", 20.0 + index}};
  return {{"result", std::round(top * skill)}};
}

Value boardOf(const TrialClub& club, const Value& game) {
  const Value ownResult = club.modeState("training")[game.text()];
  std::vector<Value> rows;
  const auto add = [&](const Value& row, const Value& result) {
    const Value manager = {
        {"_id", row["pid"]}, {"name", row["name"]}, {"lvl", row["lvl"]}, {"logo", row["logo"]}};
    rows.push_back(Value::joinDisjointRecords(manager, result));
  };
  for (const Value& row : managers().items())
    add(row, managerResult(game, static_cast<int>(rows.size()) + 1));
  if (ownResult.isRecord()) add(managerRow(club), ownResult);
  std::ranges::stable_sort(rows, [&](const Value& a, const Value& b) { return isBetter(game, a, b); });
  int selfRank = -1, rank = 0;
  for (const Value& row : rows) {
    ++rank;
    row.set("rank", rank);
    if (row["_id"] == club.info["_id"]) selfRank = rank;
  }
  return {{"selfRank", selfRank},
          {"selfInfo", ownResult.clone()},
          {"rankTop", Value::list(rows)},
          {"refreshTime", rankingRefreshInterval - std::fmod(club.now(), rankingRefreshInterval)}};
}

Value gameOfKind(const Value& kind) {
  for (const auto& [game, row] : tables()["LittleGame"].entries())
    if (row["gameType"] == kind) return game;
  throw Refused{"This drill doesn't exist."};
}

// ---- The quiz ----

size_t answerCountOf(const QuizQuestion& question) { return question.answers.back().empty() ? 3 : 4; }
size_t solutionOf(size_t number) { return number * 7 % answerCountOf(quizQuestions[number]); }

Value questionRecord(size_t number) {
  const QuizQuestion& question = quizQuestions[number];
  const size_t count = answerCountOf(question);
  const Value options = Value::list();
  for (size_t i = 0; i < count; ++i) options.push(question.answers[(i + count - solutionOf(number)) % count]);
  return {{"desc", question.text}, {"option", options}};
}

Value beginQuiz(const TrialClub& club, const Value& pcid) {
  requireTrainee(club, quizGame, pcid);
  useTry(club, quizGame);
  const Value quiz = club.modeState("trainingQuiz");
  const int first = quiz["next"].toint();
  quiz.set("next", (first + questionsPerQuiz) % std::size(quizQuestions));
  quiz.set("run", {{"pcid", pcid}, {"first", first}, {"answered", 0}, {"right", 0}, {"time", 0}});
  const Value list = Value::list();
  for (int i = 0; i < questionsPerQuiz; ++i)
    list.push(questionRecord(static_cast<size_t>(first + i) % std::size(quizQuestions)));
  return {{"qlist", list}};
}

Value finishQuiz(const TrialClub& club, const Value& run) {
  const Value result = {{"result", run["right"]}, {"useTime", run["time"]}}, pcid = run["pcid"];
  keepBest(club, quizGame, result);
  const Value outcome = outcomeOf(club, club.requireCard(pcid), gradeOf(quizGame, run["right"].num()));
  outcome.set("pcid", pcid);
  return {{"correctCnt", run["right"]},
          {"useTime", run["time"]},
          {"rank", {{"rankTop", boardOf(club, quizGame)["rankTop"]}}},
          {"result", outcome}};
}

Value answerQuestion(const TrialClub& club, const Value& body) {
  const Value quiz = club.modeState("trainingQuiz"), run = quiz["run"];
  if (!run.isRecord() || body["id"] != run["answered"])
    throw Refused{"It's too late to answer this question."};
  const size_t number =
      static_cast<size_t>(run["first"].toint() + run["answered"].toint()) % std::size(quizQuestions);
  // If the computer was asleep, `useTime` can be very long.
  constexpr double endless = std::numeric_limits<double>::max();
  const double useTime =
      std::min<double>(secondsPerHour, requireNumber(body["useTime"], 0, endless, impossibleRefusal));
  const bool isRight = body["result"] == solutionOf(number);
  run.add("answered", 1);
  run.add("right", isRight);
  run.set("time", std::round((run["time"].num() + useTime) * 100) / 100);
  const Value answer = {{"isCorrect", isRight}, {"answer", solutionOf(number)}};
  if (run["answered"] == questionsPerQuiz) {
    answer.set("settlement", finishQuiz(club, run));
    quiz.take("run");
  }
  return answer;
}

// ---- Requests ----

SERVE([](const TrialClub& club, GameServer& server) {
  server.on("littleGame/info", [=](const Value&) { return infoOf(today(club, "training")); });
  server.on("littleGame/play", [=](const Value& body) {
    const Value game = body["gameID"], card = requireTrainee(club, game, body["pcid"]);
    const double result = requireResult(game, body["result"]);
    useTry(club, game);
    keepBest(club, game, {{"result", result}});
    const std::string grade = gradeOf(game, result);
    if (grade == "bigSuccess") recordAchievement(club, "drill" + game.text());
    return outcomeOf(club, card, grade);
  });
  server.on("littleGame/sweep", [=, &server](const Value& body) {
    if (club.info["lvl"].num() < tables()["LevelLimit"]["littleGameSweep"]["playerLevel"].num())
      throw Refused{"Your squad level is too low to skip drills."};
    const Value card = requireTrainee(club, body["gameID"], body["pcid"]);
    useTry(club, body["gameID"]);
    if (body["gameID"] != quizGame) server.countAction("littleGame/play");  // skipped drills count for tasks
    return outcomeOf(club, card, "success");
  });
  server.on("littleGame/beginAnswer", [=](const Value& body) { return beginQuiz(club, body["pcid"]); });
  server.on("littleGame/answer", [=](const Value& body) { return answerQuestion(club, body); });
  server.on("littleGame/rankInfo",
            [=](const Value& body) { return boardOf(club, gameOfKind(body["cate"])); });
});

}  // namespace
}  // namespace club
