// Labels for objects in the terminal. Without a label, `btnQuickMatch` reads "quick match".
//
//   LABELS({"btnQuit", "leave"}, {"Peak/rank", "rank #"}, {"Settings/music", hiddenLabel});
//   ICON_LABELS({"hiddenScore", "(score hidden)"});  // the text for a picture
//
// In a label, # stands for the object's text. "Peak/rank" means an object `rank` inside `Peak`, and `rank` alone means
// every object with this name in the whole game. So add a parent's name if other screens have such an object.
// `hiddenLabel` hides an object and everything inside it.
//
// A role tells the terminal what an object is for:
//
//   ROLES({"btnContinue", continueRole}, {"TeamName/btnContinue", irreversibleRole});
//
//   continueRole            a button that only continues, without a decision
//   backRole                a button that leaves the page, like closeRole and cancelRole
//   irreversibleRole        a button whose action can't be undone, or a text on the button that says so
//   expectedRole            a question that doesn't surprise the player, such as whether to save
//   mainActionRole          the main action of the page
//   mainActionDetailRole    a detail of the main action, such as its cost
//   mainActionSubjectRole   what the main action is about, such as the next opponent
//   optionsRole             a group of objects of which the player selects one before the main action
//   barRole                 a bar at the edge of the page
//   innerTabsRole           tabs that change only a section of the page
//   rowRole                 a group of objects that share a line
//   suffixRole              a text that belongs to the one before it, such as "/50" after "level 45"
//   speechRole              somebody's speech, or another text whose words must not select a chat message
//
// A `TerminalLabel` appears only in the terminal. Its name is the text:
//
//   Ui<TerminalLabel> theirs{this, "theirs"};
#pragma once

#include <string_view>

#include "host/Node.h"
#include "libs/Registered.h"

namespace club {

struct ObjectLabel {
  std::string_view object, text;
};

struct ObjectIconLabel {
  std::string_view object, text;
};

struct ObjectRole {
  std::string_view object, role;
};

struct TerminalLabel : Node {};

inline constexpr std::string_view hiddenLabel = "-", continueRole = "continue", backRole = "back",
                                  closeRole = "close", cancelRole = "cancel",
                                  irreversibleRole = "irreversible", expectedRole = "expected",
                                  barRole = "bar", innerTabsRole = "inner tabs", mainActionRole = "main",
                                  mainActionDetailRole = "main detail", speechRole = "speech",
                                  mainActionSubjectRole = "subject", optionsRole = "options", rowRole = "row",
                                  suffixRole = "suffix";

}  // namespace club

#define LABELS(...) REGISTER(::club::ObjectLabel, __VA_ARGS__)
#define ICON_LABELS(...) REGISTER(::club::ObjectIconLabel, __VA_ARGS__)
#define ROLES(...) REGISTER(::club::ObjectRole, __VA_ARGS__)
