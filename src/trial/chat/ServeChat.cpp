// The chat and its red packets. A red packet is a gift that several guild members share.
#include <algorithm>
#include <cmath>

#include "core/Format.h"
#include "core/Tables.h"
#include "libs/Text.h"
#include "rules/GameRules.h"
#include "rules/Prices.h"
#include "trial/Serve.h"
#include "trial/chat/Chat.h"
#include "trial/guild/Guilds.h"

namespace club {
namespace {

constexpr int freeMessagesPerDay = 3;
constexpr double messageInterval = 20;               // seconds between other managers' messages
constexpr size_t maxMessages = 50;                   // per channel
constexpr int packetOfGuild = 3, packetFromBag = 4;  // values of a message's `form`
constexpr const char* sayings[] = {"Anybody up for a friendly?",
                                   "My keeper saved two penalties today!",
                                   "Which formation do you play against 4-3-3?",
                                   "Good morning all.",
                                   "At last: a new striker.",
                                   "See you in the arena."};
constexpr const char* answers[] = {"Hello!", "Good luck for the next match.", "Ask me again tomorrow."};
constexpr const char* channels[] = {"world", "guild", "player", "allServer"};

struct ChatState {
  TrialClub club;
  GameServer& server;
  Value state;

  void addMessage(const char* channel, const Value& sender, const Value& content,
                  const Value& extraFields = {}) const {
    const Value list = state[channel],
                message = extraFields.isRecord() ? extraFields.clone() : Value::record();
    message.set("seq", state.add("seq", 1));
    message.set("sender", sender.clone());
    if (channel == std::string_view("guild"))
      message["sender"].set("authority", guildOf(club)["members"][sender["pid"].text()]["authority"]);
    message.set("content", content);
    message.set("c_t", club.now());
    if (!message.has("isSelf")) message.set("isSelf", 0);
    const bool isOwnText = message["isSelf"].num() == 1 && message["form"].isAbsent();
    message.set("new", isOwnText ? 0 : 1);
    list.push(message);
    if (list.size() > maxMessages) list.take(0);
  }
};

template <size_t N>
const char* oneOf(const char* const (&texts)[N], const Value& turn) {
  return texts[static_cast<size_t>(turn.num()) % N];
}

// The first ten managers take turns. The factor 3 mixes their order.
Value speaker(const Value& turn) { return managerRow(Value(managerPid(1 + turn.toint() * 3 % 10))); }

void addMissedMessages(const ChatState& chat) {
  if (secondsSince(chat.club, chat.state, "since") < messageInterval) return;
  chat.state.set("since", chat.club.now());
  const Value turn = chat.state["seq"];
  chat.addMessage(turn.toint() % 3 == 2 ? "allServer" : "world", speaker(turn), oneOf(sayings, turn));
}

// ---- Messages ----

Value requireMessageText(const Value& body) {
  const std::string text = body["msg"].text();
  if (trim(text).empty() || utf8len(text) > maxMessageLength)
    throw Refused{"This message is empty or too long."};
  return text;
}

// Returns the messages that the client doesn't have yet, newest first. A red packet stays new until the player
// opens it.
Value newMessages(const ChatState& chat, const Value& lastSeqs) {
  const Value reply = {
      {"free", std::max(0.0, freeMessagesPerDay - today(chat.club, "chat")["messages"].num())}};
  for (const char* channel : channels) {
    const Value list = Value::list(), messages = chat.state[channel];
    for (size_t i = messages.size(); i-- > 0 && messages[i]["seq"].num() > lastSeqs[channel].num();) {
      list.push(messages[i].clone());
      if (messages[i]["form"].isAbsent()) messages[i].set("new", 0);
    }
    reply.set(channel, list);
  }
  return reply;
}

// The request to send a message doesn't say which messages the client has. The client ignores those.
Value allMessages(const ChatState& chat) { return newMessages(chat, {}); }

Value sayToAll(const ChatState& chat, const char* channel, const Value& text) {
  chat.addMessage(channel, managerRow(chat.club), text, {{"isSelf", 1}});
  return allMessages(chat);
}

Value sayToWorld(const ChatState& chat, const Value& text) {
  const Value dayRecord = today(chat.club, "chat");
  const bool isFree = dayRecord["messages"].num() < freeMessagesPerDay;
  const Value cost = isFree ? Value() : chat.club.pay("d", Prices::worldChatMessagePrice);
  dayRecord.add("messages", 1);
  const Value reply = sayToAll(chat, "world", text);
  if (!isFree) reply.set("cost", {{"type", cost["type"]}, {"num", cost["num"]}});
  return reply;
}

// In a private conversation, `sender` is the partner, and `isSelf` marks the player's own messages.
Value sayToPartner(const ChatState& chat, const Value& pid, const Value& text) {
  const Value partner = managerRow(pid);
  chat.addMessage("player", partner, text, {{"isSelf", 1}});
  const Value reply = allMessages(chat);
  // The client gets the partner's answer when it next asks for messages.
  chat.addMessage("player", partner, oneOf(answers, chat.state["seq"]));
  return reply;
}

Value unread(const ChatState& chat, const char* channel) {
  int count = 0;
  for (const Value& message : chat.state[channel].items()) count += message["new"].toint();
  return count;
}

void serveMessages(const ChatState& chat) {
  GameServer& server = chat.server;
  server.on("msg/receive", [=](const Value& body) {
    addMissedMessages(chat);
    return newMessages(chat, body["channel"]);
  });
  server.on("msg/sendWorld", [=](const Value& body) { return sayToWorld(chat, requireMessageText(body)); });
  server.on("msg/sendGuild", [=](const Value& body) {
    requireGuildMembership(chat.club);
    return sayToAll(chat, "guild", requireMessageText(body));
  });
  server.on("msg/sendAllServer",
            [=](const Value& body) { return sayToAll(chat, "allServer", requireMessageText(body)); });
  server.on("msg/sendPlayer",
            [=](const Value& body) { return sayToPartner(chat, body["pid"], requireMessageText(body)); });
  server.counter("msgPlayer", [=] { return unread(chat, "player"); });
}

// ---- Red packets ----

Value contentsOf(const Value& packet, double amount) {
  const Value id = packet["content"];
  return Value::record({{packet["contentType"], id.isTruthy() ? makeItemList(id, amount) : Value(amount)}});
}

double nextShareOf(const Value& packet) {
  const double takenCount = static_cast<double>(packet["recd"].size()),
               remainingShares = packet["num"].num() - takenCount;
  return remainingShares <= 1 ? packet["left"].num() : std::ceil(packet["left"].num() / remainingShares);
}

Value takeShare(const ChatState& chat, const Value& packet, const Value& manager) {
  const double share = nextShareOf(packet);
  const Value reward = contentsOf(packet, share),
              record = reward.has("d") ? reward.clone() : Value{{"contents", reward}};
  packet.add("left", -share);
  for (const char* field : {"name", "logo"}) record.set(field, manager[field]);
  record.set("c_t", chat.club.now());
  packet["recd"].set(manager["pid"].text(), record);
  return reward;
}

Value newPacket(const ChatState& chat, const Value& id, int form) {
  const bool isFromBag = form == packetFromBag;
  const Value row = tables().row(isFromBag ? "RedPacket" : "GuildRedEnvelope", id),
              amount = row[isFromBag ? "contentAmount" : "diamond"];
  const DateTime now = dateTimeOf(chat.club.now());
  const Value packet = {{"_id", "packet" + chat.state["seq"].text()},
                        {"id", id},
                        {"date", format("%d-%d-%d", now.year, now.month, now.day)},
                        {"num", row["getNumber"]},
                        {"sum", amount},
                        {"left", amount},
                        {"contentType", isFromBag ? row["contentType"] : Value("d")},
                        {"content", row["content"]},
                        {"recd", Value::record()}};
  if (isFromBag) packet.set("contents", contentsOf(packet, amount.num()));
  const Value packets = chat.state["packets"];
  packets.set(packet["_id"].text(), packet);
  // The oldest packets no longer have a message.
  while (packets.size() > maxMessages) takeOldest(packets);
  return packet;
}

void sharePacket(const ChatState& chat, const Value& packet, const Value& sender, const Value& extraFields) {
  chat.addMessage("guild", sender, {{"_id", packet["_id"]}, {"id", packet["id"]}, {"date", packet["date"]}},
                  extraFields);
}

void shareFirstPacket(const ChatState& chat) {
  const Value colleagues = Value::list();
  for (const auto& [pid, member] : guildOf(chat.club)["members"].entries())
    if (pid != chat.club.info["_id"] && colleagues.size() < 3) colleagues.push(managerRow(pid));
  if (colleagues.size() == 0 || chat.state["welcomed"].isTruthy()) return;
  chat.state.set("welcomed", true);
  const Value packet = newPacket(chat, 1, packetOfGuild);
  for (const Value& manager : colleagues.items()) takeShare(chat, packet, manager);
  sharePacket(chat, packet, colleagues[0], {{"form", packetOfGuild}});
}

void updateGuildChannel(const ChatState& chat) {
  const Value gid = isInGuild(chat.club) ? guildOf(chat.club)["gid"] : Value("");
  if (chat.state.has("gid") && chat.state["gid"] == gid) return;
  chat.state.set("gid", gid);
  chat.state["guild"].clear();
  chat.state["packets"].clear();
  if (isInGuild(chat.club)) shareFirstPacket(chat);
}

Value packetOf(const ChatState& chat, const Value& id) {
  const Value packet = chat.state["packets"][id.text()];
  if (packet.isAbsent()) throw Refused{"This red packet is no longer available."};
  return packet;
}

void servePackets(const ChatState& chat) {
  chat.server.beforeEachReply([=] { updateGuildChannel(chat); });
  chat.server.counter("msgGuild", [=] {
    updateGuildChannel(chat);  // the current request may have changed the player's guild
    return unread(chat, "guild");
  });
  chat.server.on("guild/viewRedEnvelope", [=](const Value& body) {
    for (const Value& message : chat.state["guild"].items())
      if (message["content"]["_id"] == body["id"]) message.set("new", 0);
    return packetOf(chat, body["id"]).clone();
  });
  chat.server.on("guild/openRedEnvelope", [=](const Value& body) -> Value {
    const Value packet = packetOf(chat, body["id"]), manager = managerRow(chat.club),
                receivers = packet["recd"];
    if (receivers.has(manager["pid"].text())) throw Refused{"You have already taken your share."};
    if (static_cast<double>(receivers.size()) >= packet["num"].num())
      throw Refused{"There are no shares left."};
    return {{"contents", chat.club.give(takeShare(chat, packet, manager))}};
  });
}

ChatState chatStateOf(const TrialClub& club, GameServer& server) {
  const Value initialState = {{"seq", 0}, {"since", 0}, {"packets", Value::record()}};
  for (const char* channel : channels) initialState.set(channel, Value::list());
  return {club, server, club.modeState("chat", initialState)};
}

SERVE([](const TrialClub& club, GameServer& server) {
  const ChatState chat = chatStateOf(club, server);
  serveMessages(chat);
  servePackets(chat);
});

}  // namespace

void sendRedPacket(const TrialClub& club, GameServer& server, const Value& id, bool isBagItem,
                   const Value& title) {
  const ChatState chat = chatStateOf(club, server);
  updateGuildChannel(chat);
  const int form = isBagItem ? packetFromBag : packetOfGuild;
  const Value packet = newPacket(chat, id, form);
  if (title.isTruthy()) packet.set("title", title);
  sharePacket(chat, packet, managerRow(club), {{"form", form}, {"isSelf", 1}});
}

}  // namespace club
