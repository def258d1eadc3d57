#include "tessel/BackButton.h"

#include "tessel/BaseCtrl.h"

namespace club {

BackButton::BackButton() {
  onClick([this] {
    for (Node* above = parent(); above; above = above->parent())
      if (auto* dialog = dynamic_cast<DialogFrame*>(above)) return dialog->close();
    back();
  });
}

}  // namespace club
