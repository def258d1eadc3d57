// Runs the game frame by frame, and owns the services that survive a restart.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "host/Assets.h"
#include "host/Files.h"
#include "host/Session.h"
#include "host/Texts.h"
#include "host/Time.h"
#include "libs/Random.h"
#include "libs/Value.h"

namespace club {

class HttpHandler;

struct HostOptions {
  std::string folder;
  std::string contentFolder;
  std::function<void()> startSession;
  std::string platform = "Linux";  // or "Android" or "iOS"
  bool rendersGraphics = true;
  std::vector<std::string> flags;  // editions and optional features; the first has the highest priority
  // Answers the events that the game sends to the device and the publisher's software. Events without an answer
  // use `nativeEventAnswers`.
  std::function<Value(const std::string& event, const Args& args)> handleNativeEvent;
  Value nativeEventAnswers = Value::record();
  Value addresses = {{"account", "http://127.0.0.1:8080/"},
                     {"account_orv", "http://127.0.0.1:8080/"},
                     {"rules", "http://127.0.0.1:8080/pages/rules"},
                     {"faq", "http://127.0.0.1:8080/pages/faq"},
                     {"business", "http://127.0.0.1:8080/pages/business"},
                     {"moneyLaw", "http://127.0.0.1:8080/pages/moneyLaw"},
                     {"support", "support@localhost"}};
  std::string chosenAccountServer;
  // A server may redirect the client to these hosts and their subdomains. An empty list allows all hosts.
  std::vector<std::string> trustedHosts;
  // Codes for the debug panel, such as `{{"permission", "ABCD"}, {"command", "AABB"}, {"device", "DCBA"}}`.
  // Without codes, the panel is hidden.
  Value debugAccessCodes = Value::record();
  Value systemInfo = Value::record();
  std::function<void(const std::string& address)> openUrl;
  std::vector<std::string> extraUrlSchemes;
  std::string trustedCertificatesFile;
  HttpHandler* network = nullptr;
  uint64_t seed = 1;
};

class Host {
 public:
  explicit Host(HostOptions options);
  ~Host();

  void start();
  void runFrame(double elapsed);
  // Starts a new session after this frame.
  void restart(std::function<void()> beforeRestart = {});

  void openUrl(const std::string& address) const;
  Value sendNativeEvent(const std::string& event, const Args& args) const;

  void pressBackKey() { isBackPending_ = true; }
  bool isBackPressed() const { return isBackPressed_; }
  void quit() { isQuitting_ = true; }
  bool isQuitting() const { return isQuitting_; }

  const HostOptions& options() const { return options_; }
  const FolderLock folderLock;
  Services permanentServices;
  Time time;
  Assets assets;
  Texts texts;
  Files files;
  Preferences preferences;
  Random random;

 private:
  HostOptions options_;
  std::unique_ptr<Session> session_;
  std::function<void()> beforeRestart_;
  bool isRestarting_ = false, isBackPending_ = false, isBackPressed_ = false, isQuitting_ = false;
};

}  // namespace club
