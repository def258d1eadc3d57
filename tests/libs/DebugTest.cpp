#include <gtest/gtest.h>

#include "libs/Debug.h"
#include "libs/Text.h"

namespace club {
namespace {

TEST(Log, HidesSecretsInEveryFormat) {
  const std::pair<std::string, std::string> cases[] = {
      {R"({"pwd":"hunter2","confirm":"hunter2","n":1})", R"({"pwd":"***","confirm":"***","n":1})"},
      {R"("d":"{\"token\":\"abc\",\"lvl\":3}")", R"("d":"{\"token\":\"***\",\"lvl\":3}")"},
      {"UserToken: abc Seq: 5", "UserToken: *** Seq: 5"},
      {"a=1&access_token=abc&b=2", "a=1&access_token=***&b=2"},
      {R"({"pwd":"my, \"own\" {secret}\\","n":1})", R"({"pwd":"***","n":1})"},
      {R"("d":"{\"pwd\":\"my \\\"own\\\" secret\\\\\",\"n\":1}")", R"("d":"{\"pwd\":\"***\",\"n\":1}")"},
      {R"({"pwd":"cut sho)", R"({"pwd":"***)"},
      {R"({"n":1,"uinfo":{"id":7,"key":"abc"}})", R"({"n":1,"uinfo":***)"},
      {R"({"mac":"a0:b1","imei":"35-1","email":"a@b.test"})", R"({"mac":"***","imei":"***","email":"***"})"},
      {"tokens: 5, token: ", "tokens: 5, token: "},
      {"= : nothing", "= : nothing"}};
  for (const auto& [line, expected] : cases) EXPECT_EQ(maskSecrets(line), expected);
}

TEST(Log, ReplacesControlCharacters) {
  testing::internal::CaptureStdout();
  print("Eve\x1b\x80[2J\u009b2J\a\x7f\u202e é\tB\n");
  EXPECT_EQ(testing::internal::GetCapturedStdout(), "Eve??[2J?2J??? é\tB\n\n");
}

TEST(Log, HidesATokenPassedAsASeparateArgument) {
  testing::internal::CaptureStdout();
  echo("token", "abc", 5);
  EXPECT_EQ(testing::internal::GetCapturedStdout(), "token\t***\t5\n");
}

TEST(Log, PrintsASharedValueInFullOnlyOnce) {
  const Value inner = Value::list({10, 20});
  const Value value = {{"b", inner}, {"a", 1},         {"2 x", "say \"hi\""},
                       {"c", inner}, {"token", "abc"}, {7, true}};
  value.set("self", value);
  EXPECT_EQ(dumpq(value), R"(var = { --*1*
    [7] = true,
    ["2 x"] = "say \"hi\"",
    a = 1,
    b = { --*5*
        10,
        20,
    },
    c = '*5*',
    self = '*1*',
    token = "***",
})");
  value.clear();
  EXPECT_EQ(dumpq({{"key", "abc"}}, "accessToken"), "accessToken = \"***\"");
  EXPECT_EQ(dumpq({}), "var = 'nil'");
}

TEST(Text, CanBeSplitAndTrimmed) {
  EXPECT_EQ(split("a,,b", ","), (std::vector<std::string>{"a", "", "b"}));
  EXPECT_EQ(split("", ","), std::vector<std::string>{""});
  EXPECT_EQ(trim(" \ta b\r\n"), "a b");
  EXPECT_EQ(trim("  "), "");
  EXPECT_EQ(splitCharacter("aé中\xff!"), (std::vector<std::string>{"a", "é", "中", "!"}));
  EXPECT_EQ(utf8len("é中\xe4"), 3);
  EXPECT_EQ(toUtf8(0x4E2D), "中");
}

TEST(Text, MarkupTypedByPlayersIsShownAsPlainText) {
  const std::pair<std::string, std::string> cases[] = {
      {"Eve <3 Bob", "Eve <3 Bob"},
      {"<size=900>FC", "<size=900>FC"},
      {"\x1b]0;title\a", "]0;title"},
      {"\u3164\u2800", ""},
      {"a\u202Eb\u200B\u2066c\uFEFF\u0085\r\n中é😀", "abc\n中é😀"}};
  for (const auto& [written, shown] : cases) {
    EXPECT_EQ(withoutMarkup(sanitizedUserText(written)), shown);
    EXPECT_EQ(withoutMarkup("<b>" + sanitizedUserText(written) + "</b>!"), shown + '!')
        << "must also work inside text with markup";
  }
  EXPECT_EQ(sanitizedUserText("中中中", 2), "中中");
  EXPECT_EQ(withoutMarkup("1 < 2"), "1 < 2");
}

}  // namespace
}  // namespace club
