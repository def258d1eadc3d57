// Letters from footballers, with tabs for unanswered and answered letters
#include <algorithm>
#include <utility>

#include "core/Lang.h"
#include "features/letters/Letters.h"
#include "game/Screens.h"
#include "game/card/CardFace.h"
#include "game/requests/Shared.h"
#include "host/Labels.h"
#include "host/Session.h"
#include "rules/AccountConstants.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/ListView.h"
#include "tessel/dialog/DialogView.h"

namespace club::letters {
namespace {

constexpr const char *unansweredTab = "noReply", *answeredTab = "haveReply";

struct LastScroll {
  double position = 1;  // the top of the list
};

struct LetterRow : VmButton {
  Ui<Text> title{this, "title"}, info{this, "info"}, progress{this, "progress"};
  Ui<Image> progressBar{this, "progressBar"};
  Ui<SmallCardItem> card{this, "card"};
  Ui<Node> unreadIcon{this, "unreadIcon"}, readIcon{this, "readIcon"}, doneIcon{this, "doneIcon"};

  void initView(const Letter& letter) {
    const Progress conditions = progressOf(letter);
    title->set(letter.row()["title"]);
    info->set(letter.row()["desc"]);
    progress->set(trans("playerMail_completeness", conditions.metConditionCount, conditions.conditionCount));
    progressBar->fill = conditions.share();
    card->initView(CardModel::fromCatalogue(letter.card()));
    unreadIcon->show(letter.isUnread());
    doneIcon->show(!letter.isUnread() && letter.state() == LetterState::Answered);
    readIcon->show(!letter.isUnread() && letter.state() != LetterState::Answered);
    onClick([id = letter.id()] { go(Detail, id); });
  }
};

struct ListDialog : DialogView {
  Ui<BackButton> closeBtn{this, "closeBtn"};
  Ui<ButtonGroup> tabs{this, "tabs", ButtonGroup::Names{unansweredTab, answeredTab}};
  Ui<ListView<LetterRow, Letter>> letters{this, "letters",
                                          ListLayout{.view = {900, 480}, .cell = {900, 120}}};
};

struct ListCtrl : CtrlOf<ListDialog> {
  std::string tab = unansweredTab;
  bool hasOpenedLetter = false;

  void init() override {
    for (const char* each : {unansweredTab, answeredTab})
      view->tabs->bindMenuItem(each, [this, each] {
        tab = each;
        showLetters();
      });
  }
  void refresh() override {
    const Value state = savedStateOr({{"tab", unansweredTab}});
    tab = state["tab"].text();
    hasOpenedLetter = state["hasOpened"].isTruthy();
    view->tabs->selectMenuItem(tab);
    showLetters();
  }
  void onEnterScene() override {
    whileShown.on(Changed, [this] { view->letters->replace(shownLetters()); });
    whileShown.on(LeftForMap, [this] { view->closeDialog(); });
    whileShown.run(load());
  }
  void onExitScene() override { service<LastScroll>().position = view->letters->getScrollNormalizedPos(); }
  Value stateToSave() override { return {{"tab", tab}, {"hasOpened", hasOpenedLetter}}; }

  void showLetters() { view->letters->refresh(shownLetters(), service<LastScroll>().position); }
  std::vector<Letter> shownLetters() const {
    std::vector<Letter> letters = all();
    std::erase_if(letters, [this](const Letter& letter) {
      return (letter.state() == LetterState::Answered) != (tab == answeredTab);
    });
    return letters;
  }

  Task<> load() {
    const Reply list = co_await req::playerLetterInfo();
    if (!list.success) co_return;
    showLetters();
    const std::vector<Letter> letters = all();
    const auto letterToOpen = std::ranges::find_if(letters, [](const Letter& letter) {
      return letter.state() == LetterState::ConditionsMet ||
             (letter.isUnread() && letter.state() != LetterState::Answered);
    });
    if (letterToOpen != letters.end() && !std::exchange(hasOpenedLetter, true))
      go(Detail, letterToOpen->id());
  }
};
SCREEN(Letters, ListCtrl, "Assets/MorvaneRes/Game/UI/Scene/PlayerLetter/PlayerLetter.prefab");

LABELS({"haveReply", "answered"}, {"noReply", "unanswered"}, {"PlayerLetterCtrl", "letters"},
       {"PlayerLetter/letters", "letters"}, {"PlayerLetter/info", hiddenLabel},
       {"PlayerLetter/progressBar", hiddenLabel}, {"PlayerLetter/grade", "# player"});

ROLES({"PlayerLetter/0", mainActionRole});

ICON_LABELS({"unreadIcon", "(new)"}, {"readIcon", "(read)"}, {"PlayerLetter/doneIcon", "(answered)"});

}  // namespace
}  // namespace club::letters
