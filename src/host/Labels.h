// Labels objects for players who read the screen as text, as in the terminal. By default, an object's label
// is its name ("btnQuickMatch" reads "quick match"). The file that declares an object can set a better one:
//
//   LABELS({"btnRenew", "refresh offers"}, {"DuelStore/left", "# left"});
//   ICON_LABELS({"soldMark", "(sold out)"});
//
// A label comes before the object's number or text, unless a # marks another position. For progress bars,
// crests and kits, the # stands for a description. With the label "", an object shows only its number or
// text. An icon label appears only while the picture is visible.
//
// "DuelStore/left" means an object `left` anywhere inside `DuelStore`, and takes priority over a plain
// `left`. Use such paths for names that may also occur on other screens.
//
// `hiddenLabel` hides an object and everything inside it. Use it for objects that repeat what the page says,
// or that matter only with pictures or sound:
//
//   LABELS({"DuelStore/title2", hiddenLabel}, {"DuelStore/musicVolume", hiddenLabel});
//
// The terminal can tell what most buttons do from their type, or from a `Price` on or beside them
// (`terminal/Consequences.h`). Give all other buttons a role:
//
//   ROLES({"btnWatchOn", continueRole}, {"DuelPrizes/btnTake", irreversibleRole});
//
//   continueRole      the button only continues, without a decision
//   irreversibleRole  can't be undone, so Enter doesn't select it by default
//   barRole           a bar at the edge of the page
//   innerTabsRole     tabs that change only the part of the page that contains them
//   mainActionRole    the main action of the page; Enter selects it
//   mainActionDetailRole    a detail of the main action, such as its cost; shown right after it
//   speakerRole       the name of a speaker, shown above the spoken text
//   subjectRole       the subject of the main action, such as the next opponent; shown right after it
//   rowRole           a group of objects that share a line
//
// A `TerminalText` says in words what the graphics show. Its name is the text:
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
