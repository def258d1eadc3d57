#include "features/story/Story.h"

#include <algorithm>

#include "core/Lang.h"
#include "core/Tables.h"
#include "core/tableText.h"
#include "game/account/PlayerInfoModel.h"
#include "host/Session.h"
#include "rules/TableConstants.h"
#include "tessel/Popups.h"
#include "tessel/ReplyListeners.h"
#include "tessel/StoreKeys.h"

namespace club::story {
namespace {

// Intended: lower than `dailyAttemptsPerStage`, the maximum on the page
constexpr int defaultAttemptCount = 5;
constexpr int unknownAttemptCount = -1;

// ---- Progress: the server's records, by stage id ----

Value progress() { return stored::StoryProgress.get()["list"]; }
Value recordOf(const Stage& stage) { return progress()[stage.id]; }

Value stagesIn(const Value& reply) {
  const Value stages = Value::record();
  for (const auto& [id, record] : reply.entries())
    if (record.isRecord()) stages.set(id, record);
  return stages;
}

void replaceProgress(const Value& reply) {
  stored::StoryProgress.set({{"list", stagesIn(reply["list"])}});
  sendSafely(Changed);
}

LISTEN_TO_REPLIES([](ReplyListeners& on) {
  on.reply["player"].push_back([](const Reply& reply) { replaceProgress(reply.val["quest"]); });
  on.reply["quest/info"].push_back([](const Reply& reply) { replaceProgress(reply.val); });
  on.reply["quest/reset"].push_back([](const Reply& reply) { updateProgress(reply.val["questInfo"]); });
  on.reply["quest/readStory"].push_back([](const Reply& reply) {
    updateProgress({{reply.body["qid"].text(), {{"read", reply.val["read"]}}}});
  });
  on.reply["match/match"].push_back([](const Reply& reply) {
    if (reply.val["matchType"] == "quest") updateProgress(reply.val["settlement"]["questInfo"]);
  });
});

}  // namespace

void updateProgress(const Value& stages) {
  selectStageUnlockedBy([&] {
    if (!progress().isRecord()) stored::StoryProgress.set({{"list", Value::record()}});
    for (const auto& [id, change] : stagesIn(stages).entries()) {
      const Value stage = progress().ensureRecordAt(id);
      for (const auto& [field, value] : change.entries()) stage.set(field, value);
    }
  });
  sendSafely(Changed);
}

// ---- Stages ----

Value Stage::row() const { return tables()["QuestTeam"][id]; }
std::string Stage::name() const { return tableText(row()["questName"], row()["fullName"]).text(); }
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
int Stage::lastSeenDialogue() const { return recordOf(*this)["read"].toint(); }
int Stage::attemptsLeft() const {
  const Value count = recordOf(*this)["remainCnt"];
  return count.isAbsent() || count.num() == unknownAttemptCount ? defaultAttemptCount : count.toint();
}

bool Stage::isOpen() const {
  const int position = index();
  if (position < 0 || !chapter().isOpen()) return false;
  return isCleared() || position == 0 || chapter().stages()[position - 1].isCleared();
}

// ---- Chapters ----

Value Chapter::row() const { return tables()["QuestBase"][id()]; }

std::vector<Stage> Chapter::stages() const {
  std::vector<Stage> stages;
  for (const Value& stage : row()["questList"].items()) stages.push_back({stage.text()});
  return stages;
}

// `condition1` is the last level at which the chapter is locked.
bool Chapter::isOpen() const {
  if (number <= 1) return number == 1;
  return number <= chapterCount && row().has("questList") &&
         row()["condition1"].num() < PlayerInfoModel().getLevel() && Chapter{number - 1}.isCleared();
}

bool Chapter::isCleared() const {
  const std::vector<Stage> all = stages();
  return number <= chapterCount && !all.empty() && std::ranges::all_of(all, &Stage::isCleared);
}

Stage Chapter::frontier() const {
  const std::vector<Stage> all = stages();
  const auto next = std::ranges::find_if_not(all, &Stage::isCleared);
  return next != all.end() ? *next : all.empty() ? Stage() : all.back();
}

Chapter finalChapter() {
  int count = 0;
  for (int i = 1; i <= chapterCount; ++i) count += Chapter{i}.row().has("questList");
  return {count};
}

Chapter lastUnlockedChapter() {
  int number = chapterCount;
  while (number > 1 && !Chapter{number}.isOpen()) --number;
  return {number};
}

int stagesToClearBefore(const Stage& stage) {
  const Stage from = frontier();
  int count = stage.index() - from.index();
  for (int i = from.chapter().number; i < stage.chapter().number; ++i)
    count += static_cast<int>(Chapter{i}.stages().size());
  return stage.chapter().number < from.chapter().number ? 0 : std::max(0, count);
}

// ---- Position on the map ----

namespace {

struct MapPosition {
  Stage usualStage, visitedStage;
  Visit visit;
  Stage stageBeingUnlocked;
  bool hasUnlockNotice = false;
};
MapPosition& mapPosition() { return service<MapPosition>(); }

bool requireOpen(const Stage& stage) {
  if (!stage.isOpen()) showToast("quest_stageNotOpened");
  return stage.isOpen();
}

bool requireOpen(const Chapter& chapter) {
  if (chapter.isOpen()) return true;
  if (Chapter{chapter.number - 1}.isCleared())
    showToast(trans("level_unlock", chapter.row()["condition1"]));
  else
    showToast(trans("quest_chapterNoCleared", chapter.number - 1));
  return false;
}

Stage nearestOpen(const Stage& lockedStage) {
  return lockedStage.chapter().isOpen() ? lockedStage.chapter().frontier() : frontier();
}

}  // namespace

const Visit& visit() { return mapPosition().visit; }
Stage selected() { return isMapOpenForStage() ? mapPosition().visitedStage : mapPosition().usualStage; }
void select(const Stage& stage) {
  (isMapOpenForStage() ? mapPosition().visitedStage : mapPosition().usualStage) = stage;
}
Stage stageBeingUnlocked() { return mapPosition().stageBeingUnlocked; }
void finishUnlock() { mapPosition().stageBeingUnlocked = {}; }
bool takeUnlockNotice() { return std::exchange(mapPosition().hasUnlockNotice, false); }

void onMapOpened(const std::string& stageId, bool startsAtFrontier, const Value& equipment) {
  const Stage stage{stageId};
  mapPosition().visit = {stage, equipment.text()};
  if (isMapOpenForStage())
    select(requireOpen(stage) ? stage : nearestOpen(stage));
  else if (startsAtFrontier || selected().id.empty())
    select(frontier());
}

bool selectIfOpen(const Stage& stage) {
  if (!requireOpen(stage)) return false;
  select(stage);
  sendSafely(Changed);
  return true;
}

bool selectIfOpen(const Chapter& chapter) {
  if (chapter == selectedChapter()) return true;  // keeps the selected stage of the current chapter
  if (!requireOpen(chapter)) return false;
  select(chapter.stages().front());
  sendSafely(Changed);
  return true;
}

void onMapClosed() {
  if (!isMapOpenForStage()) select(selectedChapter().frontier());
  mapPosition().visit = {};
}

void onMapLeftForHome() {
  mapPosition().visit = {};
  select({});
}

void selectStageUnlockedBy(const std::function<void()>& change) {
  const Stage previous = frontier();
  change();
  if (frontier() == previous) return;
  if (mapPosition().usualStage == previous) mapPosition().usualStage = frontier();
  select(frontier());
  mapPosition().stageBeingUnlocked = frontier();
  mapPosition().hasUnlockNotice = true;
}

}  // namespace club::story
