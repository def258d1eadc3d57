#include "features/lineup/LineUpCtrl.h"

#include <algorithm>

#include "core/Lang.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/guide/GuideModel.h"
#include "game/team/EditDialogs.h"
#include "game/team/LineUps.h"
#include "host/Labels.h"
#include "tessel/ExitWarning.h"
#include "tessel/Popups.h"

namespace club::lineup {
using namespace team;

namespace {

const std::string images = "Assets/MorvaneRes/Game/UI/Scene/Formation/Images/";

constexpr const char* sortTexts[] = {"formation_sortOrderByPower", "formation_sortOrderByQuality",
                                     "formation_sortOrderByGetTime",
                                     "formation_sortOrderByName"};  // by `SortType`

// The column of cards that aren't in the line-up
struct Column {
  double boxWidth, listWidth, pitchShift;
};
constexpr Column narrowColumn{184, 100, 0}, wideColumn{348, 280, 164};
constexpr double closedWidth = 70, moveTime = 0.4;

Value withoutGaps(const Value& seats) {
  const Value filledSeats = Value::record();
  for (const auto& [seat, pcid] : seats.entries())
    if (pcid != 0) filledSeats.set(seat, pcid);
  return filledSeats;
}

}  // namespace

void LineUpCtrl::init() {
  view->board->changed = [this] {
    if (editor) showAll();  // the screen may have closed during a drag
  };
  view->board->clickCard = [this](const CardPlace& place, const CardModel& card) {
    openCardDetail(place.group, card.getPcid());
  };
  view->candidates->fill = [this](PitchToken& token, const CardModel& card, size_t index) {
    view->board->fill(token, {Group::Candidate, static_cast<int>(index)}, card);
  };

  view->formationBtn->onClick([this] { run(refreshAfter(selectFormation(editor))); });
  view->keyPlayerBtn->onClick([this] { run(refreshAfter(selectCaptainAndTakers(editor))); });
  view->tacticsBtn->onClick([this] { run(selectTactics()); });
  view->automaticBtn->onClick([this] {
    editor->recommend();
    showAll();
  });
  view->switchInfoBtn->onClick([this] {
    editor->viewSettings.hidesPortrait = !editor->viewSettings.hidesPortrait;
    showAll();
  });
  view->switchCoupleBtn->onClick([this] {
    editor->viewSettings.showsPartners = !editor->viewSettings.showsPartners;
    showAll();
  });
  view->filterBtn->onClick([this] { run(selectPositionFilter()); });
  view->sortBtn->onClick([this] { sort(); });
  view->candidateSwitchBtn->onClick([this] {
    if (!columnAnimation_.isRunning()) columnAnimation_ = run(toggleColumnWidth());
  });

  view->saveBtn->onClick([this] { run(saveIfChanged()); });
  view->clearFormationBtn->onClick([this] { run(clear()); });
  view->setDefaultFormationBtn->onClick([this] { makeTeamDefault(); });
  for (int teamId = 0; teamId < savedLineUpCount; ++teamId)
    view->teams[teamId]->onClick([this, teamId] { run(switchTeam(teamId)); });
  resizeCandidateColumn(false);
}

void LineUpCtrl::refresh() {
  if (const auto draft = savedStateOr(LineUp.read(args)).as<LineUpEditor>()) editor = draft;
  if (!editor) editor = std::make_shared<LineUpEditor>();
  if (!editor->hasChanges()) editor->reload();  // the player may have saved the team on another screen
  view->switchFormationGroup->show(editor->options.hasMultipleTeams);
  view->teamBtnText->show(editor->options.hasMultipleTeams);
  view->automaticBtn->show(editor->options.recommends);
  view->title->set(editor->options.title);
  view->condition->set(editor->options.condition);
  editor->updateCandidates();
  showAll();
  view->candidates->scrollToCellImmediate(0);
  if (getLoadType() != LoadType::Pop) whileShown.run(enter());
}

// The tutorial waits until the buttons have stopped moving.
Task<> LineUpCtrl::enter() {
  const auto lock = isGuideInProgress("main") ? std::make_unique<ClickLock>(this) : nullptr;
  co_await view->animator->play("EffectFormationPage");
}

// ---- Display ----

void LineUpCtrl::showAll() {
  view->board->showLineUp(editor);
  showCandidates();
  view->formationName->set(getFormationNameById(editor->team["formationID"]));
  view->power->initPower(getTotalPower(editor->team, editor->matchId));
  view->sortBtnText->set(trans(sortTexts[static_cast<size_t>(editor->viewSettings.order)]));
  view->coupleTips->show(editor->viewSettings.showsPartners);
  view->noPartnerSkills->show(editor->viewSettings.showsPartners && !view->board->hasPartnerSkills());
  view->title->show(!editor->viewSettings.showsPartners);
  view->condition->show(!editor->viewSettings.showsPartners);
  view->saveEnableBtn->show(editor->hasChanges());
  view->saveDisableBtn->show(!editor->hasChanges());
  showTeamTabs();
}

void LineUpCtrl::showCandidates() {
  std::vector<CardModel> all = editor->candidates.uniqueCards;
  all.insert(all.end(), editor->candidates.duplicateCards.begin(), editor->candidates.duplicateCards.end());
  view->candidates->refresh(std::move(all), view->candidates->getScrollNormalizedPos());
}

void LineUpCtrl::showTeamTabs() {
  const int editedTeamId = editor->team["tid"].toint();
  view->teamBtnText->set(trans("formation_nowTeam", editedTeamId + 1));
  view->defaultFormationText->show(editedTeamId == editor->currentTeamId);
  view->benchFormationText->show(editedTeamId != editor->currentTeamId);
  for (int teamId = 0; teamId < savedLineUpCount; ++teamId) {
    TeamTab& tab = *view->teams[teamId];
    tab.icon->show(teamId == editor->currentTeamId);
    tab.image->sprite = images + (teamId == editedTeamId ? "PagClick.png" : "PageCommon.png");
    tab.chosenText->show(teamId == editedTeamId);
    tab.plainText->show(teamId != editedTeamId);
  }
}

void LineUpCtrl::openCardDetail(Group group, const Value& pcid) {
  const Value pcids = Value::list();
  if (group == Group::Candidate)
    for (const CardModel& card : view->candidates->items()) pcids.push(card.getPcid());
  else
    for (const auto& [seat, id] :
         withoutGaps(editor->team[group == Group::Starter ? "init" : "rep"]).entries())
      pcids.push(id);
  const auto index = std::ranges::find(pcids.elements(), pcid) - pcids.elements().begin();
  go(CardDetail, pcids, static_cast<int>(index), Squad{.team = editor->team});
}

void LineUpCtrl::resizeCandidateColumn(bool isWide) {
  ListLayout layout = view->candidates->layout();
  layout.view.x = (isWide ? wideColumn : narrowColumn).listWidth;
  view->candidates->reset(layout);
  view->shrinkIcon->show(isWide);
  view->wideBackground->show(isWide);
  view->expandIcon->show(!isWide);
  view->narrowBackground->show(!isWide);
}

// The column closes, and opens again with its new width. A wide column moves the pitch aside and pushes the buttons
// out of the screen.
Task<> LineUpCtrl::toggleColumnWidth() {
  const bool becomesWide = view->narrowBackground->isShown();
  const Column& target = becomesWide ? wideColumn : narrowColumn;
  const auto slide = [](Node& node, double x) {
    return tween(node, moveTime, Ease::OutCubic).to(node.position.x, x);
  };
  slide(*view->board, target.pitchShift);
  slide(*view->rightBtnGroup, becomesWide ? view->rightBtnGroup->size.x : 0);
  double& width = view->candidateBox->size.x;
  co_await tween(*view->candidateBox, moveTime, Ease::OutCubic).to(width, closedWidth);
  resizeCandidateColumn(becomesWide);
  co_await tween(*view->candidateBox, moveTime).to(width, target.boxWidth);
}

// ---- Buttons ----

Task<> LineUpCtrl::refreshAfter(Task<> dialog) {
  co_await std::move(dialog);
  showAll();
}

Task<> LineUpCtrl::selectTactics() {
  const Value tactics = co_await ask(TacticsChoice, editor->team["tactics"]);
  if (tactics.isAbsent()) co_return;
  editor->team.set("tactics", tactics);
  showAll();
}

Task<> LineUpCtrl::selectPositionFilter() {
  const Value oldCodes = Value::list();
  for (const std::string& code : editor->positionFilter) oldCodes.push(code);
  const Value newCodes = co_await ask(PositionChoice, oldCodes);
  if (newCodes.isAbsent()) co_return;
  editor->positionFilter.clear();
  for (const Value& code : newCodes.items()) editor->positionFilter.push_back(code.text());
  editor->updateCandidates();
  showAll();
}

void LineUpCtrl::sort() {
  const size_t next = (static_cast<size_t>(editor->viewSettings.order) + 1) % std::size(sortTexts);
  editor->viewSettings.order = static_cast<SortType>(next);
  editor->updateCandidates();
  showAll();
}

// ---- Saving ----

Task<bool> LineUpCtrl::save() {
  if (const std::string problem = editor->lineUpProblem(); !problem.empty()) {
    showToast(problem);
    co_return false;
  }
  editor->updateCaptainAndTakers();
  const Value team = editor->team;
  const Reply reply = co_await editor->options.save(
      {.ptid = team["tid"],
       .formationID = team["formationID"],
       .init = team["init"],
       .rep = withoutGaps(team["rep"]),
       .teamType = editor->options.teamType,
       .keyRoles = team,
       .tactics = team["tactics"],
       .selectedType = editor->selectedType,
       .isDefaultFormation = editor->options.hasMultipleTeams
                                 ? Value(editor->currentTeamId != editor->saved.getCurrentTeamId())
                                 : Value()});
  if (!reply.success) co_return false;
  editor->save();
  PlayerCardsMapModel().updateLocks(reply.val["lock"]);
  showAll();
  co_return true;
}

Task<> LineUpCtrl::saveIfChanged() {
  if (!editor->hasChanges())
    showToast("formation_noNeedSave");
  else if (co_await save())
    showToast("formation_saveSuccess");
}

Task<bool> LineUpCtrl::confirmLeaving() {
  co_return !editor->hasChanges() || co_await saveOrDiscard([this] { return save(); });
}

bool LineUpCtrl::onBack() {
  if (!editor || isLeaving_) return false;
  run(goBack());
  return true;
}

Task<> LineUpCtrl::goBack() {
  if (!co_await confirmLeaving()) co_return;
  const ClickLock lock{this};
  co_await view->animator->play("EffectFormationPageLeave");
  isLeaving_ = true;
  back();
}

// ---- Several teams ----

Task<> LineUpCtrl::switchTeam(int teamId) {
  if (teamId == editor->team["tid"].toint() || !co_await confirmLeaving()) co_return;
  editor->load(teamId);
  showAll();
}

void LineUpCtrl::makeTeamDefault() {
  if (!editor->lineUpProblem().empty()) {
    showToast("formation_currFormationCanNotSetDefault");
    return;
  }
  editor->currentTeamId = editor->team["tid"].toint();
  const bool isNew = editor->currentTeamId != editor->saved.getCurrentTeamId();
  showToast(isNew ? "formation_currFormationIsSetDefault" : "formation_currFormationIsDefault");
  showAll();
}

Task<> LineUpCtrl::clear() {
  const Value teamId = editor->team["tid"];
  if (const std::string reason = editor->cannotClearMainTeamReason(); !reason.empty()) {
    showToast(reason);
    co_return;
  }
  if (!co_await askToConfirm("clear_formation_title", editor->options.clearConfirmation)) co_return;
  // Intended: the player learns this only after the question.
  if (!editor->options.cannotClearReason.empty()) {
    showToast(editor->options.cannotClearReason);
    co_return;
  }
  const Reply reply = co_await editor->options.clear(teamId, editor->options.teamType);
  if (!reply.success) co_return;
  editor->clear();
  editor->save();
  PlayerCardsMapModel().updateLocks(reply.val["lock"]);
  showAll();
  showToast("clear_formation_success");
}

REGISTER(ExitWarning, {[]() -> std::string {
           const SceneInfo* screen = scenes().curSceneInfo();
           const auto* ctrl = screen ? dynamic_cast<const LineUpCtrl*>(screen->ctrl.get()) : nullptr;
           return ctrl && ctrl->hasUnsavedChanges() ? trans("exit_unsaved_lineUp") : "";
         }});

LABELS({"automaticBtn", "pick the best team"}, {"candidateBox", "others"},
       {"clearFormationBtn", "clear line-up"}, {"candidateSwitchBtn", "full list"}, {"rightBtnGroup", ""},
       {"setDefaultFormationBtn", "make this the main team"}, {"sortBtn", "sorted by"},
       {"switchCoupleBtn", "show partners"}, {"switchFormationGroup", "team"}, {"teamOne", "team 1"},
       {"teamThree", "team 3"}, {"teamTwo", "team 2"}, {"rightBtnGroup/formationBtn", "formation"},
       {"rightBtnGroup/keyPlayerBtn", "captain and set pieces"}, {"candidateBox/candidates", ""},
       {"rightBtnGroup/switchInfoBtn", hiddenLabel});

ROLES({"rightBtnGroup/saveBtn", mainActionRole});

ICON_LABELS({"switchFormationGroup/Text2", "(chosen)"}, {"switchFormationGroup/icon", "(main team)"},
            {"defaultFormationText", ""}, {"benchFormationText", ""},
            {"coupleTips", "Partner skills work while the partner is in the team, even on the bench."},
            {"saveEnableBtn", ""}, {"saveDisableBtn", ""}, {"candidateBoardMaterial", ""}, {"ExpandIcon", ""},
            {"ShrinkIcon", "(on)"});

}  // namespace club::lineup
