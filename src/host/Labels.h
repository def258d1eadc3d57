// What an object is called by those who read a screen in place of seeing it, as in the terminal. It goes by
// its name ("btnQuickMatch" reads "quick match"). Where that tells too little, the file that declares it says
// more:
//
//   LABELS({"btnRenew", "other offers"}, {"DuelStore/left", "# of them left"});
//   ICON_LABELS({"soldMark", "(sold out)"});
//
// A figure stands behind its words. A # in them is the place of any text, of how full a bar is, or of what a
// crest or a kit looks like. A sign is a picture that tells something by being there.
//
// What nobody needs to read, as the page tells it already or as it's about pictures and sounds, is left out with all
// that lies within:
//
//   LABELS({"DuelStore/title2", hiddenLabel}, {"DuelStore/musicVolume", hiddenLabel});
//
// What a touch does to the player shows nowhere. Most buttons tell it by their type or by a `Price`, on them or beside
// them (`terminal/Consequences.h`); the others are named:
//
//   ROLES({"btnWatchOn", leadsOn}, {"DuelPrizes/btnTake", finalRole});
//
// A page waits for what leads on, and decides nothing by it. What is done for good isn't done by a slip. A bar keeps
// its place at the edge of the page. Tabs stand above it, unless they only change the part that holds them.
//
// The main action is what a page is for: it comes first, behind what it's about and with what it costs, and Enter takes
// it:
//
//   ROLES({"DuelStart/btnFight", mainActionRole}, {"DuelStart/energy", mainDetailRole});
//
// Who speaks is named above what he says: ROLES({"C1", speaks}).
//
// What pictures or places show by themselves needs an object of its own to be read. No prefab has that, and its name is
// what it says:
//
//   Ui<Told> theirs{this, "theirs"};
//
// "DuelStore/left" is a `left` anywhere within `DuelStore` and goes before a mere `left`, so names that
// others may use, too, want their place. "" says nothing: then what lies around the object speaks for it.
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

inline constexpr std::string_view hiddenLabel = "-", continuesRole = "leads on", finalRole = "for good",
                                  barRole = "bar", partTabsRole = "of a part", mainActionRole = "main",
                                  mainDetailRole = "of main", speakerRole = "speaks";

}  // namespace club

#define LABELS(...) REGISTER(::club::ObjectLabel, __VA_ARGS__)
#define ICON_LABELS(...) REGISTER(::club::ObjectIconLabel, __VA_ARGS__)
#define ROLES(...) REGISTER(::club::ObjectRole, __VA_ARGS__)
