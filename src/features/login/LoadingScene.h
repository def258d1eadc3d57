// The loading screen, which updates the game's content and then opens the login screen
#pragma once

#include "tessel/View.h"

namespace club::login {

class LoadingScene : public View {
 public:
  Ui<Text> txtTitle{this, "txtTitle"}, txtProg{this, "txtProg"};
  Ui<Image> barProg{this, "barProg"};

  void start() override;

 protected:
  // Editions can override these functions to inform their publisher.
  virtual void onStarted() {}
  virtual void onUpdaterFinished() {}
  virtual void onUpdateInstalled() {}

 private:
  bool isQuietUpdate_ = false;
  bool preventsRestartLoop_ = false;
  bool isClientOutdated_ = false;

  Task<> begin();
  Task<> show(std::string kind, Value value);
  Task<> askToDownload(double bytes);
  void write(Text& line, const std::string& text);
  void showProgress(double fraction);
  void advanceProgressBar();
  void finish(bool hasUpdated);
  void continueStartup();

  struct Step;
  static const Step steps[];
};

}  // namespace club::login
