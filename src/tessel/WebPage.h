// Pages of the publisher's, which his software shows within the game:
//
//   btnRules->onClick([] { openWebPage("rules"); });
#pragma once

namespace club {

void openWebPage(const char* name);  // of the addresses with which this build was deployed

}  // namespace club
