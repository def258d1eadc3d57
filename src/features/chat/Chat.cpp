// The chat. While it's open, it polls the server for new messages.
#include "features/chat/Chat.h"

#include <algorithm>
#include <cmath>

#include "core/Lang.h"
#include "features/chat/Rows.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/pay/Cost.h"
#include "host/Controls.h"
#include "host/Labels.h"
#include "host/TerminalOnlyText.h"
#include "host/UnseenAnimations.h"
#include "rules/GameRules.h"
#include "rules/Prices.h"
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

constexpr double firstDelay = 0.2, pollInterval = 3;  // in seconds
constexpr size_t maxPartners = 20;

constexpr int levelToWrite = 10;
constexpr double messageInterval = 60;  // seconds to wait between messages in the world channel

constexpr Event<Value> TalkTo{"ChatTipDialog_SideChat"};

// Retrying is safe, because the server doesn't execute the same request twice.
Request withRetries(Request request) {
  constexpr int maxTries = 3;
  const auto retry = [tries = std::make_shared<int>(1)](Reply) -> Task<Retry> {
    ++*tries;
    co_return *tries <= maxTries ? Retry::Yes : Retry::No;
  };
  return std::move(request).asBackgroundAction().onFailed("network", retry).onFailed("timedout", retry);
}

struct OutgoingMessage {
  Conversation to;
  std::string text;
  size_t earlierCount;  // number of identical messages that the player sent before this one
  bool isPaid;
  int requestNumber = 0;
};

enum RowKind { OthersText, OwnText, OthersPacket, OwnPacket };
int kindOf(const Value& message) {
  const bool isOwn = message["isSelf"].num() == 1;
  if (isRedPacket(message)) return isOwn ? OwnPacket : OthersPacket;
  return isOwn ? OwnText : OthersText;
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
  Ui<MixedListView<>> messages{this, "messages", ListLayout{.view = {700, 500}, .cell = {700, 94}}};
  Ui<Node> privateArea{this, "SideChatArea"};
  Ui<ListView<PartnerRow>> partners{privateArea, "partners"};
  Ui<InputField> input{this, "inputField", InputField::Plain, maxMessageLength};
  Ui<VmButton> btnSend{this, "sendBtn"};
  Ui<Text> limit{this, "limitText"};
  Ui<TerminalLabel> noGuild{this, "You aren't in an association."},
      noPartner{this,
                "Nobody has written to you yet. To write first, open a manager's profile and select chat."};

  Ui<Node> news{this, "newMsgPanel"}, envelopes{this, "newPacketPanel"};
  Ui<Text> newsCount{news, "newMsgText"}, envelopeCount{envelopes, "newPacketNum"};
  Ui<VmButton> btnEnvelope{envelopes, "btnPacket"};
  Ui<TerminalOnlyText> unopenedPackets{this, "unopenedPackets"};
  std::shared_ptr<Node> privateDot, guildDot;

  ChatView() {
    constexpr std::pair<int, const char*> tabs[] = {{World, "selectWorldBtn"},
                                                    {Guild, "selectGuildBtn"},
                                                    {Private, "selectPlayerBtn"},
                                                    {AllServers, "selectGlobalBtn"}};
    for (const auto& [channel, name] : tabs)
      channels->addMenuItem(channel, addPart<VmButton>(*channels, name));
    privateDot = addPart<Node>(*channels->button(static_cast<int>(Private)), "playerRedTip");
    guildDot = addPart<Node>(*channels->button(static_cast<int>(Guild)), "guildRedTip");
  }
};

struct ChatCtrl : CtrlOf<ChatView> {
  void init() override;
  void refresh() override;
  void onEnterScene() override;
  Value stateToSave() override {
    // No partner is selected before the messages arrive.
    const Value partner = isPartnerPending_ ? wantedPartner_ : model_.partner(conversation_.partner);
    return {{"channel", conversation_.channel}, {"partner", partner}};
  }

 private:
  ChatModel model_;
  Conversation conversation_, shownConversation_{0};
  bool isPartnerPending_ = false;
  Value wantedPartner_;  // the partner before a visit to another screen; absent means the first partner
  bool hasSent_ = false;
  size_t unseenCount_ = 0;
  std::vector<OutgoingMessage> unconfirmedMessages_;
  Value nextMessageAt_;      // when the player may write in the world channel again
  TaskHandle sendTasks_[4];  // one for each channel

  Task<> listen();
  Task<bool> receive(Request request);
  void apply(const Value& reply);
  size_t sentCount(const Conversation& to, const std::string& text) const;
  void confirmSent(const OutgoingMessage& message);
  void openChannel(int channel, const Value& partner = {});
  Task<> talkWith(Value partner);
  void chooseWantedPartner();
  void choosePartner(const std::string& partner);
  void removePartner(const std::string& partner);

  void show();
  void showMessages();
  void showUnread(size_t count);
  void showEnvelopes();
  void showPartners();
  void showLimit();

  std::string reasonNotToSend(const std::string& text) const;
  Task<bool> loadPrice();
  Task<> send();
  Request messageRequest(const Conversation& to, const std::string& text) const;
  Task<> openPacket(Value message);

  template <class Row>
  void setUpRows(RowKind kind) {
    view->messages->defineRowKind<Row>(kind, 0, [this](Row& row, const Value& message) {
      row.initView(message, conversation_.channel);
      const bool isOthers = message["isSelf"].num() != 1;
      row.content->acceptTouches(isRedPacket(message) ? message["form"].toint() != UnopenablePacket
                                                      : isOthers && conversation_.channel != Private);
      row.content->onClick([this, message] {
        if (isRedPacket(message))
          run(openPacket(message));
        else
          go(PartnerTip, message["sender"]);
      });
    });
  }
};

void ChatCtrl::init() {
  view->messages->kind = kindOf;
  view->messages->length = estimatedHeight;
  setUpRows<TextRow>(OthersText);
  setUpRows<TextRow>(OwnText);
  setUpRows<RedPacketRow>(OthersPacket);
  setUpRows<RedPacketRow>(OwnPacket);
  view->messages->onScrollPositionChanged = [this](double) {
    if (view->messages->isLastItemVisible()) showUnread(0);
    showEnvelopes();
  };

  for (const int channel : {World, Guild, Private, AllServers})
    view->channels->bindMenuItem(channel, [this, channel] {
      openChannel(channel);
      run([this]() -> Task<> { co_await receive(model_.newMessagesRequest().asQuery()); });
    });
  view->partners->fill = [this](PartnerRow& row, const Value& partner) {
    const std::string pid = partner["pid"].text();
    row.initView(partner, pid == conversation_.partner, model_.isUnread({Private, pid}));
    row.content->onClick([this, pid] { choosePartner(pid); });
    row.btnRemove->onClick([this, pid] { removePartner(pid); });
  };
  view->btnSend->onClick([this] {
    if (auto& task = sendTasks_[conversation_.channel - 1]; !task.isRunning()) task = run(send());
  });
  view->btnEnvelope->onClick([this] {
    if (const auto indexes = model_.unopenedSignInPackets(); !indexes.empty())
      view->messages->scrollToCell(indexes.back());
  });
}

void ChatCtrl::refresh() {
  const auto [channel, partner] = Chat.read(args);
  const Value state = savedStateOr({{"channel", channel}});
  openChannel(std::clamp<int>(state["channel"].toint(), World, AllServers), state["partner"]);
}

void ChatCtrl::onEnterScene() {
  whileShown.on(TalkTo, [this](const Value& partner) { run(talkWith(partner)); });
  whileShown.run(listen());
  const auto [channel, partner] = Chat.read(args);
  if (partner.isRecord() && savedState.isAbsent()) run(talkWith(partner));
}

// ---- Incoming messages ----

Task<> ChatCtrl::listen() {
  co_await pauseForAnimation(firstDelay);
  co_await poll(
      pollInterval, [this] { return model_.newMessagesRequest(); },
      [this](const Value& reply) { apply(reply); });
}

Task<bool> ChatCtrl::receive(Request request) {
  const Reply reply = co_await std::move(request);
  if (reply.success) apply(reply.val);
  co_return reply.success;
}

size_t ChatCtrl::sentCount(const Conversation& to, const std::string& text) const {
  return std::ranges::count_if(model_.messages(to), [&](const Value& each) {
    return each["isSelf"].num() == 1 && each["content"].text() == text;
  });
}

void ChatCtrl::apply(const Value& reply) {
  model_.apply(reply, conversation_);
  std::erase_if(unconfirmedMessages_, [this](const OutgoingMessage& message) {
    if (sentCount(message.to, message.text) <= message.earlierCount) return false;
    if (message.isPaid) deduct({{"num", Prices::worldChatMessagePrice}}, message.requestNumber);
    confirmSent(message);
    return true;
  });
  if (std::exchange(isPartnerPending_, false) && conversation_.partner.empty() &&
      (wantedPartner_.isRecord() || !model_.partners().empty()))
    chooseWantedPartner();
  show();
}

// ---- Conversations ----

void ChatCtrl::openChannel(int channel, const Value& partner) {
  conversation_ = {channel};
  model_.markRead(conversation_);
  isPartnerPending_ = channel == Private;
  wantedPartner_ = partner;
  view->channels->selectMenuItem(channel);
  view->privateArea->show(channel == Private);
  if (isPartnerPending_ && !model_.partners().empty())
    chooseWantedPartner();
  else
    show();
}

Task<> ChatCtrl::talkWith(Value partner) {
  // Prevents `apply` from choosing a partner
  const bool wasPartnerPending = std::exchange(isPartnerPending_, false);
  // Prevents the player from writing to the previous partner
  const Conversation previous = std::exchange(conversation_, {Private});
  if (!co_await receive(model_.newMessagesRequest().asQuery())) {
    if (conversation_ == Conversation{Private}) conversation_ = previous;
    isPartnerPending_ = wasPartnerPending;
    co_return;
  }
  model_.putFirst(partner);
  openChannel(Private);
}

void ChatCtrl::chooseWantedPartner() {
  const Value partner = wantedPartner_.isRecord() ? wantedPartner_ : model_.partners().front();
  const std::string pid = partner["pid"].text();
  const bool hasNeverWritten = model_.partner(pid).isAbsent();
  if (hasNeverWritten) model_.putFirst(partner);
  choosePartner(pid);
}

void ChatCtrl::choosePartner(const std::string& partner) {
  isPartnerPending_ = false;
  conversation_.partner = partner;
  model_.markRead(conversation_);
  show();
}

void ChatCtrl::removePartner(const std::string& partner) {
  model_.remove(partner);
  conversation_.partner.clear();
  show();
}

// ---- Display ----

void ChatCtrl::show() {
  showMessages();
  showPartners();
  showLimit();
  showEnvelopes();
}

void ChatCtrl::showMessages() {
  auto& list = *view->messages;
  const std::vector<Value> messages = model_.messages(conversation_), &shownMessages = list.items();
  const auto indexOf = [&messages](const Value& message) {
    const auto found =
        std::ranges::find(messages, message["seq"], [](const Value& each) { return each["seq"]; });
    return static_cast<size_t>(found - messages.begin());
  };
  // The model drops old messages. If it has dropped all shown messages, the list starts anew, too.
  const bool startsAnew = std::exchange(shownConversation_, conversation_) != conversation_ ||
                          (!shownMessages.empty() && indexOf(shownMessages.back()) == messages.size());
  const size_t knownCount = startsAnew || shownMessages.empty() ? 0 : indexOf(shownMessages.back()) + 1;
  if (!startsAnew && knownCount == messages.size()) return;
  const bool isFollowing = startsAnew || hasSent_ || list.isLastItemVisible();
  if (startsAnew) {
    list.refresh(messages);
  } else if (knownCount == shownMessages.size()) {
    list.addItems({messages.begin() + static_cast<std::ptrdiff_t>(knownCount), messages.end()});
  } else {  // some shown messages have been dropped
    const Value topMessage = shownMessages[list.getStartVisibleItemIndex()];
    list.refresh(messages);
    const size_t topIndex = indexOf(topMessage);
    list.scrollToCellImmediate(topIndex < messages.size() ? topIndex : 0);
  }
  if (!isFollowing) return showUnread(unseenCount_ + messages.size() - knownCount);
  list.scrollToPosImmediate(0);  // 0 is the end of the list
  showUnread(0);
  hasSent_ = false;
}

void ChatCtrl::showUnread(size_t count) {
  unseenCount_ = count;
  view->news->show(count > 0);
  view->newsCount->set(trans("chatNewMsg", count));
}

void ChatCtrl::showEnvelopes() {
  const std::vector<size_t> indexes = model_.unopenedSignInPackets();
  view->envelopes->show(conversation_.channel == Guild && !indexes.empty() &&
                        indexes.back() <= view->messages->getStartVisibleItemIndex());
  view->envelopeCount->setCount(indexes.size(), "X  ");
  const size_t unopenedCount = model_.unopenedPacketCount();
  view->unopenedPackets->set(unopenedCount);
  view->unopenedPackets->show(conversation_.channel == Guild && unopenedCount > 0);
}

void ChatCtrl::showPartners() {
  std::vector<Value> partners = model_.partners();
  if (partners.size() > maxPartners) partners.resize(maxPartners);
  view->partners->refresh(partners, view->partners->getScrollNormalizedPos());
  view->privateDot->show(model_.hasUnreadPrivateMessages());
  view->guildDot->show(model_.isUnread({Guild}));
}

void ChatCtrl::showLimit() {
  const bool canWrite = PlayerInfoModel().getLevel() >= levelToWrite;
  view->limit->set(conversation_.channel != World  ? ""
                   : !model_.isLoaded()            ? ""
                   : !canWrite                     ? trans("chat_LimitText1", levelToWrite)
                   : model_.freeMessagesLeft() > 0 ? trans("chat_LimitText2", model_.freeMessagesLeft())
                                                   : trans("chat_LimitText3", Prices::worldChatMessagePrice));
  view->noGuild->show(conversation_.channel == Guild && PlayerInfoModel().getGuild()["gid"].isAbsent());
  view->noPartner->show(conversation_.channel == Private && model_.isLoaded() && model_.partners().empty());
}

// ---- Sending ----

std::string ChatCtrl::reasonNotToSend(const std::string& text) const {
  if (text.empty()) return trans("chat_emptytips");
  if (conversation_.channel != World) return "";
  if (PlayerInfoModel().getLevel() < levelToWrite) return trans("chat_lvtips", levelToWrite);
  const double wait = std::floor(secondsUntil(nextMessageAt_));
  return wait > 0 ? trans("chat_timetips", wait) : "";
}

// The first reply says how many free messages are left.
Task<bool> ChatCtrl::loadPrice() {
  if (conversation_.channel != World || model_.isLoaded()) co_return true;
  co_return co_await receive(model_.newMessagesRequest());
}

Task<> ChatCtrl::send() {
  const std::string text = view->input->text();
  const Conversation to = conversation_;
  if (const std::string reason = reasonNotToSend(text); !reason.empty()) {
    showToast(reason);
    co_return;
  }
  if ((to.channel == Private && to.partner.empty()) || !co_await loadPrice()) co_return;
  const auto isSame = [&](const OutgoingMessage& message) {
    return message.to == to && message.text == text;
  };
  // The message may have arrived even though its reply was lost. Then `receive` removes it from the list.
  if (std::ranges::any_of(unconfirmedMessages_, isSame)) {
    if (!co_await receive(model_.newMessagesRequest())) co_return;
    const bool hasArrived = std::erase_if(unconfirmedMessages_, isSame) == 0;
    if (hasArrived) co_return;
  }
  const bool isPaid = to.channel == World && model_.freeMessagesLeft() <= 0;
  if (isPaid &&
      !co_await askToConfirm("chat_sendTitle", trans("chat_sendContent", Prices::worldChatMessagePrice)))
    co_return;
  OutgoingMessage message{to, text, sentCount(to, text), isPaid};
  const Reply sent = co_await withRetries(messageRequest(to, text));
  if (!sent.success) {
    message.requestNumber = sent.seq;
    unconfirmedMessages_.push_back(message);
    showToast(sent.msg);
    co_return;
  }
  confirmSent(message);
  apply(sent.val);
  if (to.channel != World) co_return;
  showToast(isPaid ? trans("chat_paidSuccess", Prices::worldChatMessagePrice)
                   : trans("chat_freeSuccess", model_.freeMessagesLeft()));
}

void ChatCtrl::confirmSent(const OutgoingMessage& message) {
  if (message.to == conversation_) {
    if (view->input->text() == message.text) view->input->set("");
    hasSent_ = true;
  }
  if (message.to.channel == World) nextMessageAt_ = endTimeAfter(messageInterval);
}

Request ChatCtrl::messageRequest(const Conversation& to, const std::string& text) const {
  if (to.channel == Guild) return sendGuildMessage(text);
  if (to.channel == AllServers) return sendGlobalMessage(text);
  if (to.channel == World) return sendWorldMessage(text);
  const Value partner = model_.partner(to.partner);
  return sendPlayerMessage(partner["pid"], partner["sid"], text);
}

// ---- Red packets ----

Task<> ChatCtrl::openPacket(Value message) {
  const Value id = message["content"]["_id"];
  const int form = message["form"].toint();
  const std::string type = form == PacketFromBag ? "itemRedPacket" : "signRedPacket";
  const Reply packet = co_await viewRedEnvelope(id, type);
  if (!packet.success) co_return;
  packet.val.set("_id", id);
  message.set("new", 0);
  showEnvelopes();
  go(RedPacket, packet.val, type);
}

SCREEN(Chat, ChatCtrl, "Assets/MorvaneRes/Game/UI/Scene/Chat/Prefab/Chat.prefab");

}  // namespace

void openChatWith(const Value& partner) {
  if (findOpenDialog(Chat.path))
    club::send(TalkTo, partner);
  else
    go(Chat, Private, partner);
}

LABELS({"SideChatArea", "private chats"}, {"selectGlobalBtn", "all servers"},
       {"selectGuildBtn", "association"}, {"selectPlayerBtn", "private"}, {"selectWorldBtn", "this server"},
       {"channels", "channels"}, {"unopenedPackets", "unopened packets # (select a packet to open it)"},
       {"Chat/inputField", "message"}, {"newPacketPanel", hiddenLabel});  // the terminal shows all messages

ICON_LABELS({"selectImg", "(chosen)"}, {"redTip", "(unread)"}, {"playerRedTip", "new private message"},
            {"guildRedTip", "new association message"});

}  // namespace club::chat
