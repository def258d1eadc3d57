// The messages of the chat
//
// A message is {seq, content, sender, isSelf, form, new, c_t}. In a private conversation, `sender` is the
// partner, even if the player wrote the message.
#pragma once

#include <set>
#include <string>
#include <vector>

#include "game/Screens.h"
#include "tessel/Request.h"

namespace club::chat {

inline constexpr Endpoint sendWorldMessage = Endpoint{"msg/sendWorld", "msg"}.asPrivate();
inline constexpr Endpoint sendPlayerMessage = Endpoint{"msg/sendPlayer", "pid", "sid", "msg"}.asPrivate();
inline constexpr Endpoint sendGuildMessage = Endpoint{"msg/sendGuild", "msg"}.asPrivate();
inline constexpr Endpoint sendGlobalMessage = Endpoint{"msg/sendAllServer", "msg"}.asPrivate();
inline constexpr Endpoint openRedEnvelope{"guild/openRedEnvelope", "id", "type"};
inline constexpr Endpoint viewRedEnvelope{"guild/viewRedEnvelope", "id", "type"};

struct Conversation {
  int channel = World;
  std::string partner = {};
  bool operator==(const Conversation&) const = default;
};

enum Form { PlainText = 1, UnopenablePacket = 2, SignInPacket = 3, PacketFromBag = 4 };
// Red packets are gifts for guild members.
bool isRedPacket(const Value& message);

class ChatModel {
 public:
  Request newMessagesRequest() const;
  void apply(const Value& reply, const Conversation& shownConversation);

  std::vector<Value> messages(const Conversation& conversation) const;  // oldest first
  std::vector<size_t> unopenedSignInPackets() const;                    // indexes in the guild's messages
  size_t unopenedPacketCount() const;                                   // includes the packets from bags

  const std::vector<Value>& partners() const { return chatPartners_; }
  Value partner(const std::string& pid) const;
  void putFirst(const Value& partner);
  void remove(const std::string& partner);

  bool isUnread(const Conversation& conversation) const {
    return unreadConversations_.contains({conversation.channel, conversation.partner});
  }
  bool hasUnreadPrivateMessages() const;
  void markRead(const Conversation& conversation) {
    unreadConversations_.erase({conversation.channel, conversation.partner});
  }

  bool isLoaded() const { return !isFirstReplyPending_; }
  int freeMessagesLeft() const { return freeMessagesLeft_; }

 private:
  std::vector<Value> messages_[4];
  std::vector<Value> chatPartners_;
  std::set<std::pair<int, std::string>> unreadConversations_;
  int freeMessagesLeft_ = 0;
  bool isFirstReplyPending_ = true;

  std::vector<Value> add(int channel, const Value& newestFirst);
  void addPartner(const Value& message);
};

}  // namespace club::chat
