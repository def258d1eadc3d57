// The engine's place: it runs the frames, and keeps what outlives a restart of the client.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "emulator/libs/rng.h"
#include "host/Assets.h"
#include "host/Files.h"
#include "host/Session.h"
#include "host/Texts.h"
#include "host/Time.h"
#include "libs/Value.h"

namespace club {

class HttpStandIn;

struct HostOptions {
  std::string folder;              // for preferences and files
  std::string content;             // the folder of what ships with the client: data/ and texts/
  std::function<void()> entry;     // what the entry scene runs: the client's start-up
  std::string platform = "Linux";  // or "Android", "iOS"
  std::vector<std::string> flags;  // distribution flags, the strongest first
  // To native events that nothing in the client handles, such as device facts
  Value answers = Value::record();
  // Of the servers, as this build was deployed
  Value addresses = {{"account", "http://127.0.0.1:8080/"},
                     {"account_orv", "http://127.0.0.1:8080/"},
                     {"share", "http://127.0.0.1:8080/kestra_share/share/"}};
  Value system = Value::record();  // what the engine knows of the machine, such as `graphicsDeviceName`
  std::function<void(const std::string& address)> openAddress;  // in the device's browser or store
  HttpStandIn* network = nullptr;  // answers requests in the place of the network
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

  void openAddress(const std::string& address) const;  // outside the game

  const HostOptions& options() const { return options_; }
  Services lasting;  // state that outlives a restart
  Time time;
  Assets assets;
  Texts texts;
  Files files;
  Preferences preferences;
  emulator::Rng random;

 private:
  HostOptions options_;
  std::unique_ptr<Session> session_;
  std::function<void()> farewell_;
  bool restarting_ = false;
};

}  // namespace club
