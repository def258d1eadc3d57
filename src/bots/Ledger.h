// Records each change of the player's balances separately, because a purchase with diamonds can also give diamonds.
//
//   Ledger ledger;
//   ledger.start();
//   tap(button);
//   ledger.changes;  // {{"d", -100}, {"d", 20}}
#pragma once

#include <map>
#include <string>
#include <utility>
#include <vector>

#include "core/Scope.h"

namespace club::bots {

class Ledger : public Owner {
 public:
  std::vector<std::pair<std::string, double>> changes;  // by the currency's key, or by the item's name

  void start();  // forgets earlier changes

 private:
  std::map<std::string, double> lastBalances_;
  Scope listeners_{this};

  void recordChanges();
};

}  // namespace club::bots
