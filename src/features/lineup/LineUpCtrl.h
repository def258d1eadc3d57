// The line-up editor. Game modes can derive their own editors from it.
#pragma once

#include "game/bars/InfoBar.h"
#include "game/bars/MenuMusic.h"
#include "game/card/PowerCounter.h"
#include "game/team/LineUpBoard.h"
#include "host/Labels.h"
#include "rules/AccountConstants.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ListView.h"

namespace club::lineup {

struct TeamTab : VmButton {
  Ui<Image> image{this, "image"};
  Ui<Text> plainText{this, "Text"}, chosenText{this, "Text2"};
  Ui<Node> icon{this, "icon"};
};

struct LineUpView : View {
  Ui<Animator> animator{this, "animator",
                        Clips{{"EffectFormationPage", 0.5}, {"EffectFormationPageLeave", 0.3}}};
  Ui<MenuMusic> music{this, "music"};
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<team::LineUpBoard> board{this, "board", Size{800, 600}};
  Ui<Text> title{this, "title"}, condition{this, "condition"};
  Ui<Text> formationName{this, "formationName"}, teamBtnText{this, "teamBtnText"};
  // The numbers are the count of digits, and the sum of their rolling times in seconds.
  Ui<PowerCounter> power{this, "powerNumArea", 7, 4.0};
  Ui<TerminalLabel> moveHint{this, "To move players, drag or press Space."};
  Ui<Node> coupleTips{this, "coupleTips"};
  Ui<TerminalLabel> noPartnerSkills{this, "None of your starters has learned one yet."};

  Ui<Node> candidateBox{this, "candidateBox", Size{184, 600}};
  Ui<ListView<team::PitchToken, CardModel>> candidates{
      &*candidateBox, "candidates", ListLayout{.view = {100, 560}, .cell = {90, 110}, .space = {5, 5}}};
  Ui<VmButton> candidateSwitchBtn{candidateBox, "candidateSwitchBtn"}, sortBtn{candidateBox, "sortBtn"},
      filterBtn{candidateBox, "filterBtn"};
  Ui<Text> sortBtnText{sortBtn, "sortBtnText"};
  Ui<Node> expandIcon{candidateSwitchBtn, "ExpandIcon"}, shrinkIcon{candidateSwitchBtn, "ShrinkIcon"};
  Ui<Node> narrowBackground{candidateBox, "candidateBoardMaterial1"},
      wideBackground{candidateBox, "candidateBoardMaterial2"};

  Ui<Node> rightBtnGroup{this, "rightBtnGroup", Size{160, 600}};
  Ui<VmButton> formationBtn{rightBtnGroup, "formationBtn"}, keyPlayerBtn{rightBtnGroup, "keyPlayerBtn"},
      tacticsBtn{rightBtnGroup, "tacticsBtn"}, automaticBtn{rightBtnGroup, "automaticBtn"},
      switchInfoBtn{rightBtnGroup, "switchInfoBtn"}, switchCoupleBtn{rightBtnGroup, "switchCoupleBtn"},
      saveBtn{rightBtnGroup, "saveBtn"}, clearFormationBtn{rightBtnGroup, "clearFormationBtn"};
  Ui<Node> saveEnableBtn{saveBtn, "saveEnableBtn"}, saveDisableBtn{saveBtn, "saveDisableBtn"};

  Ui<Node> switchFormationGroup{this, "switchFormationGroup"};
  Ui<TeamTab> teams[savedLineUpCount]{{switchFormationGroup, "teamOne"},
                                      {switchFormationGroup, "teamTwo"},
                                      {switchFormationGroup, "teamThree"}};
  Ui<VmButton> setDefaultFormationBtn{switchFormationGroup, "setDefaultFormationBtn"};
  Ui<Node> defaultFormationText{switchFormationGroup, "defaultFormationText"},
      benchFormationText{switchFormationGroup, "benchFormationText"};
};

class LineUpCtrl : public CtrlOf<LineUpView> {
 public:
  void init() override;
  void refresh() override;
  void onExitScene() override {
    if (std::exchange(isLeaving_, false)) editor = nullptr;
  }
  void onNewDay() override {}  // keeps the player's draft
  Value stateToSave() override { return editor && !isLeaving_ ? Value(editor) : Value(); }
  bool onBack() override;
  bool hasUnsavedChanges() const { return editor && editor->hasChanges(); }

 protected:
  std::shared_ptr<team::LineUpEditor> editor;

 private:
  TaskHandle columnAnimation_;
  bool isLeaving_ = false;

  // ---- Display ----
  Task<> enter();
  void showAll();
  void showTeamTabs();
  void showCandidates();
  void openCardDetail(team::Group group, const Value& pcid);
  void resizeCandidateColumn(bool isWide);
  Task<> toggleColumnWidth();

  // ---- Buttons ----
  Task<> refreshAfter(Task<> dialog);
  Task<> selectTactics();
  Task<> selectPositionFilter();
  void sort();

  // ---- Saving ----
  Task<bool> save();
  Task<> saveIfChanged();
  Task<bool> confirmLeaving();
  Task<> goBack();
  Task<> switchTeam(int teamId);
  void makeTeamDefault();
  Task<> clear();
};

template <std::derived_from<LineUpView> V>
struct LineUpCtrlOf : LineUpCtrl {
  using ViewType = V;
  LineUpCtrlOf() { viewPath = modules().prefabOf(typeid(V)); }
};

}  // namespace club::lineup
