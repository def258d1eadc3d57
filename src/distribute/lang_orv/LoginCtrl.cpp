// Adds publisher accounts and notices to this edition's login.
#include "features/login/LoginCtrl.h"

#include "features/login/LoginSession.h"
#include "game/Screens.h"
#include "tessel/StoreKeys.h"

namespace club {
namespace {

class OrvLoginCtrl : public login::LoginCtrl {
  bool isSignedIn() const override {
    return LoginCtrl::isSignedIn() && (login::loginSession().isSignedInWithPublisher || !hasPublisherLogin());
  }

  Task<> welcome(Value channel) override {
    // Where the publisher forbids sharing, this edition shows no notices and no logout button either.
    if (natevt().trig(native::IsSharingForbidden).isTruthy()) co_return;
    co_await ask(Notice, channel);
    stored::HasSignedInBefore.set(true);
    showAsSignedIn();
    login::loginSession().isSignedInWithPublisher =
        true;  // on platforms whose publisher doesn't report the login
  }
};

REGISTER_MODULE(OrvLoginCtrl, Login.path, "lang_orv");

}  // namespace
}  // namespace club
