// Prepares an e-mail to the support team, with facts about the player's device.
#include "core/Lang.h"
#include "features/support/Support.h"
#include "game/Screens.h"
#include "host/Host.h"
#include "host/Labels.h"
#include "libs/Text.h"
#include "tessel/BaseCtrl.h"
#include "tessel/WebPage.h"
#include "tessel/dialog/DialogView.h"

namespace club::support {
namespace {

constexpr const char* subject = "【ZPL】に関する問い合わせ";
constexpr const char* bodyStart =
    "お問い合わせ内容："
    "\n\n\n\n--------\n"
    "お客様情報（削除しないで下さい）\n";

constexpr struct {
  const char *text, *eventName;
} facts[] = {
    {"mail_suffix_oper", "GetNetOperName"},
    {"mail_suffix_osv", "GetSysVersionNum"},
    {"mail_suffix_appVerName", "SDK_GetAppVerName"},
};

// Encodes spaces as "%20", because mail programs would show a "+".
std::string encoded(const std::string& text) { return join(split(encodeURI(text), "+"), "%20"); }

std::string mailUrl() {
  std::string body = bodyStart;
  for (const auto& [text, eventName] : facts)
    if (const Value answer = natevt().trig(eventName); !answer.isAbsent())
      body += trans(text) + ": " + answer.text() + '\n';
  return "mailto:" + host().options().addresses["support"].text() + "?subject=" + encoded(subject) +
         "&body=" + encoded(body);
}

struct SupportMailView : DialogView {
  Ui<VmButton> sendBtn{this, "sendBtn"}, faqBtn{this, "faqBtn"};
  Ui<BackButton> closeBtn{this, "closeBtn"};
};

struct SupportMailCtrl : CtrlOf<SupportMailView> {
  SupportMailCtrl() { dialogStatus = {.closesOnOutsideTouch = false, .withShadow = false}; }

  void init() override {
    view->sendBtn->onClick([this] {
      host().openUrl(mailUrl());
      close();
    });
    view->faqBtn->onClick([] { openWebView("faq"); });
  }
};

SCREEN(SupportMail, SupportMailCtrl, "Assets/MorvaneRes/Game/UI/Scene/Login/MailBoard.prefab");

LABELS({"contactQXTCtrl", "contact us"}, {"faqBtn", "questions and answers"});

}  // namespace
}  // namespace club::support
