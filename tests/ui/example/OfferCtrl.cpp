#include "tessel/BaseCtrl.h"
#include "ui/example/OfferModel.h"
#include "ui/example/OfferView.h"

namespace club {
namespace {

class OfferCtrl : public CtrlOf<OfferView> {
 public:
  void Init(const Args&) override {
    view->clickHaggle = [this] { run(haggle()); };
  }
  void OnEnterScene() override { view->EnterScene(); }
  void OnExitScene() override { view->ExitScene(); }

 private:
  Task<> haggle() {
    co_await seconds(1);  // the shop thinks it over
    OfferModel{}.lower(500);
  }
};

REGISTER_MODULE(OfferCtrl, "ui/controllers/example/OfferCtrl");

}  // namespace
}  // namespace club
