// Labels objects for players who read the screen as text, as in the terminal. By default, an object's label
// comes from its name: `btnQuickMatch` reads "quick match". The file that declares an object can set a better
// label:
//
//   LABELS({"btnRenew", "refresh offers"}, {"DuelStore/left", "# left"});
//   ICON_LABELS({"soldMark", "(sold out)"});
//
// A label comes before the object's text, unless a # marks where the text goes. For progress bars, crests and
// kits, the # stands for a description. With the label "", an object shows only its text. An icon label
// appears only while the icon is visible.
//
// "DuelStore/left" means an object `left` anywhere inside `DuelStore`, and takes priority over a plain
// `left`. Use such paths for names that may also occur on other screens.
//
// `hiddenLabel` hides an object and everything inside it. Use it for objects that repeat other text on the
// page, or that matter only with pictures or sound:
//
//   LABELS({"DuelStore/title2", hiddenLabel}, {"DuelStore/musicVolume", hiddenLabel});
//
// A role tells the terminal what an object is for. Most buttons need no role, because their type or their
// `Price` is enough (`terminal/Consequences.h`).
//
//   ROLES({"btnWatchOn", continueRole}, {"DuelPrizes/btnTake", irreversibleRole});
//
//   continueRole            a button that only continues, without a decision
//   irreversibleRole        a button that can't be undone, so Enter doesn't select it by default
//   mainActionRole          the main action of the page; Enter selects it
//   mainActionDetailRole    a detail of the main action, such as its cost; shown right after it
//   subjectRole             what the main action is about, such as the next opponent; shown before it
//   barRole                 a bar at the edge of the page
//   innerTabsRole           tabs that change only a section of the page
//   rowRole                 a group of objects that share a line
//   speakerRole             somebody's speech, shown at the top of the page
//
// A `TerminalText` appears only in the terminal. Its name is the text:
//
//   Ui<TerminalText> theirs{this, "theirs"};
#pragma once

#include <string_view>

#include "host/Node.h"
#include "libs/Registered.h"

namespace club {

struct ObjectLabel {
  std::string_view object, words;
};

struct ObjectIconLabel {
  std::string_view object, words;
};

struct ObjectRole {
  std::string_view object, role;
};

struct TerminalText : Node {};

inline constexpr std::string_view hiddenLabel = "-", continueRole = "continue",
                                  irreversibleRole = "irreversible", barRole = "bar",
                                  innerTabsRole = "inner tabs", mainActionRole = "main",
                                  mainActionDetailRole = "main detail", speakerRole = "speaker",
                                  subjectRole = "subject", rowRole = "row";

}  // namespace club

#define LABELS(...) REGISTER(::club::ObjectLabel, __VA_ARGS__)
#define ICON_LABELS(...) REGISTER(::club::ObjectIconLabel, __VA_ARGS__)
#define ROLES(...) REGISTER(::club::ObjectRole, __VA_ARGS__)
