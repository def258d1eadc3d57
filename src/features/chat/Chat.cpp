// The chat. While it's open, it polls the server for new messages.
#include "features/chat/Chat.h"

#include <algorithm>
#include <cmath>

#include "core/Lang.h"
#include "core/Prices.h"
#include "features/chat/Rows.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/pay/Cost.h"
#include "game/requests/Guild.h"
#include "game/requests/Mail.h"
#include "host/Controls.h"
#include "host/Labels.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Poll.h"
#include "tessel/Popups.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/ListView.h"
#include "tessel/control/Timer.h"
#include "tessel/control/addPart.h"
#include "tessel/dialog/DialogView.h"

namespace club::chat {
namespace {

constexpr double untilFirst = 0.2, between = 3;
constexpr size_t partnersShown = 20;

constexpr int levelToWrite = 10;
constexpr double pause = 60;  // seconds to wait between messages in the world channel

constexpr Event<Value> TalkTo{"ChatTipDialog_SideChat"};

// Resends a request whose reply was lost. The server executes it only once.
Request insisting(Request request) {
  constexpr int mostTries = 3;
  const auto again = [tries = std::make_shared<int>(1)](Reply) -> Task<Retry> {
    co_return ++*tries <= mostTries ? Retry::Yes : Retry::No;
  };
  return std::move(request).asMessage().onFailed("network", again).onFailed("timedout", again);
}

struct Saying {
  Conversation to;
  std::string words;
  size_t saidBefore;  // number of earlier messages with the same text
  bool isPaid;
  int requestNumber = 0;  // number of the request whose reply was lost
};

enum RowKind { OtherWords, OwnWords, OtherPacket, OwnPacket };
int kindOf(const Value& message) {
  return (isRedPacket(message) ? OtherPacket : OtherWords) + (message["isSelf"].num() == 1);
}

struct PartnerRow : View {
  Ui<CrestView> teamLogo{this, "teamlogo"};
  Ui<Text> name{this, "name"};
  Ui<VmButton> content{this, "content"};
  Ui<Node> selected{this, "selectImg"}, unread{this, "redTip"};
  Ui<VmButton> btnRemove{this, "close"};

  void initView(const Value& partner, bool isSelected, bool isUnread) {
    teamLogo->initView(partner["logo"]);
    name->setUserText(partner["name"]);
    selected->show(isSelected);
    btnRemove->show(isSelected);
    unread->show(isUnread);
  }
};

struct ChatView : DialogView {
  Ui<BackButton> btnClose{this, "close"};
  Ui<ButtonGroup> channels{this, "channels"};
  Ui<MixedListView<>> messages{this, "messages", Cells{.view = {700, 500}, .cell = {700, 94}}};
  Ui<Node> privateArea{this, "SideChatArea"};
  Ui<ListView<PartnerRow>> partners{privateArea, "partners"};
  Ui<InputField> input{this, "inputField"};
  Ui<VmButton> btnSend{this, "sendBtn"};
  Ui<Text> limit{this, "limitText"};
  Ui<TerminalText> noGuild{this, "You aren't in an association."},
      noPartner{this, "Nobody has written to you yet."};

  Ui<Node> news{this, "newMsgPanel"}, envelopes{this, "newPacketPanel"};
  Ui<Text> newsCount{news, "newMsgText"}, envelopeCount{envelopes, "newPacketNum"};
  Ui<VmButton> btnEnvelope{envelopes, "btnPacket"};
  Ui<Node> privateDot{this, "playerRedTip"}, guildDot{this, "guildRedTip"};

  ChatView() {
    constexpr std::pair<int, const char*> tabs[] = {{World, "selectWorldBtn"},
                                                    {Guild, "selectGuildBtn"},
                                                    {Private, "selectPlayerBtn"},
                                                    {AllServers, "selectGlobalBtn"}};
    for (const auto& [channel, name] : tabs)
      channels->addMenuItem(channel, addPart<VmButton>(*channels, name));
  }
};

struct ChatCtrl : CtrlOf<ChatView> {
  void init() override;
  void refresh() override;
  void onEnterScene() override;
  Value saveState() override { return now.channel; }

 private:
  ChatModel talk;
  Conversation now, onShow{0};
  bool choosesPartner = false;
  bool hasSent = false;
  size_t newsBelow = 0;
  std::vector<Saying> unconfirmed;  // messages without a reply; the next update shows whether they arrived
  Value writesAgain;                // when the player may write in the world channel again
  TaskHandle sends[4];  // one message at a time per channel, so that a double tap doesn't pay twice

  Task<> listen();
  Task<bool> receive(Request ask);
  void take(const Value& reply);
  size_t timesSaid(const Conversation& to, const std::string& words) const;
  void receive(const Saying& said);
  void turnTo(int channel);
  Task<> talkWith(Value partner);
  void choose(const std::string& partner);
  void removePartner(const std::string& partner);

  void show();
  void showNews();
  void showUnread(size_t count);
  void showEnvelopes();
  void showPartners();
  void showLimit();

  bool maySend(const std::string& words) const;
  Task<bool> knowsPrice();
  Task<> send();
  Request sending(const Conversation& to, const std::string& words) const;
  Task<> openPacket(Value message);

  template <class Row>
  void rowsOf(RowKind kind) {
    view->messages->rows<Row>(kind, 0, [this](Row& row, const Value& message) {
      row.initView(message, now.channel);
      const bool isOthers = message["isSelf"].num() != 1;
      row.content->onPointEventHandle(isRedPacket(message) ? message["form"].toint() != Envelope
                                                           : isOthers && now.channel != Private);
      row.content->onClick([this, message] {
        if (isRedPacket(message))
          run(openPacket(message));
        else if (message["isSelf"].num() != 1 && now.channel != Private)
          go(PartnerTip, message["sender"]);
      });
    });
  }
};

void ChatCtrl::init() {
  view->messages->kind = kindOf;
  view->messages->length = estimatedHeight;
  rowsOf<TextRow>(OtherWords);
  rowsOf<TextRow>(OwnWords);
  rowsOf<RedPacketRow>(OtherPacket);
  rowsOf<RedPacketRow>(OwnPacket);
  view->messages->onScrollPositionChanged = [this](double) {
    if (view->messages->isAtEnd()) showUnread(0);
    showEnvelopes();
  };

  for (const int channel : {World, Guild, Private, AllServers})
    view->channels->bindMenuItem(channel, [this, channel] {
      turnTo(channel);
      run([this]() -> Task<> { co_await receive(talk.ask().asQuestion()); });
    });
  view->partners->fill = [this](PartnerRow& row, const Value& partner) {
    const std::string pid = partner["pid"].text();
    row.initView(partner, pid == now.partner, talk.isUnread({Private, pid}));
    row.content->onClick([this, pid] { choose(pid); });
    row.btnRemove->onClick([this, pid] { removePartner(pid); });
  };
  view->btnSend->onClick([this] {
    if (auto& sending = sends[now.channel - 1]; !sending.running()) sending = run(send());
  });
  view->btnEnvelope->onClick([this] {
    if (const auto places = talk.unopenedSignInPackets(); !places.empty())
      view->messages->scrollToCell(places.back());
  });
}

void ChatCtrl::refresh() {
  const auto [channel, partner] = Chat.read(args);
  turnTo(std::clamp<int>(savedStateOr(channel).toint(), World, AllServers));
}

void ChatCtrl::onEnterScene() {
  whileShown.on(TalkTo, [this](const Value& partner) { run(talkWith(partner)); });
  whileShown.run(listen());
  const auto [channel, partner] = Chat.read(args);
  if (partner.isRecord() && savedState.isAbsent()) run(talkWith(partner));
}

// ---- Incoming messages ----

Task<> ChatCtrl::listen() {
  co_await seconds(untilFirst);
  co_await poll(between, [this] { return talk.ask(); }, [this](const Value& reply) { take(reply); });
}

Task<bool> ChatCtrl::receive(Request ask) {
  const Reply news = co_await std::move(ask);
  if (news.success) take(news.val);
  co_return news.success;
}

size_t ChatCtrl::timesSaid(const Conversation& to, const std::string& words) const {
  return std::ranges::count_if(talk.messages(to), [&](const Value& each) {
    return each["isSelf"].num() == 1 && each["content"].text() == words;
  });
}

void ChatCtrl::take(const Value& reply) {
  talk.take(reply, now);
  std::erase_if(unconfirmed, [this](const Saying& said) {
    if (timesSaid(said.to, said.words) <= said.saidBefore) return false;
    if (said.isPaid) deduct({{"num", Prices::message}}, said.requestNumber);
    receive(said);
    return true;
  });
  if (std::exchange(choosesPartner, false) && now.partner.empty() && !talk.partners().empty())
    choose(talk.partners().front()["pid"].text());
  show();
}

// ---- Conversations ----

void ChatCtrl::turnTo(int channel) {
  now = {channel};
  talk.read(now);
  choosesPartner = channel == Private;
  view->channels->selectMenuItem(channel);
  view->privateArea->show(channel == Private);
  if (choosesPartner && !talk.partners().empty())
    choose(talk.partners().front()["pid"].text());
  else
    show();
}

Task<> ChatCtrl::talkWith(Value partner) {
  // Prevents `take` from selecting the first partner, whose new messages would then count as read
  const bool chose = std::exchange(choosesPartner, false);
  // Text that the player types during the request must not go to the previous partner
  const Conversation before = std::exchange(now, {Private});
  if (!co_await receive(talk.ask().asQuestion())) {
    if (now == Conversation{Private}) now = before;
    choosesPartner = chose;
    co_return;
  }
  talk.moveToFront(partner);
  turnTo(Private);
}

void ChatCtrl::choose(const std::string& partner) {
  choosesPartner = false;
  now.partner = partner;
  talk.read(now);
  show();
}

void ChatCtrl::removePartner(const std::string& partner) {
  talk.remove(partner);
  now.partner.clear();
  show();
}

// ---- Display ----

void ChatCtrl::show() {
  showNews();
  showPartners();
  showLimit();
  showEnvelopes();
}

// Scrolls to the end if the player has switched conversations, has sent a message, or was already at the end.
void ChatCtrl::showNews() {
  auto& list = *view->messages;
  const std::vector<Value> held = talk.messages(now), &shows = list.items();
  const auto placeOf = [&held](const Value& message) {
    const auto same = std::ranges::find(held, message["seq"], [](const Value& each) { return each["seq"]; });
    return same == held.end() ? 0 : static_cast<size_t>(same - held.begin());
  };
  const bool isOther = std::exchange(onShow, now) != now;
  const size_t known = isOther || shows.empty() ? 0 : placeOf(shows.back()) + 1;
  if (!isOther && known == held.size()) return;
  const bool follows = isOther || hasSent || list.isAtEnd();
  if (!isOther && known == shows.size()) {
    list.addItems({held.begin() + static_cast<std::ptrdiff_t>(known), held.end()});
  } else {
    const Value read = isOther || shows.empty() ? Value() : shows[list.getStartVisibleItemIndex()];
    list.refresh(held);
    if (!isOther) list.scrollToCellImmediate(placeOf(read));
  }
  if (!follows) return showUnread(newsBelow + held.size() - known);
  list.scrollToPosImmediate(0);  // 0 is the end of the list
  showUnread(0);
  hasSent = false;
}

void ChatCtrl::showUnread(size_t count) {
  newsBelow = count;
  view->news->show(count > 0);
  view->newsCount->set(trans("chatNewMsg", count));
}

void ChatCtrl::showEnvelopes() {
  const std::vector<size_t> places = talk.unopenedSignInPackets();
  view->envelopes->show(now.channel == Guild && !places.empty() &&
                        places.back() <= view->messages->getStartVisibleItemIndex());
  view->envelopeCount->set("X  " + std::to_string(places.size()));
}

void ChatCtrl::showPartners() {
  std::vector<Value> partners = talk.partners();
  if (partners.size() > partnersShown) partners.resize(partnersShown);
  view->partners->refresh(partners, view->partners->getScrollNormalizedPos());
  view->privateDot->show(talk.hasUnreadPrivateMessages());
  view->guildDot->show(talk.isUnread({Guild}));
}

void ChatCtrl::showLimit() {
  const bool isOpen = PlayerInfoModel().getLevel() >= levelToWrite;
  view->limit->set(now.channel != World          ? ""
                   : !talk.isLoaded()            ? ""
                   : !isOpen                     ? trans("chat_LimitText1", levelToWrite)
                   : talk.freeMessagesLeft() > 0 ? trans("chat_LimitText2", talk.freeMessagesLeft())
                                                 : trans("chat_LimitText3", Prices::message));
  view->noGuild->show(now.channel == Guild && PlayerInfoModel().getGuild()["gid"].isAbsent());
  view->noPartner->show(now.channel == Private && talk.isLoaded() && talk.partners().empty());
}

// ---- Sending ----

bool ChatCtrl::maySend(const std::string& words) const {
  if (words.empty()) return showToast("chat_emptytips"), false;
  if (now.channel == Private) return !now.partner.empty();
  if (now.channel != World) return true;
  if (PlayerInfoModel().getLevel() < levelToWrite)
    return showToast(trans("chat_lvtips", levelToWrite)), false;
  if (const double wait = std::floor(secondsUntil(writesAgain)); wait > 0)
    return showToast(trans("chat_timetips", wait)), false;
  return true;
}

// Waits for the first update from the server, which says how many free messages are left.
Task<bool> ChatCtrl::knowsPrice() {
  if (now.channel != World || talk.isLoaded()) co_return true;
  co_return co_await receive(talk.ask());
}

Task<> ChatCtrl::send() {
  const std::string words = view->input->text();
  const Conversation to = now;
  if (!maySend(words) || !co_await knowsPrice()) co_return;
  const auto isThis = [&](const Saying& said) { return said.to == to && said.words == words; };
  // The message may have arrived even though its reply was lost
  if (std::ranges::any_of(unconfirmed, isThis)) {
    if (!co_await receive(talk.ask()) || std::erase_if(unconfirmed, isThis) == 0) co_return;
  }
  const bool isPaid = to.channel == World && talk.freeMessagesLeft() <= 0;
  if (isPaid && !co_await confirmed("chat_sendTitle", trans("chat_sendContent", Prices::message))) co_return;
  Saying said{to, words, timesSaid(to, words), isPaid};
  const Reply sent = co_await insisting(sending(to, words));
  if (!sent.success) {
    said.requestNumber = sent.seq;
    unconfirmed.push_back(said);
    showToast(sent.msg);
    co_return;
  }
  const double paid = amountSpent(sent.val["cost"], "d");
  receive(said);
  take(sent.val);
  if (to.channel != World) co_return;
  showToast(paid > 0 ? trans("chat_paidSuccess", paid) : trans("chat_freeSuccess", talk.freeMessagesLeft()));
}

// Called when the server has received the player's message.
void ChatCtrl::receive(const Saying& said) {
  if (said.to == now) {
    if (view->input->text() == said.words) view->input->set("");
    hasSent = true;
  }
  if (said.to.channel == World) writesAgain = endTimeAfter(pause);
}

Request ChatCtrl::sending(const Conversation& to, const std::string& words) const {
  if (to.channel == Guild) return req::sendGuildMessage(words);
  if (to.channel == AllServers) return req::sendGlobalMessage(words);
  if (to.channel == World) return req::sendWorldMessage(words);
  const Value partner = talk.partner(to.partner);
  return req::sendPlayerMessage(partner["pid"], partner["sid"], words);
}

// ---- Red packets ----

Task<> ChatCtrl::openPacket(Value message) {
  const Value id = message["content"]["_id"];
  const int form = message["form"].toint();
  if (form == Envelope) co_return;  // this client can't open the old kind of packet
  const std::string type = form == PacketFromBag ? "itemRedPacket" : "signRedPacket";
  const Reply packet = co_await req::viewRedEnvelope(id, type);
  if (!packet.success) co_return;
  packet.val.set("_id", id);
  message.set("new", 0);
  showEnvelopes();
  go(RedPacket, packet.val, type);
}

SCREEN(Chat, ChatCtrl, "Assets/MorvaneRes/Game/UI/Scene/Chat/Prefab/Chat.prefab");

bool isOpen() {
  const SceneInfo* screen = scenes().curSceneInfo();
  return screen && std::ranges::find(screen->dialogs, Chat.path, &DialogInfo::path) != screen->dialogs.end();
}

}  // namespace

void openChatWith(const Value& partner) {
  if (isOpen())
    club::send(TalkTo, partner);
  else
    go(Chat, Private, partner);
}

LABELS({"selectGlobalBtn", "all servers"}, {"selectGuildBtn", "association"}, {"selectPlayerBtn", "private"},
       {"selectWorldBtn", "this server"}, {"channels", "channels"});

ICON_LABELS({"selectImg", "(chosen)"}, {"redTip", "(unread)"}, {"playerRedTip", "new private message"},
            {"guildRedTip", "new association message"});

}  // namespace club::chat
