// The messages and private conversations of the chat
//
// A message is {seq, content, sender, isSelf, form, new, c_t}. In private conversations, `sender` is always
// the partner: {pid, sid, name, logo, lvl, serverName, authority}.
#pragma once

#include <set>
#include <string>
#include <vector>

#include "tessel/Request.h"

namespace club::chat {

enum Channel { World = 1, Guild = 2, Private = 3, AllServers = 4 };

struct Conversation {
  int channel = World;
  std::string partner = {};
  bool operator==(const Conversation&) const = default;
};

// All forms except `Words` are red packets: gifts that guild members share in the chat.
enum Form { Words = 1, Envelope = 2, SignInEnvelope = 3, PacketFromBag = 4 };
bool isRedPacket(const Value& message);

class ChatModel {
 public:
  Request ask() const;
  void take(const Value& reply, const Conversation& shown);

  std::vector<Value> messages(const Conversation& of) const;  // oldest first
  std::vector<size_t> unopenedSignInPackets() const;          // indexes in the guild's messages

  const std::vector<Value>& partners() const { return chatPartners_; }
  Value partner(const std::string& pid) const;  // absent if unknown
  void moveToFront(const Value& partner);
  void remove(const std::string& partner);  // hides the partner until their next message

  bool isUnread(const Conversation& which) const {
    return unreadConversations_.contains({which.channel, which.partner});
  }
  bool hasUnreadPrivateMessages() const;
  void read(const Conversation& which) { unreadConversations_.erase({which.channel, which.partner}); }

  bool isLoaded() const { return !isFirstReplyPending_; }
  int freeMessagesLeft() const { return freeMessagesLeft_; }

 private:
  std::vector<Value> held_[4];
  std::vector<Value> chatPartners_;
  std::set<std::pair<int, std::string>> unreadConversations_;
  int freeMessagesLeft_ = 0;
  bool isFirstReplyPending_ = true;

  std::vector<Value> add(int channel, const Value& newestFirst);
  void meet(const Value& message);
};

}  // namespace club::chat
