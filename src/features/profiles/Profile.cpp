// A manager's profile, with buttons for friend requests, messages and friendly matches
#include <algorithm>

#include "core/Lang.h"
#include "features/chat/Chat.h"
#include "features/friends/Friendship.h"
#include "features/guild/GuildCard.h"
#include "features/profiles/HonourPage.h"
#include "features/profiles/LineUpPage.h"
#include "features/profiles/PlayerPage.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/match/PlayMatch.h"
#include "host/Labels.h"
#include "libs/Text.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Popups.h"
#include "tessel/Request.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/dialog/DialogView.h"

namespace club::profiles {
namespace {

constexpr Endpoint friendsMatch{"friends/match", "pid", "sid"};
constexpr Endpoint friendsDetail{"friends/detail", "pid", "sid"};

constexpr double panelWidth = 1000, actionsWidth = 200;

struct ProfileTab : VmButton {
  Ui<Text> label{this, "label"};
  Ui<Node> lock{this, "lock"};
};

struct ActionButton : VmButton {
  Ui<Text> label{this, "label"};
};

struct ProfileView : DialogView {
  Ui<Text> title{this, "title"};
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<Node> panel{this, "panel", Size{panelWidth, 600}};
  Ui<ButtonGroup> tabs{panel, "tabs"};
  Ui<PlayerPage> player{panel, "playerPage"};
  Ui<LineUpPage> lineUp{panel, "lineUpPage"};
  Ui<guild::GuildCard> guild{panel, "guildPage"};
  Ui<HonourPage> honours{panel, "honourPage"};

  Ui<Node> actions{this, "rightArea"};
  Ui<ActionButton> btnAddFriend{actions, "btnAddFriend"}, btnDeleteFriend{actions, "btnDeleteFriend"},
      btnPrivateChat{actions, "btnPrivateChat"}, btnMatch{actions, "btnMatch"};
  Ui<ActionButton> btnApplyGuild{this, "btnApplyGuild"};

  ProfileView() {
    btnAddFriend->label->set(trans("pd_add_friend_btn"));
    btnDeleteFriend->label->set(trans("pd_del_friend_btn"));
    btnPrivateChat->label->set(trans("pd_private_chat_btn"));
    btnMatch->label->set(trans("pd_friendly_match_btn"));
    btnApplyGuild->label->set(trans("pd_apply_guild_btn"));
  }
};

Task<> playFriendly(Value pid, Value sid) {
  const Reply match = co_await friendsMatch(pid, sid);
  if (match.success) co_await match::playMatch(match.val);
}

struct ProfileCtrl : CtrlOf<ProfileView> {
  struct Page {
    std::string label;
    View* view;
    int lineUp = -1;  // index in `lineUps`; -1 for other pages
  };
  Value profile, pid, sid, matchId;
  bool isMe = false, hasActions = true, mayJoinGuild = false;
  std::vector<LineUpTab> lineUps;
  std::vector<Page> pages;
  size_t pageIndex = 0;

  ProfileCtrl() { dialogStatus.closesOnOutsideTouch = false; }

  void init() override;
  void refresh() override;
  void onEnterScene() override;
  Value stateToSave() override { return pageIndex; }

  std::vector<Page> availablePages() const;
  void showActions();
  const char* cannotOpenReason(const Page& newPage) const;
  void show(size_t index);
  void showCard(const CardModel& card) const;
  void askToEndFriendship();
};

void ProfileCtrl::init() {
  view->btnAddFriend->onClick(
      [this] { run([this]() -> Task<> { co_await friends::sendFriendRequest(pid, sid); }); });
  view->btnDeleteFriend->onClick([this] { askToEndFriendship(); });
  view->btnMatch->onClick([this] { launch(playFriendly(pid, sid)); });
  view->btnApplyGuild->onClick([this] { go(ApplyToGuild, profile["guild"]); });
  view->btnPrivateChat->onClick([this] {
    const Value player = profile["player"];
    const Value partner = {{"pid", pid},
                           {"sid", sid},
                           {"name", player["name"]},
                           {"logo", player["logo"]},
                           {"lvl", player["lvl"]}};
    view->close([partner] { chat::openChatWith(partner); });
  });
  view->lineUp->clicked = [this](const CardModel& card) { showCard(card); };
}

// ---- Pages ----

void ProfileCtrl::refresh() {
  const auto [record, hisPid, hisSid, hidesActions, newMatchId, arenaZone] = Profile.read(args);
  const PlayerInfoModel me;
  const Value player = record["player"], hisGuild = record["guild"];
  profile = record;
  pid = hisPid;
  sid = hisSid;
  matchId = newMatchId;
  isMe = pid == me.getID();
  hasActions = !isMe && !hidesActions;
  const bool isInMyGuild = hisGuild.has("gid") && hisGuild["gid"] == me.getGuild()["gid"];
  mayJoinGuild = !isMe && hisGuild.size() > 0 && !isInMyGuild && sid.text() == me.getSID().text();
  lineUps = lineUpTabsOf(profile, arenaZone);
  pages = availablePages();

  view->title->set(trans(isMe ? "pd_title_me" : "pd_title"));
  const bool isPeak = lineUps.size() > 1;
  view->player->initView(profile, isMe && !isPeak);
  view->guild->initView({hisGuild});
  view->honours->initView(player, isMe);
  showActions();

  view->tabs->createMenuItems<ProfileTab>(
      pages,
      [this](ProfileTab& tab, const Page& tabPage) {
        tab.label->set(tabPage.label);
        tab.lock->show(tabPage.lineUp >= 0 && lineUps[tabPage.lineUp].isHidden);
      },
      [this](const Page& newPage, size_t index) {
        const char* const reason = cannotOpenReason(newPage);
        if (reason)
          showToast(reason);
        else
          show(index);
        return reason != nullptr;  // keeps the selected tab
      });
  show(std::min(static_cast<size_t>(savedState.toint()), pages.size() - 1));
}

std::vector<ProfileCtrl::Page> ProfileCtrl::availablePages() const {
  std::vector<Page> all{{trans(isMe ? "pd_detail_btn_me" : "pd_detail_btn"), &*view->player}};
  for (size_t i = 0; i < lineUps.size(); ++i)
    all.push_back({lineUps[i].label, &*view->lineUp, static_cast<int>(i)});
  if (profile["guild"].size() > 0) all.push_back({trans("pd_guild_btn"), &*view->guild});
  all.push_back({trans("pd_honor_btn"), &*view->honours});
  return all;
}

void ProfileCtrl::showActions() {
  const bool isFriend = profile["isFriend"].isTruthy();
  view->actions->show(hasActions);
  // The panel lies behind the actions, so it is narrower without them.
  view->panel->size.x = panelWidth - (hasActions ? 0 : actionsWidth);
  view->btnAddFriend->show(!isFriend);
  view->btnDeleteFriend->show(isFriend);
  view->btnMatch->show(isFriend);
}

const char* ProfileCtrl::cannotOpenReason(const Page& newPage) const {
  if (newPage.lineUp < 0) return nullptr;
  const LineUpTab& lineUp = lineUps[newPage.lineUp];
  return lineUp.isHidden ? "pd_peak_lock" : lineUp.exists ? nullptr : "pd_peak_empty_team";
}

void ProfileCtrl::show(size_t index) {
  pageIndex = index;
  const Page& page = pages[pageIndex];
  if (page.lineUp >= 0) view->lineUp->initView(lineUps[page.lineUp], matchId);
  for (View* each :
       std::initializer_list<View*>{&*view->player, &*view->lineUp, &*view->guild, &*view->honours})
    each->show(each == page.view);
  view->btnApplyGuild->show(mayJoinGuild && page.view == &*view->guild);
  view->tabs->selectMenuItem(pageIndex);
}

void ProfileCtrl::onEnterScene() {
  if (!isMe) return;
  whileShown.on(Refresh_Player_Detail_Trophy, [this](const Value& trophies) {
    profile["player"].set("honor", trophies);
    view->honours->initView(profile["player"], isMe);
  });
}

// ---- Actions ----

// The player can turn the pages from one starter to the next, but not in a team for the final duel.
void ProfileCtrl::showCard(const CardModel& card) const {
  std::vector<Value> ids{card.getPcid()};
  if (lineUps.size() == 1) ids = team::starterPcidsOf(card.squad.team);
  const auto found = std::ranges::find(ids, card.getPcid().text(), &Value::text);
  const int index = found == ids.end() ? 0 : static_cast<int>(found - ids.begin());
  go(CardDetail, Value::list(ids), index, Value(card.squad));
}

void ProfileCtrl::askToEndFriendship() {
  showConfirmPop("friends_manager_item_deleteFriend",
                 trans("friends_delete_tip", sanitizedUserText(profile["player"]["name"].text())), [this] {
                   launch(friends::removeFriend(pid, sid));
                   view->close();
                 });
}

SCREEN(Profile, ProfileCtrl, "Assets/MorvaneRes/Game/UI/Scene/PlayerDetail/PlayerDetail.prefab");

struct PeakProfileView : ProfileView {};
struct PeakProfileCtrl : ProfileCtrl {
  using ViewType = PeakProfileView;
  PeakProfileCtrl() { viewPath = modules().prefabOf(typeid(PeakProfileView)); }
};
SCREEN(PeakProfile, PeakProfileCtrl, "Assets/MorvaneRes/Game/UI/Scene/PlayerDetail/PeakPlayerDetail.prefab");

Task<> showManager(Value pid, Value sid) {
  const Value server = sid.isAbsent() ? PlayerInfoModel().getSID() : sid;
  const Reply profile = co_await friendsDetail(pid, server);
  if (profile.success) go(Profile, profile.val, pid, server);
}
ROUTE(ShowManager, showManager);

ICON_LABELS({"PlayerDetail/lock", "(hidden)"}, {"PeakPlayerDetail/lock", "(hidden)"});

LABELS({"lineUpPage", ""}, {"honourPage", ""}, {"honourPage/time", "date"}, {"rightArea", "friendship"},
       {"PlayerDetail/badge", ""}, {"PeakPlayerDetail", "profile"}, {"PlayerDetail", "profile"},
       {"PlayerDetail/value", ""}, {"PeakPlayerDetail/badge", ""}, {"PeakPlayerDetail/value", ""});

}  // namespace
}  // namespace club::profiles
