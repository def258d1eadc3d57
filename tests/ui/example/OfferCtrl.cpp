#include "tessel/BaseCtrl.h"
#include "tessel/Request.h"
#include "ui/example/OfferModel.h"
#include "ui/example/OfferView.h"

namespace club {
namespace {

constexpr Endpoint askForLess{"offer/haggle", "price"};

class OfferCtrl : public CtrlOf<OfferView> {
 public:
  void Init(const Args&) override {
    view->clickHaggle = [this] { run(haggle()); };
  }
  void OnEnterScene() override { view->EnterScene(); }
  void OnExitScene() override { view->ExitScene(); }

 private:
  Task<> haggle() {
    const Reply answer = co_await askForLess(OfferModel{}.price());
    if (answer.success) OfferModel{}.lower(answer.val["by"].num());
  }
};

REGISTER_MODULE(OfferCtrl, "ui/controllers/example/OfferCtrl");

}  // namespace
}  // namespace club
