// The lines of a conversation: words or a red packet, the player's own or another's.
#pragma once

#include "features/chat/Talk.h"
#include "game/club/CrestView.h"
#include "tessel/View.h"

namespace club::chat {

// By the count of characters, so that a list needn't lay texts out
double heightOf(const Value& message);

// What every line has: who says it. A touch of another's crest shows him.
struct MessageRow : View {
  Ui<CrestView> teamLogo{this, "teamlogo"};
  Ui<Text> name{this, "name"}, level{this, "level"}, authority{this, "authority"};
  Ui<VmButton> btnShowSender{this, "logoClickArea"};
  Ui<VmButton> content{this, "contentClick"};
  Ui<Node> bubble{this, "chatBg"};

  void showSender(const Value& sender, int channel);
};

struct TextRow : MessageRow {
  Ui<Text> words{this, "messageLabel"};
  void initView(const Value& message, int channel);
};

struct PacketRow : MessageRow {
  Ui<Image> picture{this, "packetImg"};
  Ui<Text> title{this, "title"}, amount{this, "diamondNum"}, date{this, "date"};
  void initView(const Value& message, int channel);
};

std::string monthAndDay(const Value& date);  // of 2026-5-17: 5-17

}  // namespace club::chat
