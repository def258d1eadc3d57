#include "terminal/TrialClient.h"

#include <fstream>
#include <iterator>

#include "libs/Json.h"
#include "terminal/PublisherEvents.h"
#include "tessel/Startup.h"
#include "trial/SavedClub.h"
#include "trial/founding/Founding.h"

namespace club::terminal {
namespace {

// The name of a folder in data/distribute
constexpr const char* trialEdition = "trial";

HostOptions complete(HostOptions options, GameServer& trial, const std::string& otherServer) {
  options.startSession = startUp;
  options.rendersGraphics = false;
  if (!options.handleNativeEvent) options.handleNativeEvent = handlePublisherEvent;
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

Value readTexts(const std::string& path) {
  std::ifstream file(path);
  return parseJson(std::string(std::istreambuf_iterator<char>(file), {}));
}

// Loads the English texts, some of which are reworded for the terminal.
Value loadEnglishTexts(const std::string& content) {
  const Value texts = readTexts(content + "/texts/en.json");
  for (const auto& [key, text] : readTexts(content + "/texts/typed.json").entries()) texts.set(key, text);
  return texts;
}

}  // namespace

TrialClient::TrialClient(int levelOfNewClub, HostOptions hostOptions, const TrialOptions& options)
    : host(complete(std::move(hostOptions), server, options.otherServer)) {
  host.time.unixTime = options.date;
  host.texts.setTable(loadEnglishTexts(host.options().contentFolder));
  host.start();
  const auto createClub = [=] { return newClub(levelOfNewClub); };
  LoadedClub savedClub =
      options.savesClub ? loadOrCreateClub(host.files, createClub) : LoadedClub{createClub(), ""};
  const TrialClub& trialClub = savedClub.club;
  loadWarning = savedClub.warning;
  trialClub.serve(server, options.savesClub ? [this] { save(); } : std::function<void()>());
  clubInfo = trialClub.info;
  clubState = trialClub.state;
}

void TrialClient::save() {
  const std::string problem = club::save(TrialClub(clubState), host.files).problem;
  saveError = problem.empty() ? "" : "Your club can't be saved: " + problem + '.';
}

}  // namespace club::terminal
