#include "bots/Monkey.h"

#include <malloc.h>

#include <algorithm>
#include <iterator>
#include <map>
#include <set>
#include <stdexcept>

#include "bots/ItemDifferences.h"
#include "bots/Pilot.h"
#include "game/Screens.h"
#include "game/pay/Currency.h"
#include "host/Controls.h"
#include "host/Http.h"
#include "host/Pointer.h"
#include "host/Stage.h"
#include "libs/Durations.h"
#include "libs/Json.h"
#include "libs/LocalDay.h"
#include "libs/Text.h"
#include "terminal/ChoiceNumbers.h"
#include "terminal/PageReader.h"
#include "terminal/Touch.h"
#include "tessel/ClickGate.h"
#include "tessel/SceneStack.h"
#include "tessel/Startup.h"
#include "tessel/StoreKeys.h"
#include "trial/DataFuzzer.h"
#include "trial/FixedStartDate.h"
#include "trial/SavedClub.h"

namespace club::bots {

using namespace terminal;

namespace {

constexpr int levels[] = {0, 1, 5, 20, 50};  // all modes are unlocked at level 50
constexpr int stepsBetweenHomeVisits = 200, stepsPerRestart = 1000;
constexpr int stepsBetweenPageChecks = 10;
constexpr int maxTouchesToHome = 2000;
constexpr size_t maxRecentActions = 40;
constexpr int warmUpVisitCount = 25;
constexpr size_t memoryMargin = 8 << 20;

constexpr size_t bytesPerValue = 20;  // in JSON, so that a fuzzed reply has about one wrong value

// In seconds. Quiet requests run in the background, so their replies may take longer.
constexpr double longestReplyTime = 0.5, longestQuietReplyTime = 5;

constexpr const char* texts[] = {"", "Ann", "7", "-1", "99999999999", "<b>", "\xF0\x9F\x90\x92", "a b  c"};

constexpr std::string_view repeatableRequests[] = {"msg/receive", "activity/activityList"};

const ScreenCall modes[] = {EnterLeague, SpecialEvents, PowerTarget, Ladder,         Rankings,     PeakSeries,
                            Arena,       Escorts,       Training,    EnterGuild,     GuildWar,     Activities,
                            Shop,        Draws,         Medals,      TransferMarket, HonourPalace, Letters};

size_t memoryInUse() {
  const auto heap = ::mallinfo2();
  return heap.uordblks + heap.hblkhd;
}

}  // namespace

Monkey::Monkey(uint64_t seed, const std::string& folder, const std::string& contentFolder,
               ReplyFuzzing replyFuzzing)
    : log_(folder + "/steps.txt"),
      random_(seed),
      client_(levels[seed % std::size(levels)],
              {.folder = folder, .contentFolder = contentFolder, .seed = seed}, {.date = fixedStartDate}),
      replyFuzzing_(replyFuzzing) {
  client_.server.replyDelay = [this] {
    const auto top = dialogs().topDialog();
    const bool isAwaited = top && top->isWaitDialog;
    return oneIn(2) ? 0 : random_.real() * (isAwaited ? longestReplyTime : longestQuietReplyTime);
  };
  if (replyFuzzing_ == ReplyFuzzing::On)
    http().decode = [this](const std::string& reply, const std::string&, int seq) {
      if (isFuzzingPaused_ || !oneIn(4)) return reply;
      note("fuzzes reply " + std::to_string(seq));
      return DataFuzzer(reply.size() / bytesPerValue + 1, static_cast<uint64_t>(seq))
          .fuzzedJson(parseJson(reply));
    };
  wait(2);
}

void Monkey::note(const std::string& action) {
  const std::string step = std::to_string(stepCount_) + "  " + currentScreenPath() + "  " + action;
  if (!recentActions_.empty() && recentActions_.back() == step) return;
  log_ << step << std::endl;
  recentActions_.push_back(step);
  if (recentActions_.size() > maxRecentActions) recentActions_.erase(recentActions_.begin());
}

void Monkey::wait(double seconds) {
  for (double remaining = seconds; remaining > 0; remaining -= frameTime) client_.host.runFrame(frameTime);
}

void Monkey::step() {
  ++stepCount_;
  client_.server.received.clear();
  if (stepCount_ % stepsBetweenHomeVisits == 0) {
    isFuzzingPaused_ = true;
    goHome();
    if (replyFuzzing_ == ReplyFuzzing::On) logInAgain();
    checkStateAtHome();
    if (currentScreenPath() == Home.path && oneIn(2)) enterRandomGameMode();
    return;
  }
  isFuzzingPaused_ = false;
  disturb();
  act();
  wait(oneIn(10) ? 3 : frameTime * random_.integer(1, 16));
  check();
}

// ---- Actions ----

void Monkey::disturb() {
  if (!receivedRequestPaths_.empty() && oneIn(20)) {
    const auto it = receivedRequestPaths_.begin() +
                    random_.integer(0, static_cast<int>(receivedRequestPaths_.size()) - 1);
    const std::string path = *it;
    receivedRequestPaths_.erase(it);
    note("the next " + path + " fails");
    client_.server.once(path, oneIn(2) ? ServerReply{.fault = oneIn(2) ? ConnectionFault::ReplyLost
                                                                       : ConnectionFault::RequestLost}
                                       : ServerReply{.val = "busy", .code = 9});
  }
  if (oneIn(20))
    client_.server.pushWithEveryReply(
        {{"friend", random_.integer(0, 3)}, {"letter", random_.integer(0, 2)}, {"reward", 1}});
}

void Monkey::act() {
  if (oneIn(stepsPerRestart)) {
    note("restarts");
    return restart();
  }
  const std::vector<Choice> choices = choicesOf(pageOf(stage().root()));
  if (choices.empty() || oneIn(10)) {
    note("back");
    return client_.host.pressBackKey();
  }
  use(randomChoice(choices));
}

const Choice& Monkey::randomChoice(const std::vector<Choice>& choices) {
  return choices[static_cast<size_t>(random_.integer(0, static_cast<int>(choices.size()) - 1))];
}

void Monkey::use(const Choice& choice) {
  note(choice.view->objectName + "  " + textOf(choice));
  rememberShownPrices();
  if (auto* field = dynamic_cast<InputField*>(&*choice.view)) {
    type(*field, texts[random_.integer(0, std::size(texts) - 1)]);
  } else if (auto* slider = dynamic_cast<Slider*>(&*choice.view)) {
    slide(*slider, random_.integer(-1, 11) / 10.0);
  } else if (isSwipe(choice)) {
    terminal::use(choice, "");
  } else if (oneIn(10)) {
    pointer().press(*choice.view);
    wait(frameTime * random_.integer(0, 40));
    rememberShownPrices();
    pointer().move(*choice.view, {random_.integer(-400, 400) * 1.0, random_.integer(-400, 400) * 1.0});
    pointer().release();
  } else {
    tap(*choice.view);
  }
}

// ---- Checks ----

void Monkey::rememberShownPrices() {
  if (replyFuzzing_ == ReplyFuzzing::Off) hiddenCostDetector_.recordBeforeTouch();
}

void Monkey::checkLogAndPrices() {
  if (!errorCollector_.errors.empty()) fail("logged: " + join(errorCollector_.errors, "\n"));
  // Shortly after midnight, the client may still show yesterday's prices.
  const double now = client_.server.now();
  const bool isMidnight = now - startOfLocalDay(localDayNumber(now)) < 10 * secondsPerMinute;
  if (const std::string problems = hiddenCostDetector_.takeHiddenCharges(); !problems.empty() && !isMidnight)
    fail(problems);
}

void Monkey::checkLayout() {
  constexpr Window windows[] = {{.rows = 23, .columns = 79}, {.rows = 9, .columns = 39}};
  Page page = pageOf(stage().root());
  ChoiceNumbers().assign(page);
  for (const Window window : windows)
    for (size_t sheetNumber = 1, count = 1; sheetNumber <= count; ++sheetNumber) {
      const Sheet sheet = layOut(page, window, sheetNumber);
      count = sheet.count;
      for (const Lines& lines : {sheet.lines, sheet.bars})
        if (!canFit(lines, window.columns)) fail("too wide for a window:\n" + join(lines, "\n"));
    }
}

void Monkey::check() {
  recordOpenedScreens();
  if (stepCount_ % stepsBetweenPageChecks == 0) checkLayout();
  if (replyFuzzing_ == ReplyFuzzing::Off) checkLogAndPrices();
  // The client may resend a request that changes the club, but only with the same `seq`.
  std::map<std::string, std::string> seqByRequest;
  for (const ServerRequest& request : client_.server.received) {
    if (!std::ranges::count(receivedRequestPaths_, request.path))
      receivedRequestPaths_.push_back(request.path);
    if (!request.hasChangedState || std::ranges::count(repeatableRequests, request.path)) continue;
    const std::string& seq = request.form.at("seq");
    const auto& firstSeq =
        seqByRequest.emplace(request.path + ' ' + toJson(request.body()), seq).first->second;
    if (firstSeq != seq) fail("done twice: " + request.path);
  }
}

void Monkey::recordOpenedScreens() {
  const SceneInfo* screen = scenes().curSceneInfo();
  if (!screen) return;
  openedScreens_.insert(screen->path);
  for (const DialogInfo& dialog : screen->dialogs) openedScreens_.insert(dialog.path);
}

std::vector<std::string> Monkey::unopenedScreens() const {
  std::set<std::string> paths;
  for (const Module& module : registeredEntries<Module>()) {
    const std::string path = normalizeModulePath(module.path);
    const bool isRoute = std::ranges::count(registeredEntries<RoutePath>(), path, &RoutePath::path) > 0;
    if (path.starts_with("ui/controllers/") && !isRoute && !openedScreens_.contains(path)) paths.insert(path);
  }
  return {paths.begin(), paths.end()};
}

void Monkey::enterRandomGameMode() {
  const ScreenCall& mode = modes[random_.integer(0, static_cast<int>(std::size(modes)) - 1)];
  note("enters " + std::string(mode.screen.path));
  go(mode);
  wait(1);
}

void Monkey::goHome() {
  const auto isAtHome = [] {
    return !dialogs().topDialog() && clickGate().isOpen() &&
           (currentScreenPath() == Home.path || currentScreenPath() == Login.path);
  };
  const auto isExit = [](const Choice& choice) { return choice.onlyContinues || isMatchDecision(choice); };
  for (int i = 0; i < maxTouchesToHome && !isAtHome(); ++i) {
    client_.server.received.clear();
    const Page page = pageOf(stage().root());
    const std::vector<Choice> choices = choicesOf(page);
    std::vector<Choice> exits = page.exits;
    std::ranges::copy_if(choices, std::back_inserter(exits), isExit);
    if (exits.empty() || oneIn(8)) exits = choices;
    if (exits.empty() || oneIn(4))
      client_.host.pressBackKey();
    else
      use(randomChoice(exits));
    wait(1);
    check();
  }
  if (!isAtHome()) {
    const auto& requests = client_.server.received;
    fail("no way home" + (requests.empty() ? "" : "; asks for " + requests.back().path));
  }
}

// The login replaces data that fuzzed replies have damaged.
void Monkey::logInAgain() {
  note("restarts");
  restart();
  for (int i = 0; i < maxTouchesToHome && currentScreenPath() != Home.path; ++i) {
    act();
    wait(1);
  }
  goHome();
}

void Monkey::checkStateAtHome() {
  wait(3 * longestQuietReplyTime);
  checkAccount();
  checkSerializable(client_.clubState);
  if (currentScreenPath() == Home.path) checkMemory();
}

void Monkey::checkAccount() {
  const Value info = stored::PlayerInfo.get();
  if (!info.isRecord()) return;
  for (const Currency& currency : currencies())
    // Energy isn't compared, because it refills over time, and medals are compared below.
    if (currency.key != "sp" && !currency.isMedal &&
        info[currency.key].num() != client_.clubInfo[currency.key].num())
      fail(std::string(currency.key) + " is " + info[currency.key].text() + ", the server has " +
           client_.clubInfo[currency.key].text());
  if (const std::string differences = itemDifferences(client_.clubState); !differences.empty())
    fail(differences);
}

void Monkey::checkMemory() {
  const size_t memory = memoryInUse();
  ++homeVisitCount_;
  if (homeVisitCount_ <= warmUpVisitCount)
    baselineMemory_ = std::max(baselineMemory_, memory);
  else if (memory > baselineMemory_ + memoryMargin)
    fail("memory at home grew from " + std::to_string(baselineMemory_) + " to " + std::to_string(memory) +
         " bytes");
}

void Monkey::fail(const std::string& problem) {
  throw std::runtime_error(problem + "\n\n" + join(recentActions_, "\n") + "\n\n" +
                           pageText(pageOf(stage().root())));
}

}  // namespace club::bots
