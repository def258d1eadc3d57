#include <set>

#include "core/Tables.h"
#include "game/club/ClubName.h"
#include "support/Client.h"

namespace club {
namespace {

TEST(RandomClubNames, AreShortAndContainNoForbiddenWords) {
  Client c;
  const Value parts = tables()["ClubNameGenerate"];
  parts.clear();
  const auto names = [] {
    std::set<std::string> all;
    for (int i = 0; i < 50; ++i) all.insert(randomClubName());
    return all;
  };
  using Names = std::set<std::string>;
  EXPECT_EQ(names(), Names{""});
  parts.set("cityName", {{"3", Value::list({"Ala"})}});
  parts.set("fcName", {{"2", Value::list({"FC"})}, {"5", Value::list({"Never"})}});
  parts.set("objectName", {{"2", Value::list({"Jr"})}, {"3", Value::list({"Too"})}});
  EXPECT_EQ(names(), (Names{"AlaFC", "AlaJrFC"})) << "names must have seven letters at most";
  tables()["FilterWords"].push("aJ");
  EXPECT_EQ(names(), Names{"AlaFC"});
  parts.set("cityName", {{"8", Value::list({"Llanfair"})}});
  EXPECT_EQ(names(), Names{"Llanfair"});
}

}  // namespace
}  // namespace club
