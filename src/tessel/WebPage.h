// Opens the publisher's web pages within the game:
//
//   btnRules->onClick([] { openWebView("rules"); });
#pragma once

namespace club {

void openWebView(const char* addressKey);  // a name from `HostOptions::addresses`

}  // namespace club
