#include "bots/RegularVisitor.h"

#include <algorithm>
#include <cmath>
#include <ctime>
#include <stdexcept>
#include <utility>

#include "bots/ItemDifferences.h"
#include "game/Screens.h"
#include "host/Stage.h"
#include "libs/Durations.h"
#include "libs/Json.h"
#include "libs/LocalDay.h"
#include "libs/Text.h"
#include "rules/TableConstants.h"
#include "terminal/ComputerClock.h"
#include "terminal/PageReader.h"
#include "tessel/Dialogs.h"
#include "tessel/SceneStack.h"
#include "tessel/StoreKeys.h"
#include "trial/FixedStartDate.h"
#include "trial/charge/MonthCards.h"
#include "trial/guild/Guilds.h"

namespace club::bots {

using namespace terminal;

namespace {

constexpr int managerLevel = 50;  // unlocks all modes
constexpr int diamondCount = 1'000'000, sweepTicketCount = 100'000, monthCardCount = 3;
constexpr const char *guildId = "4", *friendId = "manager31";
constexpr int specialEventCount = 6;

constexpr double openingTime = 1;  // in seconds
constexpr int earliestHour = 5, latestHour = 20;

constexpr double secondsPerYear = 365.25 * secondsPerDay;

constexpr int maxConsecutiveFailures = 3;  // of an errand
constexpr double longestActivityGap = 10 * secondsPerDay;
constexpr int warmUpVisitCount = 14;
constexpr double maxGrowth = 1.5;  // of the server's state, after the warm-up visits

}  // namespace

RegularVisitor::RegularVisitor(uint64_t seed, std::string folder, std::string contentFolder,
                               int daysBetweenVisits)
    : random_(seed),
      options_{.folder = std::move(folder), .contentFolder = std::move(contentFolder), .seed = seed},
      daysBetweenVisits_(daysBetweenVisits) {
  startClient(fixedStartDate);
  prepare();
}

void RegularVisitor::startClient(double date) {
  pilot_.reset();
  client_.reset();  // the old client must release the folder first
  client_.emplace(managerLevel, options_, TrialOptions{.savesClub = true, .date = date});
  pilot_.emplace(client_->host, [](const std::string&) {});
}

void RegularVisitor::prepare() {
  const TrialClub club(client_->clubState);
  GameServer& server = client_->server;
  club.give({{"d", diamondCount}, {"item", makeItemList(CommonConstants::SweepItemId, sweepTicketCount)}});
  for (int card = 0; card < monthCardCount; ++card)
    server.ask("pay/test", {{"orderID", server.ask("pay/init", {{"product", "trial.month"}})["order_id"]}});
  server.ask("activity/buyGrowthPlan", {{"type", "GrowthPlan"}});
  markTutorialFinished(club.player["guide"]);
  joinGuild(club, guildId, GuildRole::Leader);
  server.ask("friends/accept", {{"pid", friendId}});
  for (int event = 1; event <= specialEventCount; ++event)
    server.ask("specific/saveTeam",
               Value::joinDisjointRecords(club.player["teams"]["teams"][0], {{"ptid", event}}));
}

void RegularVisitor::restartWithWrongYear(int year) {
  const double morning = client_->host.time.unixTime;
  startClient(year > 0 ? (year - 1970) * secondsPerYear : morning);
  pilot_->logIn();
  pilot_->wait(secondsPerMinute);
  const double now = morning + client_->host.time.realTime;
  // Every second time, the clock is corrected by a restart, otherwise while the game runs.
  if (++wrongClockRestartCount_ % 2 == 0) return startClient(now);
  client_->host.time.unixTime = now;
}

void RegularVisitor::visit() {
  ++visitCount_;
  if (currentScreenPath() != Home.path) pilot_->logIn();
  goHome();
  for (const Errand& errand : errands()) run(errand);
  checkErrands();
  checkActivitySchedule();
  checkServerStateSize();
  sleep();
}

// ---- Actions ----

void RegularVisitor::goHome() {
  pilot_->finishMatchOrDrill();
  dialogs().closeScreenDialogs();
  scenes().change(Home.path);
  pilot_->wait(openingTime);
  if (!errorCollector_.errors.empty()) fail("logged: " + join(errorCollector_.errors, "\n"));
}

void RegularVisitor::run(const Errand& errand) {
  const auto answerCount = [&] { return client_->clubState["deeds"][errand.request].num(); };
  const double oldCount = answerCount();
  bots::run(errand, *pilot_);
  Outcome& outcome = errandOutcomes_[errand.request];
  if (answerCount() > oldCount)
    outcome.lastSuccessfulVisit = visitCount_;
  else
    outcome.page = pageText(pageOf(stage().root()));
  goHome();
  checkAccount();
}

void RegularVisitor::sleep() {
  Host& host = client_->host;
  const double date = host.time.unixTime,
               midnight = startOfLocalDay(localDayNumber(date) + daysBetweenVisits_),
               morning = midnight + random_.integer(earliestHour, latestHour) * secondsPerHour;
  switch (random_.integer(1, 3)) {
    case 1:  // the computer sleeps
      return runFrame(host, {0, date}, {morning - date, morning});
    case 2:  // the game stays open
      while (host.time.unixTime < morning) host.runFrame(secondsPerMinute);
      return;
    default: startClient(morning);
  }
}

// ---- Checks ----

void RegularVisitor::checkErrands() {
  for (const Errand& errand : errands()) {
    const auto& [lastSuccessfulVisit, page] = errandOutcomes_[errand.request];
    const int maxFailures =
        std::max(maxConsecutiveFailures, errand.maxDaysWithoutSuccess / daysBetweenVisits_);
    if (visitCount_ - lastSuccessfulVisit > maxFailures)
      fail(errand.request + (" isn't answered since visit " + std::to_string(lastSuccessfulVisit)) + ":\n" +
           page);
  }
}

void RegularVisitor::checkActivitySchedule() {
  const Value activities = client_->server.ask("activity/activityList")["list"];
  const double now = client_->server.now(), elapsed = now - std::exchange(activitiesCheckedAt_, now);
  for (const Value& activity : activities.items()) {
    const std::string name = activity["type"].text() + ' ' + activity["id"].text();
    const Period period{activity["beginTime"].num(), activity["endTime"].num()};
    const Period oldPeriod = periodsByActivity_.emplace(name, period).first->second;
    if (period.endsAt < now) fail(name + " is over and still there");
    // The server postpones some activities by the days that the player misses.
    const double delay = period.startsAt - oldPeriod.startsAt;
    const bool isSamePeriod =
        delay < elapsed && std::abs(period.endsAt - oldPeriod.endsAt - delay) < secondsPerMinute;
    if (!isSamePeriod && period.startsAt < oldPeriod.endsAt) fail(name + " doesn't end");
    periodsByActivity_[name] = period;
    latestActivityStartedAt_ = std::max(latestActivityStartedAt_, period.startsAt);
  }
  if (now - latestActivityStartedAt_ > longestActivityGap) fail("nothing new is on");
}

void RegularVisitor::checkAccount() {
  const Value info = stored::PlayerInfo.get();
  for (const auto& [field, value] : client_->clubInfo.entries())
    if (value.isNumber() && info[field].num() != value.num())
      fail(field.text() + " is " + info[field].text() + ", the server has " + value.text());
  if (const std::string differences = itemDifferences(client_->clubState); !differences.empty())
    fail(differences);
}

void RegularVisitor::checkServerStateSize() {
  const Value state = client_->clubState.clone();
  state.take("player");  // its size isn't checked, because the squad may grow
  const size_t size = toJson(state).size();
  if (visitCount_ <= warmUpVisitCount)
    baselineServerStateSize_ = std::max(baselineServerStateSize_, size);
  else if (static_cast<double>(size) > maxGrowth * static_cast<double>(baselineServerStateSize_))
    fail("the server remembers " + std::to_string(size) + " bytes, after " +
         std::to_string(baselineServerStateSize_) + " in the first weeks");
}

std::string RegularVisitor::report() {
  constexpr int requestCount = 1000;
  const std::clock_t startedAt = std::clock();
  for (int i = 0; i < requestCount; ++i) client_->server.ask("mail/");
  const double milliseconds = 1e3 * static_cast<double>(std::clock() - startedAt) / CLOCKS_PER_SEC;
  const Value& club = client_->clubInfo;
  return format(
      "visit %d: %.1f ms an answer, %.0f kB remembered; %.0f money, %.0f diamonds, %zu mails, %d days of a "
      "card",
      visitCount_, milliseconds / requestCount, static_cast<double>(toJson(client_->clubState).size()) / 1e3,
      club["m"].num(), club["d"].num(), client_->server.ask("mail/").size(),
      monthCardGiftsLeft(TrialClub(client_->clubState), monthCardTaskId));
}

void RegularVisitor::fail(const std::string& problem) {
  throw std::runtime_error("visit " + std::to_string(visitCount_) + ": " + problem);
}

}  // namespace club::bots
