#include "features/chat/Rows.h"

#include <algorithm>

#include "core/Lang.h"
#include "core/Tables.h"
#include "features/guild/Guild.h"
#include "game/Screens.h"
#include "host/Words.h"
#include "libs/Text.h"

namespace club::chat {
namespace {

constexpr int lettersALine = 22;
constexpr double lineHeight = 24, aroundLines = 70, packetHeight = 194;
constexpr double aroundWords = 30, aboveWords = 20;  // within the bubble
constexpr double packetBubble[] = {235, 144};
constexpr const char* pictures = "Assets/MorvaneRes/Game/UI/Scene/Chat/Image/RedPacket_";

// A line feed counts as the first letter of its line.
int linesOf(std::string_view words) {
  int lines = 1, letters = 0;
  for (const char byte : words) {
    const bool continues = (static_cast<unsigned char>(byte) & 0xC0) == 0x80;
    if (continues) continue;
    if (byte == '\n' || letters == lettersALine) {
      ++lines;
      letters = 0;
    }
    ++letters;
  }
  return lines;
}

}  // namespace

double heightOf(const Value& message) {
  return isPacket(message) ? packetHeight : linesOf(message["content"].text()) * lineHeight + aroundLines;
}

std::string monthAndDay(const Value& date) {
  const std::vector<std::string> parts = split(date.text(), "-");
  return parts.size() < 3 ? "" : parts[1] + "-" + parts[2];
}

void MessageRow::showSender(const Value& sender, int channel) {
  const bool tellsServer = channel == Guild || channel == AllServers;
  teamLogo->initView(sender["logo"]);
  name->say(sender["name"].text() + (tellsServer ? " ." + sender["sid"].text() : ""));
  level->set("Lv" + std::to_string(std::max(1, sender["lvl"].toint())));
  authority->set(guild::roleName(sender["authority"]));
  btnShowSender->onClick([sender] { go(ShowManager, sender["pid"], sender["sid"]); });
}

void WordsRow::initView(const Value& message, int channel) {
  showSender(message["sender"], channel);
  words->say(message["content"]);
  const double widest = lettersALine * words->fontSize;
  bubble->size = {std::min(words->preferredWidth(), widest) + aroundWords,
                  linesOf(message["content"].text()) * lineHeight + aboveWords};
}

void PacketRow::initView(const Value& message, int channel) {
  showSender(message["sender"], channel);
  const Value packet = message["content"], id = packet["id"];
  const bool isFromBag = message["form"].toint() == PacketFromBag;
  const Value row = tables().row(isFromBag ? "RedPacket" : "GuildRedEnvelope", id);
  picture->sprite = pictures + (isFromBag ? "1" : id.text()) + ".png";
  title->set(isFromBag ? row["name"].text() : trans("guild_rp"));
  amount->set(row[isFromBag ? "contentAmount" : "diamond"]);
  date->set(monthAndDay(packet["date"]));
  bubble->size = {packetBubble[0], packetBubble[1]};
}

WORDS({"logoClickArea", "profile"});

}  // namespace club::chat
