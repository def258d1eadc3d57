// Times in seconds. A press doesn't count if the player probably meant the previous page or button:
//
//   Press             | Too soon after                                 | Time              | Decided by
//   tap               | new buttons appear                             | `doublePressTime` | ClickGate
//   back key          | a dialog closes                                | `doublePressTime` | SceneStack
//
// The terminal keeps a press until `ClickGate` opens. A typed line also waits for the effect of the previous line, for
// at most `timeToAnswer`. The direction of a shot waits for at most `timeToOpen`. There are more rules:
//
//   click, Enter, Esc | the player opens a page                        | `timeToNotice`    | OpenPages
//   these, typed line | a page opens by itself                         | `timeToRead`      | OpenPages
//   payment, decision | a page opens, but not as the answer to a press | `timeToRead`      | OpenPages
//   payment, decision | another press, because a key may be held down  | `repeatTime`      | LastPress
//   all but Esc       | a press that changed what the same button does | `timeToRead`      | Selection
//   all but Esc       | a press that removed its button from a dialog  | `doublePressTime` | Selection
//   typed pass, shot  | "tactics" or "substitute" during a decision    | `timeToRead`      | Commands
//   arrow key         | an unexpected question, or an expired decision | `timeToRead`      | Terminal
#pragma once

namespace club {

inline constexpr double timeToNotice = 0.25, doublePressTime = 0.3, timeToRead = 1;

// The player has opened a page if the page appears within `timeToOpen` after a press, because animations can delay the
// page. A question is the answer to a press if the question appears within `timeToAnswer`.
inline constexpr double timeToOpen = 3, timeToAnswer = 0.5;

// A key that is held down repeats for the first time within `longestDelay`, and then each time within `repeatTime`.
inline constexpr double longestDelay = 2, repeatTime = 0.4;

}  // namespace club
