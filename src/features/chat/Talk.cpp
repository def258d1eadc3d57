#include "features/chat/Talk.h"

#include <algorithm>

#include "game/requests/Mail.h"

namespace club::chat {
namespace {

// The server's names for the channels, in the order of `Channel`
constexpr const char* names[] = {"world", "guild", "player", "allServer"};

constexpr size_t mostHeld = 1000, keptThen = 500;

std::string pidOf(const Value& partner) { return partner["pid"].text(); }
std::string partnerIn(const Value& message) { return pidOf(message["sender"]); }

}  // namespace

bool isRedPacket(const Value& message) { return message["form"].toint() > Words; }

Request ChatModel::ask() const {
  const auto last = [this](int channel) {
    const auto& held = held_[channel - 1];
    return held.empty() ? Value("-1") : held.back()["seq"];
  };
  return req::receiveMessage(last(World), last(Guild), last(Private), last(AllServers));
}

// The first reply contains the chat history, where `new` marks the unread messages. Later messages are unread
// unless the player is looking at their conversation.
void ChatModel::take(const Value& reply, const Conversation& shown) {
  freeMessagesLeft_ = reply["free"].toint();
  for (const int channel : {World, Guild, Private, AllServers})
    for (const Value& message : add(channel, reply[names[channel - 1]])) {
      if (channel != Guild && channel != Private) continue;
      const Conversation where{channel, channel == Private ? partnerIn(message) : ""};
      const bool isOnShow = where == shown && (channel == Guild || !isFirstReplyPending_);
      if (!isOnShow && (!isFirstReplyPending_ || message["new"].num() == 1))
        unreadConversations_.insert({where.channel, where.partner});
      if (channel == Private) meet(message);
    }
  isFirstReplyPending_ = false;
}

std::vector<Value> ChatModel::add(int channel, const Value& newestFirst) {
  auto& held = held_[channel - 1];
  std::vector<Value> news;
  for (size_t i = newestFirst.size(); i-- > 0;) {
    const Value message = newestFirst[i], seq = message["seq"];
    if (std::ranges::any_of(held, [&](const Value& each) { return each["seq"] == seq; })) continue;
    held.push_back(message);
    news.push_back(message);
  }
  if (held.size() > mostHeld) held.erase(held.begin(), held.end() - keptThen);
  return news;
}

void ChatModel::meet(const Value& message) {
  if (message["isSelf"].num() == 0 && partner(partnerIn(message)).isAbsent())
    chatPartners_.push_back(message["sender"]);
}

Value ChatModel::partner(const std::string& pid) const {
  const auto known = std::ranges::find(chatPartners_, pid, pidOf);
  return known == chatPartners_.end() ? Value() : *known;
}

std::vector<Value> ChatModel::messages(const Conversation& of) const {
  std::vector<Value> all = held_[of.channel - 1];
  if (of.channel == Private)
    std::erase_if(all, [&](const Value& message) { return partnerIn(message) != of.partner; });
  return all;
}

std::vector<size_t> ChatModel::unopenedSignInPackets() const {
  std::vector<size_t> places;
  const auto& held = held_[Guild - 1];
  for (size_t i = 0; i < held.size(); ++i)
    if (held[i]["form"].toint() == SignInEnvelope && held[i]["new"].num() == 1) places.push_back(i);
  return places;
}

void ChatModel::moveToFront(const Value& partner) {
  const auto known = std::ranges::find(chatPartners_, pidOf(partner), pidOf);
  if (known == chatPartners_.end())
    chatPartners_.insert(chatPartners_.begin(), partner);
  else
    std::iter_swap(chatPartners_.begin(), known);
}

void ChatModel::remove(const std::string& partner) {
  std::erase_if(chatPartners_, [&](const Value& each) { return pidOf(each) == partner; });
}

bool ChatModel::hasUnreadPrivateMessages() const {
  return std::ranges::any_of(unreadConversations_, [](const auto& which) { return which.first == Private; });
}

}  // namespace club::chat
