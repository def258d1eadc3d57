// The first thing on screen: shows how the update goes, and leads on to the login.
#pragma once

#include "tessel/View.h"

namespace club::login {

class LoadingScene : public View {
 public:
  Ui<Text> txtTitle{this, "txtTitle"}, txtProg{this, "txtProg"};
  Ui<Image> barProg{this, "barProg"};

  void start() override;

 protected:
  // What an edition reports besides
  virtual void started() {}
  virtual void onVersionChecked() {}
  virtual void installed() {}

 private:
  bool isQuiet_ = false;      // no details for the player
  bool hasDeclined_ = false;  // a version below 0 asks for one restart only
  bool isOutdated_ = false;   // the player has to get a new client

  Task<> begin();
  Task<> show(std::string kind, Value value);
  Task<> askToDownload(double bytes);
  void write(Text& line, const std::string& text);
  void showProgress(double part);
  void animateProgress();
  void finish(bool changed);
  void continueStartup();

  struct Step;
  static const Step steps[];
};

}  // namespace club::login
