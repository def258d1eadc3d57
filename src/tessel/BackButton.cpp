#include "tessel/BackButton.h"

#include "tessel/BaseCtrl.h"

namespace club {

BackButton::BackButton() {
  onClick([this] {
    if (auto* dialog = nearest<DialogFrame>(parent())) return dialog->close();
    back();
  });
}

}  // namespace club
