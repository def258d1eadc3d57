// Mail: messages from the game, with rewards to collect one by one or all at once
#include <algorithm>
#include <cmath>

#include "core/Format.h"
#include "core/Lang.h"
#include "game/Screens.h"
#include "game/items/Grant.h"
#include "game/items/Kinds.h"
#include "game/items/RewardRow.h"
#include "game/items/ShowReward.h"
#include "game/pay/Currency.h"
#include "game/pay/Price.h"
#include "game/reports/CustomEvent.h"
#include "game/requests/Shared.h"
#include "host/Host.h"
#include "host/Labels.h"
#include "libs/Durations.h"
#include "tessel/BaseCtrl.h"
#include "tessel/ReplyListeners.h"
#include "tessel/Request.h"
#include "tessel/control/ListView.h"
#include "tessel/control/refill.h"
#include "tessel/dialog/DialogView.h"

namespace club::mail {
namespace {

constexpr Endpoint mailCollect{"mail/collect", "type", "mid"};
constexpr Endpoint mailCollectAll{"mail/collectAll"};

// A row of rewards scrolls if it is wider than `frameWidth`. The speed is in pixels per second.
constexpr double frameWidth = 220, scrollSpeed = 80;
constexpr double iconWidth = 40, gap = 20;

struct Message {
  Value record;

  Value id() const { return record["mid"]; }
  Value contents() const { return record["contents"]; }
  bool isRead() const { return record["read"].num() == 1; }
  void markRead() const { record.set("read", 1); }

  bool isTextOnly() const {
    for (const auto& [kind, reward] : contents().entries())
      if (reward.size() > 0 || reward.num() != 0) return false;
    return true;
  }
  // Intended: an unread mail shows its whole lifetime, and a read mail always 2 or 3 days.
  double daysKept() const {
    if (!isRead() || !record.has("lasttime"))
      return std::ceil((record["overtime"].num() - record["starttime"].num()) / secondsPerDay);
    return std::clamp(std::floor(record["lasttime"].num() / secondsPerDay), 1.0, 2.0) + 1;
  }
};

constexpr Dialog<void(Message message)> Detail{"ui/controllers/mail/MailDetailCtrl"};

// ---- Rewards ----

// Grants the rewards even if the inbox has closed.
void grantRewards(const Value& mail) {
  if (mail["contents"].isRecord()) grant(mail["contents"].clone());
}
LISTEN_TO_REPLIES([](ReplyListeners& on) {
  on.reply[mailCollect.path].push_back([](const Reply& reply) { grantRewards(reply.val); });
  on.reply[mailCollectAll.path].push_back([](const Reply& reply) {
    for (const Value& mail : reply.val.items()) grantRewards(mail);
  });
});

// ---- A mail in full ----

struct DetailView : DialogView {
  Ui<Text> title{this, "title"}, time{this, "time"}, desc{this, "desc"};
  Ui<Node> rewards{this, "rewards"};
  Ui<Node> received{this, "received"}, read{this, "read"};
  Ui<VmButton> btnCollect{this, "btnCollect"};
  Ui<Text> collectText{btnCollect, "collectText"};

  void initView(const Message& message) {
    const bool isTextOnly = message.isTextOnly();
    title->set(message.record["title"]);
    time->set(trans("mail_restTime", message.daysKept()));
    desc->set(message.record["desc"]);
    collectText->set(trans(isTextOnly ? "email_read" : "receive"));
    received->show(message.isRead() && !isTextOnly);
    read->show(message.isRead() && isTextOnly);
    rewards->show(!isTextOnly);
    const size_t boxCount = showRewards(*rewards, message.contents(),
                                        {.box = {.showsName = true,
                                                 .opensDetails = false,
                                                 .nameColor = Color{0, 0, 0},
                                                 .nameShadowColor = Color{1, 1, 1}}});
    btnCollect->show(!message.isRead() && (isTextOnly || boxCount > 0));
  }
};

struct DetailCtrl : CtrlOf<DetailView> {
  Message message;

  void init() override {
    view->btnCollect->onClick([this] { run(collect()); });
  }
  void refresh() override {
    message = Detail.read(args);
    view->initView(message);
  }

  Task<> collect() {
    const Reply reply = co_await mailCollect(message.record["type"], message.id());
    if (!reply.success || reply.val.size() == 0) co_return;
    message.markRead();
    const RewardDialogOptions popup{.asksForRating = message.record["addType"] == "jump", .isGranted = true};
    view->close([rewards = reply.val["contents"], popup, isTextOnly = message.isTextOnly()] {
      if (!isTextOnly) showReward(rewards, popup);
    });
  }
};
SCREEN(Detail, DetailCtrl, "Assets/MorvaneRes/Game/UI/Scene/Mail/MailDetail.prefab");

// ---- The inbox ----

struct Entry {
  std::string currency, text;
};

std::vector<Entry> entriesIn(const Value& contents) {
  std::vector<Entry> all;
  for (const ItemKind& kind : itemKinds()) {
    const Value reward = contents[kind.key];
    if (reward.isList())
      for (const GameItem& item : itemsIn(contents, kind.key, false))
        all.push_back({"", item.getFullName() + " x " + Value(item.count).text()});
    else if (reward.num() != 0)
      all.push_back({std::string(kind.key), kind.key == "m" ? formatNumWithUnit(reward) : reward.text()});
  }
  return all;
}

struct RewardEntry : View {
  Ui<Image> icon{this, "icon"};
  Ui<Amount> text{this, "text"};

  void initView(const Entry& entry) {
    icon->sprite = currencyIcon(entry.currency);
    icon->show(!icon->sprite.empty());
    text->currency = entry.currency;
    if (entry.currency.empty())
      text->set(entry.text);
    else
      text->setCount(entry.text, "x ");
  }
  double width() const { return (icon->isShown() ? iconWidth : 0) + text->preferredWidth() + gap; }
};

struct RewardLine : View {
  Ui<Node> strip{this, "strip"};

  void initView(const Value& contents) {
    double width = 0;
    refill<RewardEntry>(*strip, entriesIn(contents), [&](RewardEntry& item, const Entry& entry) {
      item.initView(entry);
      item.position.x = width;
      width += item.width();
    });
    strip->position.x = 0;
    scrollTask_ = width > frameWidth ? run(scroll(width)) : TaskHandle();
  }

 private:
  TaskHandle scrollTask_;

  // Continues until the line shows other rewards.
  Task<> scroll(double width) {
    for (;;) {
      for (double x = frameWidth; x > -width; x -= scrollSpeed * host().time.elapsed(Clock::Game)) {
        strip->position.x = x;
        co_await nextFrame();
      }
    }
  }
};

struct MailRow : VmButton {
  Ui<Text> title{this, "title"}, time{this, "time"};
  Ui<Image> icon{this, "icon"};
  Ui<RewardLine> rewards{this, "rewards"};
  Ui<Node> received{this, "received"}, read{this, "read"};
  Ui<VmButton> btnOpen{this, "btnOpen"};
  Ui<Text> openText{btnOpen, "openText"};

  void initView(const Message& message) {
    const bool isTextOnly = message.isTextOnly();
    title->set(message.record["title"]);
    time->set(formatTimestamp("calendar_time6", message.record["starttime"]));
    icon->sprite = std::string("Assets/MorvaneRes/Game/UI/Scene/Mail/Image/mailGiftIcon") +
                   (isTextOnly ? "0" : "1") + ".png";
    rewards->show(!isTextOnly);
    rewards->initView(message.contents());
    received->show(message.isRead() && !isTextOnly);
    read->show(message.isRead() && isTextOnly);
    btnOpen->show(!message.isRead());
    openText->set(trans("check_formation"));
  }
};

struct InboxView : DialogView {
  Ui<BackButton> btnClose{this, "btnClose"};
  Ui<VmButton> btnCollectAll{this, "btnCollectAll"};
  Ui<Node> empty{this, "empty"};
  Ui<ListView<MailRow, Message>> mails{this, "mails", ListLayout{.view = {900, 480}, .cell = {900, 120}}};

  InboxView() { empty->hide(); }
};

struct InboxCtrl : CtrlOf<InboxView> {
  void init() override {
    view->mails->fill = [this](MailRow& row, const Message& message) {
      const auto open = [this, message] { run(show(message)); };
      row.onClick(open);
      row.btnOpen->onClick(open);
    };
    view->btnCollectAll->onClickIf(
        [this] { return !std::ranges::all_of(view->mails->items(), &Message::isRead); },
        [this] { run(collectAll()); });
  }
  void onEnterScene() override { whileShown.run(load()); }

  Task<> load() {
    const Reply inbox = co_await req::mail().asQuery();
    if (!inbox.success) co_return;
    std::vector<Message> messages;
    for (const Value& record : inbox.val.items()) messages.push_back({record});
    view->empty->show(messages.empty());
    view->mails->show(!messages.empty());
    view->mails->refresh(std::move(messages));
  }

  Task<> show(Message message) {
    co_await ask(Detail, message);
    view->mails->refillAll();
  }

  Task<> collectAll() {
    const Reply reply = co_await mailCollectAll();
    if (!reply.success || reply.val.size() == 0) co_return;
    const Value rewards = Value::list();
    for (const Value& mail : reply.val.items()) {
      markRead(mail["mid"]);
      if (mail["contents"].isRecord()) rewards.push(mail["contents"]);
    }
    view->mails->refillAll();
    showReward(merged(rewards), {.asksForRating = true, .isGranted = true});
  }

  void markRead(const Value& mid) {
    for (const Message& message : view->mails->items())
      if (message.id().text() == mid.text()) message.markRead();
  }
};
SCREEN(Mail, InboxCtrl, "Assets/MorvaneRes/Game/UI/Scene/Mail/Mail.prefab");

// ---- Reports ----

void reportMail(const Value& mail) { reportGains(mail["contents"], "3", "6"); }
REPORTS({mailCollect.path, [](const Reply& reply) { reportMail(reply.val); }},
        {mailCollectAll.path, [](const Reply& reply) {
           for (const Value& mail : reply.val.items()) reportMail(mail);
         }});

LABELS({"MailDetailCtrl", "mail"}, {"MailListCtrl", "mail"}, {"mails", "inbox"}, {"Mail/time", ""},
       {"Mail/btnOpen", hiddenLabel});  // the row opens the mail, too

ROLES({"Mail/btnCollectAll", mainActionRole}, {"MailDetail/btnCollect", mainActionRole});

ICON_LABELS({"Mail/empty", "no mail"}, {"received", "(collected)"}, {"Mail/read", "(read)"},
            {"MailDetail/read", "(read)"});

}  // namespace
}  // namespace club::mail
