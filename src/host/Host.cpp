#include "host/Host.h"

#include <algorithm>

#include "host/Http.h"
#include "host/Motion.h"
#include "host/NativeEvents.h"
#include "host/Stage.h"
#include "host/Tasks.h"
#include "libs/Debug.h"
#include "libs/Text.h"

namespace club {
namespace {

bool canOpen(const std::string& address, const HostOptions& options) {
  constexpr std::string_view pagesAndLetters[] = {"http", "https", "mailto"};
  const size_t colon = address.find(':');
  if (colon == address.npos) return false;
  const std::string app = toLowerCase(address.substr(0, colon));
  return std::ranges::count(pagesAndLetters, app) + std::ranges::count(options.extraUrlSchemes, app) > 0 ||
         address == options.addresses["store"].text();
}

}  // namespace

Host::Host(HostOptions options)
    : folderLock(options.folder),
      files(options.folder, &folderLock),
      preferences(files),
      random(options.seed),
      options_(std::move(options)) {}

Host::~Host() { session_.reset(); }

void Host::start() {
  session_.reset();
  isRestarting_ = false;
  session_ = std::make_unique<Session>(*this);
  if (options_.startSession) runSafely("start-up", options_.startSession);
}

// Screens rely on this order: see `ARCHITECTURE.md`.
void Host::runFrame(double elapsed) {
  time.advance(elapsed);
  isBackPressed_ = std::exchange(isBackPending_, false);
  permanentServices.get<Http>().poll();
  natevt().delayed();
  stage().startNewViews();
  stage().update();
  service<Tasks>().resumeDueTasks();
  motion().advance(time);
  stage().lateUpdate();
  service<Tasks>().resumeFrameEndTasks();
  stage().finishDestruction();
  preferences.saveIfRequested();
  if (!isRestarting_) return;
  if (const auto beforeRestart = std::exchange(beforeRestart_, {})) runSafely("a restart", beforeRestart);
  start();
}

// Further calls in the same frame have no effect.
void Host::restart(std::function<void()> beforeRestart) {
  if (!std::exchange(isRestarting_, true)) beforeRestart_ = std::move(beforeRestart);
}

void Host::openUrl(const std::string& address) const {
  if (!canOpen(address, options_)) return echoInfo("no address to open: " + address);
  if (options_.openUrl) options_.openUrl(address);
}

Value Host::sendNativeEvent(const std::string& event, const Args& args) const {
  const Value answer = options_.handleNativeEvent ? options_.handleNativeEvent(event, args) : Value();
  return answer.isAbsent() ? options_.nativeEventAnswers[event] : answer;
}

Time& hostTime() { return host().time; }
Assets& assets() { return host().assets; }
Files& files() { return host().files; }
Preferences& preferences() { return host().preferences; }

}  // namespace club
