// The engine's place: it runs the frames, and keeps what outlives a restart of the client.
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
  std::string folder;              // for preferences and files
  std::string content;             // the folder of what ships with the client: data/ and texts/
  std::function<void()> entry;     // what the entry scene runs: the client's start-up
  std::string platform = "Linux";  // or "Android", "iOS"
  bool showsPictures = true;       // else what only they tell takes no time
  std::vector<std::string> flags;  // distribution flags, the strongest first
  // The device's and the publishers' side of the native events that nothing in the client handles. It may
  // answer later, too, by `natevt().later`.
  std::function<Value(const std::string& event, const Args& args)> outside;
  Value answers = Value::record();  // by event, to what that leaves open: device facts
  // Of servers and pages, as this build was deployed
  Value addresses = {{"account", "http://127.0.0.1:8080/"},
                     {"account_orv", "http://127.0.0.1:8080/"},
                     {"share", "http://127.0.0.1:8080/kestra_share/share/"},
                     {"rules", "http://127.0.0.1:8080/pages/rules"},
                     {"faq", "http://127.0.0.1:8080/pages/faq"},
                     {"business", "http://127.0.0.1:8080/pages/business"},
                     {"moneyLaw", "http://127.0.0.1:8080/pages/moneyLaw"},
                     {"support", "support@localhost"}};
  // The only hosts to which a server may send the client, with those below them. None: any.
  std::vector<std::string> servers;
  // Sequences of A to D that open the debug panel. There is none unless the build sets it: "permission",
  // "command" and "device".
  Value debugAccessCodes = Value::record();
  Value system = Value::record();  // what the engine knows of the machine, such as `graphicsDeviceName`
  std::function<void(const std::string& address)> openAddress;  // in the device's browser or store
  std::vector<std::string>
      installedApps;               // which others a server may open by address: "market" for "market://..."
  std::string certificateFile;     // a file of certificates by which servers are trusted; "" for the system's
  HttpHandler* network = nullptr;  // answers requests in the place of the network
  uint64_t seed = 1;
};

class Host {
 public:
  explicit Host(HostOptions options);
  ~Host();

  void start();
  void frame(double elapsed);
  // Ends the session after this frame and starts a new one. `farewell` runs last in the old one. Of several
  // in a frame the first counts, as nothing would have been left to ask for the others.
  void restart(std::function<void()> farewell = {});

  // Outside the game: a page, a letter, the store, or an app that the build names. Others would take an
  // address for an order.
  void openAddress(const std::string& address) const;
  Value askDevice(const std::string& event, const Args& args) const;

  void back() { isBackPending_ = true; }  // the player presses the back key: it is down for the next frame
  bool backPressed() const { return backPressed_; }
  void quit() { isQuitting_ = true; }  // whoever runs the frames ends the game after this one
  bool quits() const { return isQuitting_; }

  const HostOptions& options() const { return options_; }
  const FolderLock folderLock;
  Services lasting;  // state that outlives a restart
  Time time;
  Assets assets;
  Texts texts;
  Files files;
  Preferences preferences;
  Random random;

 private:
  HostOptions options_;
  std::unique_ptr<Session> session_;
  std::function<void()> farewell_;
  bool isRestarting_ = false, isBackPending_ = false, backPressed_ = false, isQuitting_ = false;
};

}  // namespace club
