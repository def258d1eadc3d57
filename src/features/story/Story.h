// The story: chapters of stages, each a match against a computer club. This is how far the player has come,
// and where he stands on the map.
//
//   const Stage stage{"Q304"};
//   if (stage.isOpen() && stage.stars() < 3) ...
//   go(StoryMap, stage.id);                      // a visit to that stage
//   if (story::goTo(Chapter{3})) ...             // on the map; a toast says why not
//
// Stages and chapters are mere ids. They answer from the tables and from the server's record, and so are
// always right.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/EventSystem.h"
#include "tessel/Screen.h"
#include "tessel/StoreKeys.h"

namespace club::stored {
inline constexpr StoreKey QuestInfo{"questInfo"};  // story progress
}  // namespace club::stored

namespace club::story {

// Progress, or the player's place on the map
inline constexpr Event<> Changed{"Story_Changed"};

// The player has tapped a stage on the map, or plays it.
inline constexpr Event<> Chosen{"Story_Chosen"};

struct Chapter;

struct Stage {
  std::string id;

  Value row() const;   // of `QuestTeam`
  Value club() const;  // the opponent: `teamName` and `teamLogo`
  Chapter chapter() const;
  int index() const;  // in its chapter, from 0; -1 if it has none
  bool isSpecial() const { return row()["special"].num() == 1; }
  std::vector<std::string> conditions() const;  // what earns its stars

  bool isOpen() const;
  bool cleared() const { return stars() > 0; }
  int stars() const;
  int tries() const;  // left today
  int read() const;   // how much of its dialogue the player has heard: `QuestPlotShowPos`

  bool operator==(const Stage&) const = default;
};

struct Chapter {
  int number = 1;

  static Chapter of(const std::string& id) { return {Value(id.substr(id.empty() ? 0 : 1)).toint()}; }
  std::string id() const { return "Q" + std::to_string(number); }
  Value row() const;  // of `QuestBase`
  std::vector<Stage> stages() const;
  bool isOpen() const;
  bool cleared() const;
  Stage frontier() const;  // the first that isn't cleared, else the last

  bool operator==(const Chapter&) const = default;
};

Chapter finalChapter();     // that the client offers
Chapter frontierChapter();  // the furthest that is open
inline Stage frontier() { return frontierChapter().frontier(); }
int stagesUntil(const Stage& stage);  // from the frontier on; 0 if it lies behind

void take(const Value& stages);  // of a reply: what changed, by the stages' ids

// ---- Where the player stands ----

// The map shows the selected stage, and beside it the chapter of that stage.
Stage selected();
void select(const Stage& stage);
inline Chapter selectedChapter() { return selected().chapter(); }
bool goTo(const Stage& stage);
bool goTo(const Chapter& chapter);  // to its first stage

// A visit leads to a certain stage, perhaps for an equipment, and leaves his usual place on the map alone.
struct Visit {
  Stage stage;
  std::string equipment;
};
const Visit& visit();  // without a stage he is in his usual place
inline bool isVisiting() { return !visit().stage.id.empty(); }

void enter(const std::string& toVisit, bool atFrontier, const Value& equipment = {});
void leaveMap();
void leaveMapForHome();  // the next time the map opens at the frontier

// What may open a stage is done in here, and the player is led there. The map still shows it shut, until all
// has been told that opened it.
void keepFrontierSelected(const std::function<void()>& change);
Stage opening();
void finishUnlock();
bool& hasWaitingLetters();  // a stage has opened since he was last led to them

}  // namespace club::story
