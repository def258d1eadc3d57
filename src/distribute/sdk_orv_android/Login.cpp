// Logs players in to the account server with their publisher account, and restarts the game after a logout.
#include "game/requests/Login.h"

#include "core/Config.h"
#include "distribute/sdk_orv_android/SdkHandlers.h"
#include "features/login/LoginSession.h"
#include "host/Host.h"
#include "host/NativeEvents.h"
#include "host/Task.h"
#include "libs/Text.h"
#include "tessel/Checkpoints.h"
#include "tessel/Startup.h"
#include "tessel/StoreKeys.h"

namespace club {
namespace {

constexpr const char* accountKind = "pellory_orv_android";

Value unlessEmpty(const Value& value, const Value& otherwise) {
  return value.text().empty() ? otherwise : value;
}

struct SignedIn {
  Value product, token, user, channel, channelUser, isQQ, openKey;

  explicit SignedIn(const Args& told)
      : product(told[0]),
        token(told[1]),
        user(told[2]),
        channel(told[3]),
        channelUser(unlessEmpty(told[4], user)),
        isQQ(told[7]),
        openKey(told[8]) {}
};

Task<> logIn(SignedIn told) {
  reach(checkpoint::SignedIn);
  login::LoginSession& session = login::loginSession();
  session.isSignedIn = true;
  natevt().trig(native::SDK_GetProducts);
  co_await session.deviceRegistration;

  stored::PublisherUserId.set(told.user);
  stored::ChannelUserId.set(told.channelUser);
  stored::Channel.set(told.channel);
  const Value proof = {{"uid", told.user}, {"accessToken", told.token}, {"productId", told.product}};
  const Value reportedAs = unlessEmpty(natevt().trig(native::SDK_GetChannel), told.channel);
  const Reply known =
      co_await req::unitedlogin(accountKind, told.channelUser, told.channel, reportedAs, proof);
  if (!known.success) co_return;
  session.isQQ = !told.isQQ.isAbsent() && told.isQQ != false;
  session.openKey = told.openKey.text();
  session.openId = told.channelUser.text();
  natevt().trig(native::SendBIReport, "login_success", "12");
  send(login::LoginSuccess, told.channel);
}

void loginFailed() {
  login::loginSession().isSignedIn = false;
  reach(checkpoint::SignInFailed);
}

// Restarting causes a second logout event, which is ignored.
void loggedOut() {
  const bool clears = stored::MustRedownloadAfterLogout.get().isTrue();
  if (!clears && !std::exchange(login::loginSession().isSignedIn, false)) return;
  stored::MustRedownloadAfterLogout.set(false);
  clears ? restartWithFreshContent() : restart();
}

void chooseAccountServer() {
  const std::string known = natevt().trig(native::SDK_GetMetaData, "ACCOUNT_URL").text();
  const std::string& chosen = config().redirectUrl.empty() ? known : config().redirectUrl;
  if (!chosen.empty()) config().accountServerUrl = withTrailingSlash(chosen);
}

void openUpdatePage() {
  host().openUrl(config().accountServerUrl +
                 "device/forcecoldupdate?did=" + encodeURI(natevt().trig(native::SDK_GetChannel).text()));
}

template <void (*act)()>
Value on(const Args&) {
  act();
  return {};
}

REGISTER(SdkHandlers, {[] {
           natevt().reg(native::Dist_LoginSuccess_ORV, [](const Args& told) -> Value {
             launch(logIn(SignedIn(told)));
             return {};
           });
           natevt().reg(native::Dist_LoginFailed, on<loginFailed>);
           natevt().reg(native::Dist_Logout, on<loggedOut>);
           natevt().reg(native::Dist_ORVSDK_Close, on<[] { stored::Account.set({}); }>);
           natevt().reg(native::ChooseAccountServer, on<chooseAccountServer>);
           natevt().reg(native::Force_Cold_Update, on<openUpdatePage>);
         }});

}  // namespace
}  // namespace club
