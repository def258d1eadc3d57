#include <gmock/gmock.h>
#include <sys/resource.h>

#include "libs/Json.h"

namespace club {
namespace {

TEST(Json, ReadingAndRewritingJsonPreservesItsContent) {
  const char* text = R"({"b":[1,-2.5,true,"\"\u00e9\n"],"a":{},"big":12345678901234,"list":[]})";
  EXPECT_EQ(toJson(parseJson(text)),
            "{\"b\":[1,-2.5,true,\"\\\"é\\n\"],\"a\":{},\"big\":12345678901234,\"list\":[]}");
}

TEST(Json, LongIdsKeepEveryDigit) {
  for (const std::string id : {"9007199254740993", "-9007199254740993", "18446744073709551615"}) {
    EXPECT_EQ(parseJson(id), id);
    EXPECT_EQ(toJson(parseJson(id)), '"' + id + '"');
  }
  EXPECT_TRUE(parseJson("9007199254740991").isNumber());
}

TEST(Json, TheLastValueOfADuplicateKeyWins) {
  const Value record = parseJson(R"({"a":1,"b":2,"a":3,"c":null})");
  EXPECT_EQ(record, (Value{{"a", 3}, {"b", 2}}));
}

TEST(Json, ExplainsWhyItRejectsInvalidInput) {
  const struct {
    std::string text, reason;
  } cases[] = {{"", "no JSON"},
               {"{\"a\":1,\n\"b\":\n!}", "line 3"},
               {"[1] 2", "structure"},
               {"\"\xff\"", "UTF-8"},
               {"[1e999]", "number"},
               {std::string(200, '[') + std::string(200, ']'), "deep"},
               {std::string(1 << 20, '['), "structure"}};
  for (const auto& c : cases) {
    std::string error;
    EXPECT_TRUE(parseJson(c.text, &error).isAbsent());
    EXPECT_THAT(error, testing::HasSubstr(c.reason));
  }
  std::string error;
  EXPECT_TRUE(parseJson("[1,2,3]", &error, {.bytes = 3}).isAbsent());
  EXPECT_THAT(error, testing::HasSubstr("This parser can't support a document that big"));
}

TEST(Json, RejectsInputWithTooManyValues) {
  EXPECT_EQ(parseJson("[[],{\"a\":1},7]", nullptr, {.values = 4}).size(), 3);
  EXPECT_TRUE(parseJson("[[],{\"a\":1},7]", nullptr, {.values = 3}).isAbsent());
  std::string text = "[{}", error;
  for (int i = 0; i < 5'000'000; ++i) text += ",{}";
  EXPECT_TRUE(parseJson(text + ']', &error).isAbsent()) << "16 MB of text would take 600 MB";
  EXPECT_FALSE(error.empty());
}

TEST(Json, KeysContainingNullCharactersAreNotTruncated) {
  const char* text = R"({"a\u0000b":1})";
  EXPECT_EQ(toJson(parseJson(text)), text);
}

TEST(Json, RepairingInvalidUtf8NeedsLittleMemory) {
  const auto peak = [] {
    rusage used{};
    ::getrusage(RUSAGE_SELF, &used);
    return static_cast<size_t>(used.ru_maxrss) * 1024;
  };
  const std::string text = '"' + std::string(16 << 20, 'a') + "\xc3\"";
  const size_t before = peak();
  EXPECT_EQ(repairJsonCharacters(text).size(), text.size() + 2);
  EXPECT_LT(peak() - before, 8 * text.size());
}

TEST(Json, WrittenJsonCanAlwaysBeReadBack) {
  EXPECT_EQ(parseJson(toJson(Value::list({"caf\xc3", "\xff!", "a\x80", "\x80", "é"}))),
            Value::list({"caf\uFFFD", "!", "a", "", "é"}));
  for (Value deep : {Value(1), Value::list()}) {
    std::string text;
    try {
      while (true) {
        text = toJson(deep);
        ASSERT_EQ(parseJson(text), deep) << text;
        deep = Value::list({deep});
      }
    } catch (const ValueError&) {
      EXPECT_GT(text.size(), 150);
    }
  }
}

TEST(Json, RejectsARecordThatContainsItself) {
  const Value ring = Value::record();
  ring.set("self", ring);
  EXPECT_THROW(toJson(ring), ValueError);
  ring.clear();
}

}  // namespace
}  // namespace club
