// Debugging commands, in a panel on the login screen
#include "core/Config.h"
#include "game/account/ClientFields.h"
#include "host/Controls.h"
#include "host/Host.h"
#include "host/Labels.h"
#include "libs/Debug.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"
#include "tessel/Sounds.h"
#include "tessel/Startup.h"
#include "tessel/View.h"

namespace club::debug {
namespace {

constexpr double retryDelay = 3;
constexpr double readingTime = 15;  // seconds
constexpr std::string_view switchServer = "switchserver:";

Request checkCheat() {
  return Request(config().accountServerUrl + "device/cheat",
                 clientFields({"morvid", "plat", "ver", "flags", "udid", "mac", "imei", "bichannel"}))
      .asQuery();
}

struct CheatPanel : View {
  Ui<VmButton> bO{this, "bO"};
  Ui<Node> letters{this, "btn"}, inputArea{this, "inputArea"}, infoArea{this, "infoArea"};
  Ui<VmButton> letter[4] = {{letters, "bA"}, {letters, "bB"}, {letters, "bC"}, {letters, "bD"}};
  Ui<InputField> input{inputArea, "input"};
  Ui<Text> info{infoArea, "info"};

  bool isAllowed = false;
  std::string typedCode;
  TaskHandle infoTask;

  void start() override {
    if (host().options().debugAccessCodes.size() == 0) return hide();
    for (const auto& area : {&*letters, &*inputArea, &*infoArea}) area->hide();
    for (size_t i = 0; i < std::size(letter); ++i)
      letter[i]->onClick([this, i] {
        typedCode += static_cast<char>('A' + i);
        execute(typedCode);
      });
    bO->onClick([this] { submit(); });
  }

  void submit() {
    const std::string command = input->text();
    input->set("");
    inputArea->hide();
    infoArea->hide();
    typedCode.clear();
    if (!command.empty()) return execute(command);
    letters->show(!letters->isShown());
    if (letters->isShown()) UISoundManager::play("104");
  }

  void execute(const std::string& text) {
    const Value& codes = host().options().debugAccessCodes;
    if (codes["permission"] == text) {
      run(askPermission());
    } else if (codes["device"] == text) {
      infoTask = run(showDevice());
    } else if (!isAllowed) {
      return;
    } else if (codes["command"] == text) {
      UISoundManager::play("shoot_train_win");
      inputArea->show();
    } else if (text.starts_with(switchServer)) {
      changeServerTo(text.substr(switchServer.size()));
    } else if (text == "clear:update") {
      restartAndRedownloadContent();
    } else if (text == "run" || text == "vmconsole:") {
      showToast("cheat_noScripts");
    }
  }

  Task<> askPermission() {
    isAllowed = false;
    const Reply answer = co_await checkCheat().onFailed("network", [](Reply) -> Task<Retry> {
      co_await seconds(retryDelay, Clock::Real);
      co_return Retry::Yes;
    });
    if (!answer.success || !answer.val["allow"].isTruthy()) co_return;
    isAllowed = true;
    UISoundManager::play("125");
  }

  Task<> showDevice() {
    const Value facts = clientFields({"osv", "model", "oper", "net", "width", "height", "morvid", "plat",
                                      "ver", "flags", "udid", "mac", "imei", "bichannel", "app", "appver"});
    facts.set("appname", natevt().trig(native::SDK_GetAppName));
    facts.set("appvername", natevt().trig(native::SDK_GetAppVerName));
    info->set(dumpq(facts, "device"));
    infoArea->show();
    co_await seconds(readingTime, Clock::Real);
    infoArea->hide();
  }
};

REGISTER_VIEW(CheatPanel, "ui/template/functional/CheatPanel",
              "Assets/MorvaneRes/Game/UI/Common/Template/Functional/CheatPanel.prefab");

LABELS({"bO", "cheats"}, {"CheatPanel/input", "input"});

}  // namespace
}  // namespace club::debug
