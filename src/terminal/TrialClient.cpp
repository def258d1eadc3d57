#include "terminal/TrialClient.h"

#include <algorithm>
#include <fstream>
#include <iterator>

#include "core/Tables.h"
#include "libs/Json.h"
#include "terminal/MoneyShop.h"
#include "tessel/Startup.h"
#include "trial/Founding.h"
#include "trial/SavedClub.h"

namespace club::terminal {
namespace {

// The name of a folder in data/distribute
constexpr const char* trialEdition = "trial";

HostOptions complete(HostOptions options, GameServer& trial, const std::string& otherServer) {
  options.entry = startUp;
  options.rendersGraphics = false;
  if (!options.outside) options.outside = handlePurchaseEvent;
  // These flags enable the back key and the tutorial
  options.flags.insert(options.flags.end(), {"androiddelay", "guideOpen"});
  if (otherServer.empty()) {
    options.flags.emplace_back(trialEdition);
    options.network = &trial;
  }
  options.chosenAccountServer = otherServer;
  for (const char* account : {"account", "account_orv"})
    options.addresses.set(account, otherServer.empty() ? GameServer::address : otherServer);
  return options;
}

Value textsIn(const std::string& path) {
  std::ifstream file(path);
  return readJson(std::string(std::istreambuf_iterator<char>(file), {}));
}

// Loads the English texts, with replacements for those that mention fingers or positions on the screen.
Value english(const std::string& content) {
  const Value texts = textsIn(content + "/texts/en.json");
  for (const auto& [key, text] : textsIn(content + "/texts/typed.json").entries()) texts.set(key, text);
  return texts;
}

}  // namespace

TrialClient::TrialClient(int level, HostOptions options, const std::string& otherServer, bool savesClub,
                         double date)
    : host(complete(std::move(options), server, otherServer)) {
  host.time.epoch = date;
  host.texts.use(english(host.options().content));
  host.start();
  const auto begins = [level] { return newClub(level); };
  SavedClub kept = savesClub ? loadOrCreateClub(host.files, begins) : SavedClub{begins(), ""};
  const TrialClub& account = kept.club;
  loadError = kept.problem;
  account.serve(server, savesClub ? [this] { save(); } : std::function<void()>());
  club = account.info;
  remembered = account.state;
}

void markTutorialFinished(const Value& seen) {
  for (const auto& [step, row] : tables()["Guide"].entries())
    seen.set(row["type"], std::max(step.num(), seen[row["type"]].num()));
}

void TrialClient::save() {
  const std::string why = club::save(TrialClub(remembered), host.files).problem;
  saveError = why.empty() ? "" : "Your club can't be saved: " + why + '.';
}

}  // namespace club::terminal
