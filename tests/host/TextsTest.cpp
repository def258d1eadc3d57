#include <gtest/gtest.h>

#include "host/Texts.h"

namespace club {
namespace {

TEST(Texts, PlaceholdersAreFilledEvenInUntranslatedText) {
  Texts texts;
  texts.setTable({{"rank", "No. {1} of {2}"}});
  EXPECT_EQ(texts.translate("rank", {"3", "{1}"}), "No. 3 of {1}");
  EXPECT_EQ(texts.translate("rank", {"3"}), "No. 3 of ");
  EXPECT_EQ(texts.translate("Welcome, {1}!", {"Ann"}), "Welcome, Ann!");
  EXPECT_EQ(texts.translate("Well played!", {"Ann"}), "Well played!");
  EXPECT_EQ(texts.translate("{1}", {}), "{1}");
  EXPECT_EQ(Texts().translate("rank", {"3"}), "rank(3)");
}

TEST(Texts, PlaceholdersCanMultiplyOrDivideNumbers) {
  Texts texts;
  texts.setTable({{"tenThousand", "{1*10}K"},
                  {"hundredMillion", "{1*100}M"},
                  {"half", "{1*10"},
                  {"share", "+{1/100}%"}});
  EXPECT_EQ(texts.translate("tenThousand", {"1.23"}), "12.3K");
  EXPECT_EQ(texts.translate("tenThousand", {"250"}), "2,500K");
  EXPECT_EQ(texts.translate("tenThousand", {texts.translate("hundredMillion", {"1"}) + "2345"}),
            "100M23,450K");
  EXPECT_EQ(texts.translate("tenThousand", {"many"}), "manyK");
  EXPECT_EQ(texts.translate("half", {"5"}), "{1*10");
  EXPECT_EQ(texts.translate("share", {"1450"}), "+14.5%");
}

TEST(Texts, PlaceholdersCanTurnMonthNumbersIntoNames) {
  Texts texts;
  texts.setTable({{"date", "{2} {1:month}"}});
  EXPECT_EQ(texts.translate("date", {"03", "5"}), "5 March");
  EXPECT_EQ(texts.translate("date", {"12", "31"}), "31 December");
}

TEST(Texts, PlaceholdersCanHaveAnotherTextForOne) {
  Texts texts;
  texts.setTable({{"distance", "It is {1|one win|# wins} away."}, {"damaged", "{1|one win} {1|one win|"}});
  EXPECT_EQ(texts.translate("distance", {"1"}), "It is one win away.");
  EXPECT_EQ(texts.translate("distance", {"14"}), "It is 14 wins away.");
  EXPECT_EQ(texts.translate("damaged", {"1"}), "{1|one win} {1|one win|");
}

}  // namespace
}  // namespace club
