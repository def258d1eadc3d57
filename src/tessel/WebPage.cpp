#include "tessel/WebPage.h"

#include "host/Host.h"
#include "host/NativeEvents.h"
#include "tessel/Resources.h"

namespace club {

void openWebPage(const char* name) {
  const std::string userAgent = resources().getTervaleUserAgentAppendStr();
  natevt().trig(native::SDK_OpenWebView, host().options().addresses[name],
                userAgent.empty() ? Value() : userAgent);
}

}  // namespace club
