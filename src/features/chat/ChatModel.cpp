#include "features/chat/ChatModel.h"

#include <algorithm>

#include "tessel/Request.h"

namespace club::chat {
namespace {

// The server's names for the channels, in the order of `Channel`
constexpr const char* channelNames[] = {"world", "guild", "player", "allServer"};

constexpr size_t maxMessages = 1000, messagesAfterTrim = 500;

std::string pidOf(const Value& partner) { return partner["pid"].text(); }
std::string partnerPidOf(const Value& message) { return pidOf(message["sender"]); }

}  // namespace

bool isRedPacket(const Value& message) { return message["form"].toint() > PlainText; }

Request ChatModel::newMessagesRequest() const {
  const Value latest = Value::record();
  for (const int channel : {World, Guild, Private, AllServers}) {
    const auto& messages = messages_[channel - 1];
    latest.set(channelNames[channel - 1], messages.empty() ? Value("-1") : messages.back()["seq"]);
  }
  return Request("msg/receive", {{"channel", latest}}).asPrivate();
}

// The first reply contains the chat history, in which `new` marks unread messages.
void ChatModel::apply(const Value& reply, const Conversation& shownConversation) {
  freeMessagesLeft_ = reply["free"].toint();
  for (const int channel : {World, Guild, Private, AllServers})
    for (const Value& message : add(channel, reply[channelNames[channel - 1]])) {
      if (channel != Guild && channel != Private) continue;
      const Conversation conversation{channel, channel == Private ? partnerPidOf(message) : ""};
      if (conversation != shownConversation && (!isFirstReplyPending_ || message["new"].num() == 1))
        unreadConversations_.insert({conversation.channel, conversation.partner});
      if (channel == Private) addPartner(message);
    }
  isFirstReplyPending_ = false;
}

std::vector<Value> ChatModel::add(int channel, const Value& newestFirst) {
  auto& messages = messages_[channel - 1];
  std::vector<Value> newMessages;
  for (size_t i = newestFirst.size(); i-- > 0;) {
    const Value message = newestFirst[i], seq = message["seq"];
    if (std::ranges::any_of(messages, [&](const Value& each) { return each["seq"] == seq; })) continue;
    messages.push_back(message);
    newMessages.push_back(message);
  }
  if (messages.size() > maxMessages) messages.erase(messages.begin(), messages.end() - messagesAfterTrim);
  return newMessages;
}

void ChatModel::addPartner(const Value& message) {
  if (message["isSelf"].num() == 0 && partner(partnerPidOf(message)).isAbsent())
    chatPartners_.push_back(message["sender"]);
}

Value ChatModel::partner(const std::string& pid) const {
  const auto found = std::ranges::find(chatPartners_, pid, pidOf);
  return found == chatPartners_.end() ? Value() : *found;
}

std::vector<Value> ChatModel::messages(const Conversation& conversation) const {
  std::vector<Value> all = messages_[conversation.channel - 1];
  if (conversation.channel == Private)
    std::erase_if(all, [&](const Value& message) { return partnerPidOf(message) != conversation.partner; });
  return all;
}

std::vector<size_t> ChatModel::unopenedSignInPackets() const {
  std::vector<size_t> indexes;
  const auto& messages = messages_[Guild - 1];
  for (size_t i = 0; i < messages.size(); ++i)
    if (messages[i]["form"].toint() == SignInPacket && messages[i]["new"].num() == 1) indexes.push_back(i);
  return indexes;
}

size_t ChatModel::unopenedPacketCount() const {
  return static_cast<size_t>(std::ranges::count_if(messages_[Guild - 1], [](const Value& message) {
    return message["form"].toint() > UnopenablePacket && message["new"].num() == 1;
  }));
}

void ChatModel::putFirst(const Value& partner) {
  const auto found = std::ranges::find(chatPartners_, pidOf(partner), pidOf);
  if (found == chatPartners_.end())
    chatPartners_.insert(chatPartners_.begin(), partner);
  else  // only the previous first partner moves
    std::iter_swap(chatPartners_.begin(), found);
}

void ChatModel::remove(const std::string& partner) {
  std::erase_if(chatPartners_, [&](const Value& each) { return pidOf(each) == partner; });
}

bool ChatModel::hasUnreadPrivateMessages() const {
  return std::ranges::any_of(unreadConversations_,
                             [](const auto& conversation) { return conversation.first == Private; });
}

}  // namespace club::chat
