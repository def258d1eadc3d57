// Logs players in to the account server with their publisher account, and restarts the game after a logout.
#include "core/Config.h"
#include "distribute/sdk_orv_android/SdkHandlers.h"
#include "features/login/LoginSession.h"
#include "features/login/Requests.h"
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

struct PublisherAccount {
  Value product, token, user, channel, channelUser, isQQ, openKey;

  explicit PublisherAccount(const Args& account)
      : product(account[0]),
        token(account[1]),
        user(account[2]),
        channel(account[3]),
        channelUser(unlessEmpty(account[4], user)),
        isQQ(account[7]),
        openKey(account[8]) {}
};

Task<> logIn(PublisherAccount account) {
  reportCheckpoint(checkpoint::SignedIn);
  login::LoginSession& session = login::loginSession();
  session.isSignedInWithPublisher = true;
  natevt().trig(native::SDK_GetProducts);
  co_await session.deviceRegistration;

  stored::PublisherUserId.set(account.user);
  stored::ChannelUserId.set(account.channelUser);
  stored::Channel.set(account.channel);
  const Value credentials = {
      {"uid", account.user}, {"accessToken", account.token}, {"productId", account.product}};
  const Value reportedChannel = unlessEmpty(natevt().trig(native::SDK_GetChannel), account.channel);
  const Reply loginReply = co_await login::unitedlogin(accountKind, account.channelUser, account.channel,
                                                       reportedChannel, credentials);
  if (!loginReply.success) co_return;
  session.isQQ = !account.isQQ.isAbsent() && account.isQQ != false;
  session.openKey = account.openKey.text();
  session.openId = account.channelUser.text();
  natevt().trig(native::SendBIReport, "login_success", "12");
  send(login::LoginSuccess, account.channel);
}

void loginFailed() {
  login::loginSession().isSignedInWithPublisher = false;
  reportCheckpoint(checkpoint::SignInFailed);
}

// Restarting causes a second logout event, which is ignored.
void loggedOut() {
  const bool mustRedownload = stored::MustRedownloadAfterLogout.get().isTruthy();
  if (!mustRedownload && !std::exchange(login::loginSession().isSignedInWithPublisher, false)) return;
  stored::MustRedownloadAfterLogout.set(false);
  if (mustRedownload)
    restartAndRedownloadContent();
  else
    restart();
}

void setAccountServerUrl() {
  const std::string publisherUrl = natevt().trig(native::SDK_GetMetaData, "ACCOUNT_URL").text();
  const std::string& url =
      config().replacementServerUrl.empty() ? publisherUrl : config().replacementServerUrl;
  if (!url.empty()) config().accountServerUrl = withTrailingSlash(url);
}

void openUpdatePage() {
  host().openUrl(config().accountServerUrl +
                 "device/forcecoldupdate?did=" + encodeURI(natevt().trig(native::SDK_GetChannel).text()));
}

REGISTER(SdkHandlers, {[] {
           natevt().reg(native::Dist_LoginSuccess_ORV,
                        [](const Args& account) { launch(logIn(PublisherAccount(account))); });
           natevt().reg(native::Dist_LoginFailed, loginFailed);
           natevt().reg(native::Dist_Logout, loggedOut);
           natevt().reg(native::Dist_ORVSDK_Close, [] { stored::Account.set({}); });
           natevt().reg(native::SetAccountServerUrl, setAccountServerUrl);
           natevt().reg(native::Force_Cold_Update, openUpdatePage);
         }});

}  // namespace
}  // namespace club
