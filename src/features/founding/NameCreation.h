// The last step of founding a club: its name
#pragma once

#include "game/club/ClubName.h"
#include "host/Controls.h"
#include "tessel/BaseCtrl.h"

namespace club::founding {

struct NameCreationView : View {
  Ui<InputField> teamName{this, "teamName", InputField::Plain, maxClubNameLength};
  // `btnContinue` comes first, so that Tab leads there from the name.
  Ui<VmButton> btnContinue{this, "btnContinue"}, btnRandom{this, "btnRandom"};
  Ui<BackButton> btnBack{this, "btnBack"};
};

class NameCreationCtrl : public CtrlOf<NameCreationView> {
 public:
  void init() override;
  void refresh() override;
  bool onBack() override;

 private:
  Task<> confirm();

  virtual void reportClubFounded();
  virtual void onFounded() {}  // called when the home screen is about to open
};

}  // namespace club::founding
