// Checks that the game tells the player about costs and rewards.
//
//   HiddenCostDetector prices(client.clubState);
//   prices.recordBeforeTouch(&button);
//   tap(button);
//   prices.recordAfterTouch();                       // call again when new texts may appear, such as a toast
//   EXPECT_EQ(prices.takeHiddenBalanceChanges(), "");  // "30 diamonds not announced"
#pragma once

#include <deque>
#include <set>
#include <string>
#include <utility>

#include "bots/Ledger.h"
#include "bots/Possessions.h"
#include "host/View.h"
#include "libs/Value.h"
#include "terminal/Cell.h"

namespace club::bots {

// Returns true if Enter takes this button although the player has selected nothing.
bool isTakenByEnter(const View& button);

class HiddenCostDetector {
 public:
  // Prices on the remembered pages count as announced.
  explicit HiddenCostDetector(Value club, size_t minRememberedPages = 2, double minRememberedSeconds = 0)
      : club_(std::move(club)),
        minRememberedPages_(minRememberedPages),
        minRememberedSeconds_(minRememberedSeconds) {}

  // `button` may pay only if it knows its price, can't be undone, or answers a question. If Enter takes the button
  // before the player has selected it, the button may not use up items.
  void recordBeforeTouch(const View* button = nullptr);
  void recordAfterTouch();
  std::string takeHiddenBalanceChanges();
  std::string takeHiddenCharges();  // ignores rewards

 private:
  struct ShownPage {
    std::set<std::string> texts;
    std::set<terminal::ShownAmount> amounts;

    bool shows(const std::string& name, double amount) const;
    bool showsReward(const std::string& name, double amount) const;
    void merge(const ShownPage& other);
    bool operator==(const ShownPage&) const = default;
  };
  struct RememberedPage {
    ShownPage shown;
    double lastSeenAt = 0;
  };
  Value club_;  // the state of the club on the server
  size_t minRememberedPages_;
  double minRememberedSeconds_;
  std::deque<RememberedPage> pages_{{}};
  ShownPage pageAfterTouch_;
  Ledger ledger_;
  double energySpent_ = 0;
  Possessions possessions_;
  // Permissions of the touched button
  bool mayPay_ = true, mayPayEnergy_ = true, mayUseUpItems_ = true;

  static ShownPage readPage();
  void rememberPage(ShownPage page);
};

}  // namespace club::bots
