// Shows the rules of a game mode in a dialog. Each mode registers its own prefab for the dialog:
//
//   constexpr const char* rules = "Assets/Ladder/Rules.prefab";
//   REGISTER_VIEW(RulesDialog, "", rules);
//   ...
//   view->btnHelp->onClick([] { showRules(rules, trans("ladder_rules")); });
#pragma once

#include <string>

#include "tessel/Dialogs.h"
#include "tessel/dialog/DialogView.h"

namespace club {

struct RulesDialog : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<Text> rules{this, "rules"};
};

inline void showRules(const char* prefab, const std::string& text) {
  if (const auto view = std::dynamic_pointer_cast<RulesDialog>(dialogs().showDialog(prefab)->content))
    view->rules->set(text);
}

}  // namespace club
