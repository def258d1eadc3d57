// Rows of the chat: messages and red packets, with their senders
#pragma once

#include "features/chat/ChatModel.h"
#include "game/club/CrestView.h"
#include "host/ClarifiedText.h"
#include "tessel/View.h"
#include "tessel/control/LevelText.h"

namespace club::chat {

// An estimate, because laying out each text would be slow
double estimatedHeight(const Value& message);

struct MessageRow : View {
  Ui<CrestView> teamLogo{this, "teamlogo"};
  Ui<ClarifiedText> name{this, "name"};
  Ui<LevelText> level{this, "level"};
  Ui<Text> authority{this, "authority"};
  Ui<VmButton> btnShowSender{this, "logoClickArea"};
  Ui<VmButton> content{this, "contentClick"};
  Ui<Node> bubble{this, "chatBg"};

  void showSender(const Value& sender, int channel);
};

struct TextRow : MessageRow {
  Ui<Text> text{this, "messageLabel"};
  void initView(const Value& message, int channel);
};

struct RedPacketRow : MessageRow {
  Ui<Image> picture{this, "packetImg"};
  Ui<Text> title{this, "title"};
  Ui<ClarifiedText> amount{this, "diamondNum"};
  Ui<Text> date{this, "date"};
  void initView(const Value& message, int channel);
};

std::string monthAndDay(const Value& date);

}  // namespace club::chat
