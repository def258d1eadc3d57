#include "features/story/Story.h"

#include <algorithm>

#include "core/Lang.h"
#include "core/TableConstants.h"
#include "core/Tables.h"
#include "game/account/PlayerInfoModel.h"
#include "host/Session.h"
#include "tessel/Popups.h"
#include "tessel/RequestListeners.h"
#include "tessel/StoreKeys.h"

namespace club::story {
namespace {

constexpr int usualTries = 5, unknownTries = -1;

// ---- Progress: the server's records, by stage id ----

Value progress() { return stored::QuestInfo.get()["list"]; }
Value recordOf(const Stage& stage) { return progress()[stage.id]; }

Value stagesIn(const Value& reply) {
  const Value stages = Value::record();
  for (const auto& [id, record] : reply.entries())
    if (record.isRecord()) stages.set(id, record);
  return stages;
}

void takeAll(const Value& quest) {
  stored::QuestInfo.set({{"list", stagesIn(quest["list"])}});
  announce(Changed);
}

LISTEN_TO_REQUESTS([](RequestListeners& on) {
  on.reply["player"].push_back([](const Reply& reply) { takeAll(reply.val["quest"]); });
  on.reply["quest/info"].push_back([](const Reply& reply) { takeAll(reply.val); });
  on.reply["quest/reset"].push_back([](const Reply& reply) { take(reply.val["questInfo"]); });
  on.reply["quest/readStory"].push_back(
      [](const Reply& reply) { take({{reply.body["qid"].text(), {{"read", reply.val["read"]}}}}); });
  on.reply["match/match"].push_back([](const Reply& reply) {
    if (reply.val["matchType"] == "quest") take(reply.val["settlement"]["questInfo"]);
  });
});

}  // namespace

void take(const Value& stages) {
  selectStageUnlockedBy([&] {
    if (!progress().isRecord()) stored::QuestInfo.set({{"list", Value::record()}});
    for (const auto& [id, change] : stagesIn(stages).entries()) {
      const Value stage = progress().ensureRecordAt(id);
      for (const auto& [field, value] : change.entries()) stage.set(field, value);
    }
  });
  announce(Changed);
}

// ---- Stages ----

Value Stage::row() const { return tables()["QuestTeam"][id]; }
Value Stage::club() const { return tables()["TeamTotal"][row()["teamID"]]; }
Chapter Stage::chapter() const { return Chapter::of(row()["journeyID"].text()); }

int Stage::index() const {
  const std::vector<Stage> stages = chapter().stages();
  const auto found = std::ranges::find(stages, *this);
  return found == stages.end() ? -1 : static_cast<int>(found - stages.begin());
}

std::vector<std::string> Stage::conditions() const {
  if (isSpecial()) return {row()["specialPass"].text()};
  return {trans("quest_winMatch"), trans("quest_normal_condition", 2), trans("quest_normal_condition", 3)};
}

int Stage::stars() const { return recordOf(*this)["star"].toint(); }
int Stage::read() const { return recordOf(*this)["read"].toint(); }
int Stage::tries() const {
  const Value left = recordOf(*this)["remainCnt"];
  return left.isAbsent() || left.num() == unknownTries ? usualTries : left.toint();
}

bool Stage::isOpen() const {
  const int at = index();
  if (at < 0 || !chapter().isOpen()) return false;
  return cleared() || at == 0 || chapter().stages()[at - 1].cleared();
}

// ---- Chapters ----

Value Chapter::row() const { return tables()["QuestBase"][id()]; }

std::vector<Stage> Chapter::stages() const {
  std::vector<Stage> stages;
  for (const Value& stage : row()["questList"].items()) stages.push_back({stage.text()});
  return stages;
}

bool Chapter::isOpen() const {
  if (number <= 1) return number == 1;
  return number <= ChapterSum && row().has("questList") &&
         row()["condition1"].num() < PlayerInfoModel().getLevel() && Chapter{number - 1}.cleared();
}

bool Chapter::cleared() const {
  const std::vector<Stage> all = stages();
  return number <= ChapterSum && !all.empty() && std::ranges::all_of(all, &Stage::cleared);
}

Stage Chapter::frontier() const {
  const std::vector<Stage> all = stages();
  const auto next = std::ranges::find_if_not(all, &Stage::cleared);
  return next != all.end() ? *next : all.empty() ? Stage() : all.back();
}

Chapter finalChapter() {
  int offered = 0;
  for (int i = 1; i <= ChapterSum; ++i) offered += Chapter{i}.row().has("questList");
  return {offered};
}

Chapter lastUnlockedChapter() {
  int furthest = ChapterSum;
  while (furthest > 1 && !Chapter{furthest}.isOpen()) --furthest;
  return {furthest};
}

int stagesToClearBefore(const Stage& stage) {
  const Stage from = frontier();
  int between = stage.index() - from.index();
  for (int i = from.chapter().number; i < stage.chapter().number; ++i)
    between += static_cast<int>(Chapter{i}.stages().size());
  return stage.chapter().number < from.chapter().number ? 0 : std::max(0, between);
}

// ---- Position on the map ----

namespace {

struct Travels {
  Stage usual, visited;  // the stage selected normally, and the one selected during a visit
  Visit visit;
  Stage stageBeingUnlocked;
  bool lettersWait = false;
};
Travels& travels() { return service<Travels>(); }

bool reached(const Stage& stage) {
  if (!stage.isOpen()) showToast("quest_stageNotOpened");
  return stage.isOpen();
}

bool reached(const Chapter& chapter) {
  if (chapter.isOpen()) return true;
  if (Chapter{chapter.number - 1}.cleared())
    showToast(trans("level_unlock", chapter.row()["condition1"]));
  else
    showToast("quest_chapterNoCleared");
  return false;
}

Stage nearest(const Stage& shut) { return shut.chapter().isOpen() ? shut.chapter().frontier() : frontier(); }

}  // namespace

const Visit& visit() { return travels().visit; }
Stage selected() { return isVisitingStage() ? travels().visited : travels().usual; }
void select(const Stage& stage) { (isVisitingStage() ? travels().visited : travels().usual) = stage; }
Stage stageBeingUnlocked() { return travels().stageBeingUnlocked; }
void finishUnlock() { travels().stageBeingUnlocked = {}; }
bool& shouldShowNewLetters() { return travels().lettersWait; }

void enter(const std::string& toVisit, bool atFrontier, const Value& equipment) {
  const Stage stage{toVisit};
  travels().visit = {stage, equipment.text()};
  if (isVisitingStage())
    select(reached(stage) ? stage : nearest(stage));
  else if (atFrontier || selected().id.empty())
    select(frontier());
}

bool goTo(const Stage& stage) {
  if (!reached(stage)) return false;
  select(stage);
  announce(Changed);
  return true;
}

bool goTo(const Chapter& chapter) {
  if (chapter == selectedChapter()) return true;  // keeps the selected stage of the current chapter
  if (!reached(chapter)) return false;
  select(chapter.stages().front());
  announce(Changed);
  return true;
}

void onMapClosed() {
  if (!isVisitingStage()) select(selectedChapter().frontier());
  travels().visit = {};
}

void onMapLeftForHome() {
  travels().visit = {};
  select({});
}

void selectStageUnlockedBy(const std::function<void()>& change) {
  const Stage before = frontier();
  change();
  if (frontier() == before) return;
  select(frontier());
  travels().stageBeingUnlocked = frontier();
  shouldShowNewLetters() = true;
}

}  // namespace club::story
