// The story: chapters of stages. Each stage is a match against a computer-controlled club.
//
//   const Stage stage{"Q304"};
//   if (stage.isOpen() && stage.stars() < 3) ...
//   go(StoryMap, stage.id);            // opens the map at that stage
//   if (selectIfOpen(Chapter{3})) ...  // selects the chapter on the map, unless it is locked
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/EventSystem.h"
#include "host/Node.h"
#include "tessel/Screen.h"
#include "tessel/StoreKeys.h"

namespace club::stored {
inline constexpr StoreKey StoryProgress{"questInfo"};
}  // namespace club::stored

namespace club::story {

inline constexpr Event<> Changed{"Story_Changed"};

// Sent when the player selects a stage on the map or starts its match
inline constexpr Event<> Chosen{"Story_Chosen"};

struct Chapter;

struct Stage {
  std::string id;

  Value row() const;  // row of `QuestTeam`
  std::string name() const;
  Value club() const;
  Chapter chapter() const;
  int index() const;  // index in its chapter, from 0; -1 without a chapter
  bool isSpecial() const { return row()["special"].num() == 1; }
  std::vector<std::string> conditions() const;  // for earning stars

  bool isOpen() const;
  bool isCleared() const { return stars() > 0; }
  int stars() const;
  int attemptsLeft() const;      // today
  int lastSeenDialogue() const;  // one of `QuestPlotShowPos`

  bool operator==(const Stage&) const = default;
};

struct Chapter {
  int number = 1;

  static Chapter of(const std::string& id) { return {Value(id.substr(id.empty() ? 0 : 1)).toint()}; }
  std::string id() const { return "Q" + std::to_string(number); }
  Value row() const;  // row of `QuestBase`
  std::vector<Stage> stages() const;
  bool isOpen() const;
  bool isCleared() const;
  Stage frontier() const;  // the first uncleared stage, or the last stage if all are cleared

  bool operator==(const Chapter&) const = default;
};

Chapter finalChapter();
Chapter lastUnlockedChapter();
inline Stage frontier() { return lastUnlockedChapter().frontier(); }
int stagesToClearBefore(const Stage& stage);

void updateProgress(const Value& stages);  // {stage id: changed fields}, from a reply

// ---- Position on the map ----

Stage selected();
void select(const Stage& stage);
inline Chapter selectedChapter() { return selected().chapter(); }
bool selectIfOpen(const Stage& stage);
bool selectIfOpen(const Chapter& chapter);  // selects its first stage, unless the chapter is already selected

// The stage that the map was opened for, and the item that the player wants there
struct Visit {
  Stage stage;
  std::string equipment;
};
const Visit& visit();
inline bool isMapOpenForStage() { return !visit().stage.id.empty(); }

void onMapOpened(const std::string& stageId, bool startsAtFrontier, const Value& equipment = {});
void onMapClosed();
void onMapLeftForHome();  // the map will next open at the first uncleared stage

// Selects a stage that `change` unlocks. The map shows the stage as locked until `finishUnlock`.
void selectStageUnlockedBy(const std::function<void()>& change);
Stage stageBeingUnlocked();
void finishUnlock();
bool takeUnlockNotice();  // returns whether a stage has been unlocked since the last call

}  // namespace club::story
