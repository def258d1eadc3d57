#include "features/chat/Rows.h"

#include <algorithm>

#include "core/Lang.h"
#include "core/Tables.h"
#include "features/guild/Guild.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/items/GameItem.h"
#include "game/items/RewardRow.h"
#include "host/Labels.h"
#include "libs/Text.h"

namespace club::chat {
namespace {

constexpr int lettersPerLine = 22, maxLineBreaks = 9;
constexpr double lineHeight = 24, rowPadding = 70, packetHeight = 194;
constexpr double horizontalPadding = 30, verticalPadding = 20;
constexpr Vec2 packetBubbleSize{235, 144};
const std::string picturePrefix = "Assets/MorvaneRes/Game/UI/Scene/Chat/Image/RedPacket_";

struct Lines {
  std::string text;
  int count = 1;
};

Lines linesOf(const Value& message) {
  Lines lines;
  int letters = 0, lineBreaks = 0;
  for (const std::string& letter : splitCharacter(sanitizedUserText(message["content"].text()))) {
    const bool isLineBreak = letter == "\n";
    if (isLineBreak && ++lineBreaks > maxLineBreaks) {
      lines.text += "…";
      return lines;
    }
    if (isLineBreak || letters == lettersPerLine) {
      ++lines.count;
      letters = 0;
    }
    ++letters;  // intended: a line break counts as the first letter of the new line
    lines.text += letter;
  }
  return lines;
}

// For the player's own private messages, the server names the partner instead of the sender.
Value senderOf(const Value& message, int channel) {
  if (channel != Private || message["isSelf"].num() != 1) return message["sender"];
  const Value me = PlayerInfoModel().data;
  return Value::joinDisjointRecords(me, {{"pid", me["_id"]}});
}

}  // namespace

double estimatedHeight(const Value& message) {
  return isRedPacket(message) ? packetHeight : linesOf(message).count * lineHeight + rowPadding;
}

std::string monthAndDay(const Value& date) {
  const std::vector<std::string> parts = split(date.text(), "-");
  return parts.size() < 3 ? "" : parts[1] + "-" + parts[2];
}

void MessageRow::showSender(const Value& sender, int channel) {
  const bool isServerShown = channel == Guild || channel == AllServers;
  teamLogo->initView(sender["logo"]);
  const std::string club = sanitizedUserText(sender["name"].text()),
                    server = sanitizedUserText(sender["sid"].text());
  name->set(club);
  if (isServerShown) name->set(club + " ." + server, trans("chat_clubOnServer", club, server));
  level->set("Lv", std::max(1, sender["lvl"].toint()));
  authority->set(guild::roleName(sender["authority"]));
  btnShowSender->onClick([sender] { go(ShowManager, sender["pid"], sender["sid"]); });
}

void TextRow::initView(const Value& message, int channel) {
  showSender(senderOf(message, channel), channel);
  const Lines lines = linesOf(message);
  text->setUserText(lines.text);
  const double widest = lettersPerLine * text->fontSize;
  bubble->size = {std::min(text->preferredWidth(), widest) + horizontalPadding,
                  lines.count * lineHeight + verticalPadding};
}

void RedPacketRow::initView(const Value& message, int channel) {
  showSender(senderOf(message, channel), channel);
  const Value packet = message["content"], id = packet["id"];
  if (message["form"].toint() == PacketFromBag) {
    const Value row = tables().row("RedPacket", id);
    picture->sprite = picturePrefix + "1.png";
    title->set(row["name"].text());
    amount->set(row["contentAmount"],
                rewardText(GameItem::owned("redPacket", id).getItemContent().front()["contents"]));
  } else {
    const Value diamonds = tables().row("GuildRedEnvelope", id)["diamond"];
    picture->sprite = picturePrefix + id.text() + ".png";
    title->set(trans("guild_rp"));
    amount->set(diamonds, rewardText({{"d", diamonds}}));
  }
  date->set(monthAndDay(packet["date"]));
  bubble->size = packetBubbleSize;
}

LABELS({"logoClickArea", "profile"}, {"diamondNum", "contains #"}, {"messageLabel", ""});
ROLES({"messageLabel", speechRole}, {"diamondNum", speechRole}, {"messages/authority", speechRole});

}  // namespace club::chat
