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

bool opensOutside(const std::string& address, const HostOptions& options) {
  constexpr std::string_view pagesAndLetters[] = {"http", "https", "mailto"};
  const size_t colon = address.find(':');
  if (colon == address.npos) return false;
  const std::string app = toLowerCase(address.substr(0, colon));
  return std::ranges::count(pagesAndLetters, app) + std::ranges::count(options.allowedUrlSchemes, app) > 0 ||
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
  if (options_.entry) guarded("start-up", options_.entry);
}

// Screens rely on this order: see `ARCHITECTURE.md`.
void Host::frame(double elapsed) {
  time.pass(elapsed);
  isBackPressed_ = std::exchange(isBackPending_, false);
  lasting.of<Http>().poll();
  natevt().delayed();
  stage().startNewViews();
  stage().update();
  service<Tasks>().resumeDueTasks();
  motion().advance(time);
  stage().lateUpdate();
  service<Tasks>().resumeAtFrameEnd();
  stage().sweep();
  preferences.saveIfRequested();
  if (!isRestarting_) return;
  if (const auto farewell = std::exchange(farewell_, {})) guarded("a restart", farewell);
  start();
}

void Host::restart(std::function<void()> farewell) {
  if (!std::exchange(isRestarting_, true)) farewell_ = std::move(farewell);
}

void Host::openUrl(const std::string& address) const {
  if (!opensOutside(address, options_)) return echoInfo("no address to open: " + address);
  if (options_.openUrl) options_.openUrl(address);
}

Value Host::queryDevice(const std::string& event, const Args& args) const {
  const Value answer = options_.outside ? options_.outside(event, args) : Value();
  return answer.isAbsent() ? options_.answers[event] : answer;
}

Time& hostTime() { return host().time; }
Assets& assets() { return host().assets; }
Files& files() { return host().files; }
Preferences& preferences() { return host().preferences; }

}  // namespace club
