// A server can send control characters in every text and number, but they never reach the player's terminal.
#include <gmock/gmock.h>

#include <cstdio>
#include <cstdlib>
#include <regex>

#include "bots/AllScreens.h"
#include "host/Http.h"
#include "libs/Debug.h"
#include "libs/Json.h"
#include "libs/Text.h"
#include "support/ClubTest.h"
#include "support/MatchStage.h"
#include "terminal/Styles.h"
#include "terminal/Terminal.h"
#include "trial/DataFuzzer.h"

namespace club::terminal {
namespace {

constexpr int passes = 3;

// Each pass damages other texts and numbers. If all were damaged at once, the pages would show little.
Value damaged(const Value& value, int pass) {
  const Value list = Value::list(), record = Value::record();
  for (const Value& item : value.items()) list.push(damaged(item, pass++));
  for (const auto& [key, each] : value.entries()) record.set(key, damaged(each, pass++));
  if (value.isList() || value.isRecord()) return value.isList() ? list : record;
  return value.isAbsent() || pass % passes > 0 ? value : value.text() + controlCharacters;
}

// Returns what each kind of terminal receives, without the client's own codes.
std::string drawnText(Client& client) {
  static const std::regex ownCodes("\033(\\[[0-9;]*[GHJKm]|\\[\\?[0-9;]+[hl]|%G)");
  std::string all;
  for (const TerminalFeatures& features :
       {TerminalFeatures{.canMoveCursor = true, .hasColors = true}, {.needsTranscript = true}}) {
    char* text = nullptr;
    size_t size = 0;
    std::FILE* const output = ::open_memstream(&text, &size);
    {
      Terminal terminal(client.host(), output);
      terminalFeatures = features;
      for (double seconds = 0; seconds < 1.5; seconds += Client::frameTime) client.frames(), terminal.draw();
      terminalFeatures = {};
    }
    std::fclose(output);
    all.append(text, size);
    std::free(text);
  }
  return std::regex_replace(all, ownCodes, "");
}

std::string invisibleCharactersIn(const std::string& text) {
  std::string codes;
  for (size_t index = 0; index < text.size(); index += characterAt(text, index).size())
    if (const std::string_view character = characterAt(text, index); !isVisibleCharacter(character))
      codes += format("%x ", codePointOf(character));
  return codes;
}

struct HostileServer : ClubTest {
  HostileServer() : ClubTest({.level = 50}) {}
};

TEST_F(HostileServer, CannotControlTheTerminalOnAnyScreen) {
  const ErrorCollector ignored;
  int pass = 0;
  http().decode = [&](const std::string& reply, const std::string&, int) {
    return toJson(damaged(parseJson(reply), pass));
  };
  for (const std::string& path : screenPathsToTest())
    for (pass = 0; pass < passes; ++pass) {
      applyAccount(damaged(club.reply(), pass));
      c.open(path);
      EXPECT_EQ(invisibleCharactersIn(drawnText(c)), "") << path;
    }
}

struct HostileMatch : match::MatchStage {};

TEST_F(HostileMatch, CannotControlTheTerminal) {
  constexpr playback::Slot passer{9};
  for (const Value& team : {info->getPlayerTeamData(), info->getOpponentTeamData()})
    team.set("teamName", controlCharacters);
  for (int id = 1; id <= playback::athleteSlotCount; ++id)
    for (const char* field : {"name", "number"})
      info->athlete({id}).set(field, std::to_string(id) + controlCharacters);
  kickOff();
  playback::MatchFrame& asked = frame(1);
  for (int i = 0; i < playback::athleteSlotCount; ++i) asked.poses[i].position = {3.0 * (i - 11), 0, 10};
  asked.actions = {{.slot = passer,
                    .type = playback::ActionType::ManualOperate,
                    .offer = playback::OfferedActions{.passList = {{.target = 3}, {.target = 4}},
                                                      .manualOperateTimes = 2}}};
  asked.prompts = {{playback::PromptKind::Choice, passer}};
  frame(100);
  c.seconds(2);
  const std::string text = drawnText(c);
  EXPECT_THAT(text, testing::AllOf(testing::HasSubstr("(3[2J]0;title"), testing::HasSubstr("[4[2J]0;title")));
  EXPECT_EQ(invisibleCharactersIn(text), "");
}

}  // namespace
}  // namespace club::terminal
