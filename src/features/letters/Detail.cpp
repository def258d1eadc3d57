// A letter from a footballer, with his conditions for joining the club
#include <algorithm>
#include <functional>
#include <tuple>

#include "core/Lang.h"
#include "features/activities/Activity.h"
#include "features/letters/Letters.h"
#include "features/story/Story.h"
#include "game/AssetFinder.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/bars/ShareButton.h"
#include "game/card/CardFace.h"
#include "game/pay/Purchase.h"
#include "game/requests/Shared.h"
#include "host/Labels.h"
#include "rules/AccountConstants.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/StoreKeys.h"
#include "tessel/control/ListView.h"
#include "tessel/control/refill.h"
#include "tessel/dialog/AnimatedDialog.h"

namespace club::letters {
namespace {

constexpr double unownedAlpha = 0.6;

void showCard(const Value& cid) {
  const PlayerCardsMapModel cards;
  const Value id = cards.ownsCard(cid) ? cards.getPcidByCid(cid) : cid;
  go(CardDetail, Value::list({id}), 0);
}

// ---- Conditions ----

std::string titleOf(const Condition& condition) {
  if (condition.isChapter()) {
    const auto chapter = story::Chapter::of(condition.id);
    return trans("quest_chapterIndex", chapter.number) + ' ' + chapter.row()["title"].text();
  }
  const story::Stage stage{condition.id};
  return stage.row()["questNumber"].text() + ' ' + stage.name();
}

bool isStageOpen(const Condition& condition) {
  return condition.isChapter() ? story::Chapter::of(condition.id).isOpen()
                               : story::Stage{condition.id}.isOpen();
}

void goToStage(const Condition& condition) {
  story::Stage stage{condition.id};
  if (condition.isChapter()) {
    const auto chapter = story::Chapter::of(condition.id);
    if (!story::selectIfOpen(chapter)) return;
    stage = chapter.frontier();
  } else if (!story::selectIfOpen(stage)) {
    return;
  }
  const SceneInfo* scene = scenes().curSceneInfo();
  const bool isOnMap = scene && scene->path == StoryMap.path;
  sendSafely(LeftForMap);
  if (!isOnMap) go(StoryMap, stage.id);
}

struct StoryCondition : VmButton {
  Ui<Text> title{this, "title"};
  Ui<Node> doneIcon{this, "doneIcon"};
  Ui<TerminalLabel> locked{this, "(locked)"};

  void initView(const Condition& condition) {
    title->set(trans("playerMail_clear", titleOf(condition)));
    doneIcon->show(condition.isMet);
    locked->show(!condition.isMet && !isStageOpen(condition));
    onClickIf([condition] { return !condition.isMet; }, [condition] { goToStage(condition); });
  }
};

struct CardCondition : VmButton {
  Ui<SmallCardItem> card{this, "card"};
  Ui<Text> name{this, "name"};
  Ui<Node> doneIcon{this, "doneIcon"};

  void initView(const Condition& condition) {
    const CardModel requiredCard = CardModel::fromCatalogue(condition.id);
    card->initView(requiredCard);
    card->alpha = PlayerCardsMapModel().ownsCard(condition.id) ? 1 : unownedAlpha;
    name->set(requiredCard.getName());
    doneIcon->show(condition.isMet);
    onClick([id = condition.id] { showCard(id); });
  }
};

// ---- The letter ----

struct LetterView : AnimatedDialog {
  Ui<Text> title{this, "title"}, text{this, "letterContent"}, titleDesc{this, "titleDesc"},
      progress{this, "progress"};
  Ui<Image> progressBar{this, "progressBar"}, avatarImg{this, "avatarImg"};
  Ui<VmButton> cardArea{this, "cardArea"};
  Ui<PlayersCardItem> card{cardArea, "card"};
  Ui<ListView<StoryCondition, Condition>> stages{this, "stages",
                                                 ListLayout{.view = {420, 200}, .cell = {420, 50}}};
  Ui<Node> players{this, "players"};
  Ui<VmButton> replyBtn{this, "replyBtn"};
  Ui<Text> replyText{replyBtn, "replyText"};
  Ui<Node> replyGold{replyBtn, "replyGold"};
  Ui<TerminalLabel> notYet{replyBtn, "(not yet)"};
  Ui<ShareButton> shareBtn{this, "shareBtn"};

  LetterView() : AnimatedDialog("MoveIn", "MoveOut") {}
  // `shareBtn` hides itself while it takes a screenshot, and `replyBtn` appears in its place.
  void update() override { replyBtn->show(!shareBtn->isShown()); }

  void initView(const Letter& letter) {
    title->set(letter.row()["title"]);
    text->set(letter.row()["text"]);
    showWriter(CardModel::fromCatalogue(letter.card()), letter.card());
    showProgress(progressOf(letter));
    showConditions(letter);
    showState(letter.state(), stored::IsSharingEnabled.get().isTruthy());
  }

 protected:
  void showWriter(const CardModel& writer, const Value& cid) {
    avatarImg->sprite = getPlayerIcon(writer.getAvatar());
    card->initView(writer);
    cardArea->onClick([cid] { showCard(cid); });
    shareBtn->shareCall = Share("PlayerLetter", writer.getName());
  }
  void showProgress(const Progress& conditions) {
    progress->set(std::to_string(conditions.metConditionCount) + '/' +
                  std::to_string(conditions.conditionCount));
    progressBar->fill = conditions.share();
  }
  void showState(int state, bool canBeShared) {
    const bool isAnswered = state == LetterState::Answered;
    replyGold->show(state == LetterState::ConditionsMet);
    notYet->show(state == LetterState::ConditionsNotMet);
    replyText->set(trans(isAnswered ? "playerMail_haveReply" : "reply"));
    shareBtn->show(isAnswered && canBeShared);
    replyBtn->show(!shareBtn->isShown());
  }

 private:
  void showConditions(const Letter& letter) {
    std::vector<Condition> conditions = letter.conditions();
    const bool wantsCards = std::ranges::any_of(conditions, &Condition::isCard);
    titleDesc->set(trans(wantsCards ? "playerMail_playerCondition" : "playerMail_questCondition"));
    stages->show(!wantsCards);
    players->show(wantsCards);
    if (!wantsCards) return stages->replace(conditions);
    std::erase_if(conditions, std::not_fn(&Condition::isCard));
    refill<CardCondition>(*players, conditions);
  }
};

void refuseAnswer(int state) {
  showToast(state == LetterState::ConditionsNotMet ? "playerMail_unfinishedTips"
                                                   : "playerMail_haveAwardedTips");
}

struct DetailCtrl : CtrlOf<LetterView> {
  Value id;

  void init() override {
    view->replyBtn->onClick([this] { clickAnswer(); });
  }
  void refresh() override {
    id = Detail.read(args);
    show();
  }
  void onEnterScene() override {
    whileShown.on(Changed, [this] { show(); });
    whileShown.on(LeftForMap, [this] { view->closeDialog(); });
    if (const Letter letter = find(id); letter.record.isRecord() && letter.isUnread()) run(markRead());
  }

  void show() {
    if (const Letter letter = find(id); letter.record.isRecord()) view->initView(letter);
  }
  Task<> markRead() { co_await playerLetterRead(id); }

  void clickAnswer() {
    const int state = find(id).state();
    if (state == LetterState::ConditionsMet)
      buy(playerLetterReceiveReward(id));
    else
      refuseAnswer(state);
  }
};
SCREEN(Detail, DetailCtrl, "Assets/MorvaneRes/Game/UI/Scene/PlayerLetter/PlayerLetterDetail.prefab");

// ---- A letter of an activity ----

struct ActivityCondition : View {
  static constexpr int NotBegun = -1, Underway = 0, Done = 1;

  Ui<Text> title{this, "title"};
  Ui<CardCondition> player{this, "player"};
  Ui<Node> emptyIcon{this, "emptyIcon"}, underwayIcon{this, "underwayIcon"}, doneIcon{this, "doneIcon"};

  void initView(const Value& condition) {
    const int state = condition["state"].toint();
    title->set(condition["desc"]);
    player->initView({.kind = "card", .id = condition["id"].text(), .isMet = state == Done});
    if (state == NotBegun) player->card->alpha *= unownedAlpha;
    emptyIcon->show(state == NotBegun);
    underwayIcon->show(state == Underway);
    doneIcon->show(state == Done);
  }
};

struct ActivityLetterView : LetterView {
  void initView(const Value& letter) {
    const Value cid = letter["contents"]["card"][0]["id"], conditions = Value::list();
    const CardModel writer = CardModel::fromCatalogue(cid);
    title->set(trans("activity_playerLetterTitle", writer.getName()));
    titleDesc->set(trans("activity_playerLetterContent", writer.getName()));
    showWriter(writer, cid);
    showProgress({.metConditionCount = letter["value"].toint(),
                  .conditionCount = static_cast<int>(letter["conditionDesc"].size())});
    for (const auto& [id, state] : letter["param"].entries())
      conditions.push({{"id", id}, {"state", state}, {"desc", letter["conditionDesc"][id]}});
    stages->hide();
    refill<ActivityCondition>(*players, conditions);
    showState(letter["status"].toint(), false);
  }
};

struct ActivityLetterCtrl : CtrlOf<ActivityLetterView> {
  activities::Activity activity;
  Value subID;

  void init() override {
    view->replyBtn->onClick([this] {
      const int state = activity.row(subID)["status"].toint();
      if (state != LetterState::ConditionsMet) return refuseAnswer(state);
      claim(activity, subID, req::activityTimeLimitChallengeReceiveReward(activity.kind(), subID));
    });
  }
  void refresh() override {
    std::tie(activity.record, subID) = ActivityLetter.read(args);
    view->initView(activity.row(subID));
  }
  void onEnterScene() override {
    whileShown.on(activities::Changed, [this] { view->initView(activity.row(subID)); });
  }
};
SCREEN(ActivityLetter, ActivityLetterCtrl,
       "Assets/MorvaneRes/Game/UI/Scene/PlayerLetter/ActivityPlayerLetterDetail.prefab");

LABELS({"PlayerLetterDetail", "letter"}, {"ActivityPlayerLetterDetail", "letter"});

ROLES({"replyGold", mainActionRole});

ICON_LABELS({"PlayerLetterDetail/doneIcon", "(done)"}, {"ActivityPlayerLetterDetail/doneIcon", "(done)"},
            {"replyGold", ""}, {"emptyIcon", "(not yet)"}, {"underwayIcon", "(in progress)"},
            {"PlayerLetterDetail/players", ""}, {"ActivityPlayerLetterDetail/players", ""});

}  // namespace
}  // namespace club::letters
