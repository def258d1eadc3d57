#include <gmock/gmock.h>

#include "game/team/OwnCards.h"
#include "game/team/PartnerLinks.h"
#include "rules/TableConstants.h"
#include "support/Client.h"
#include "support/Texts.h"

namespace club::team {
namespace {

using testing::ElementsAre, testing::EndsWith, testing::IsEmpty;

TEST(PartnerLinks, StartersWithPartnerSkillsAreNumberedFromAttackToDefence) {
  Client c;
  c.host().texts.setTable(english());
  OwnCards cards;
  const auto addCardNeeding = [&](const std::string& cid, const char* partner) {
    tables()["Skills"].set("C" + cid, {{"type", SkillType::PARTNER}, {"cardID", cid}, {"cardID2", partner}});
    const Value skill = {{"sid", "C" + cid}, {"lvl", 1}, {"isOpen", true}};
    return cards.add(cid, {"FC"}, 100, {{"skills", Value::list({skill})}});
  };
  const Value keeper = addCardNeeding("Kim4", "Ann4"), ann = addCardNeeding("Ann4", "Bea4"),
              bea = cards.add("Bea4", {"FC"}, 90), cid = addCardNeeding("Cid4", "Nobody4"),
              dan = addCardNeeding("Dan4", "Eva4");
  cards.add("Eva4", {"FC"}, 10);
  cards.lineUp({{"26", keeper}, {"12", ann}, {"14", cid}, {"4", dan}}, {{"27", bea}});
  const LineUpEditor edit;
  const PartnerLinks links(edit);
  const auto of = [&](const Value& pcid) { return links.of(CardModel::owned(pcid)); };
  EXPECT_EQ(of(dan).number, 1);
  EXPECT_FALSE(of(dan).isActive);
  EXPECT_TRUE(of(dan).canBeActivated);
  EXPECT_EQ(of(dan).inWords, "needs Eva4 A");
  EXPECT_EQ(of(ann).number, 2);
  EXPECT_TRUE(of(ann).isActive) << "a partner on the bench must count";
  EXPECT_THAT(of(ann).wantedBy, ElementsAre(4));
  EXPECT_EQ(of(ann).inWords, "with Bea4 A");
  EXPECT_FALSE(of(cid).canBeActivated);
  EXPECT_THAT(of(cid).inWords, EndsWith("(not owned)"));
  EXPECT_EQ(of(keeper).number, 4);
  EXPECT_EQ(of(bea).number, 0);
  EXPECT_EQ(of(bea).inWords, "partner of Ann4");
  EXPECT_THAT(of(bea).wantedBy, ElementsAre(2));
  EXPECT_THAT(of(cid).wantedBy, IsEmpty());
}

}  // namespace
}  // namespace club::team
