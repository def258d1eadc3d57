// Shows the positions in which a footballer can play or a skill works.
#pragma once

#include "game/team/positionName.h"
#include "host/Graphics.h"
#include "host/Ui.h"
#include "tessel/control/addPart.h"

namespace club::cardDetail {

class Positions : public View {
 public:
  Positions() {
    for (const auto& [code, row] : tables()["Letter2NumPos"].entries())
      addPart<Text>(*this, code.text())->set(positionName(code));
  }
  template <class Codes>
  void initView(const Codes& codes) {
    for (const auto& marker : children()) {
      marker->hide();
      for (const auto& code : codes)
        if (Value(code) == marker->objectName) marker->show();
    }
  }
};

}  // namespace club::cardDetail
