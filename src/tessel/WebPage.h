// Opens the publisher's web pages within the game:
//
//   btnRules->onClick([] { openWebPage("rules"); });
#pragma once

namespace club {

void openWebPage(const char* name);  // a name from `HostOptions::addresses`

}  // namespace club
