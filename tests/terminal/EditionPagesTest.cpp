// What only one edition shows, as its players read it in a terminal
#include "features/sharing/ShareDialog.h"
#include "game/Screens.h"
#include "terminal/Reading.h"

namespace club::terminal {
namespace {

struct OrvPages : Reading {
  OrvPages() : Reading({.level = 40, .host = {.flags = {"lang_orv"}}}) {}
};

TEST_F(OrvPages, CallItsButtonsByTheirNames) {
  sharing::showShareDialog({});
  settle();
  EXPECT_THAT(page(), HasSubstr("WhatsApp"));
}

}  // namespace
}  // namespace club::terminal
