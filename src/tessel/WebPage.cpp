#include "tessel/WebPage.h"

#include "host/Host.h"
#include "host/NativeEvents.h"
#include "tessel/Resources.h"

namespace club {

void openWebView(const char* addressKey) {
  const std::string userAgent = resources().getUserAgentSuffix();
  natevt().trig(native::SDK_OpenWebView, host().options().addresses[addressKey],
                userAgent.empty() ? Value() : userAgent);
}

}  // namespace club
