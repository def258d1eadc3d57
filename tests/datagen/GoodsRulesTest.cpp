// Rules of rewards and offers: boxes are worth their price, prices and targets rise, draws contain
// footballers, and no purchase returns more diamonds than its price.
#include <gmock/gmock.h>

#include <algorithm>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <utility>

#include "datagen/Tables.h"
#include "rules/TableConstants.h"

namespace club::datagen {
namespace {

// Values in diamonds: the price in the mall, or the effort to win the item
const std::map<std::string, double, std::less<>> worthOfAmounts = {
    {"d", 1}, {"m", 3e-5}, {"sp", 0.6}, {"fp", 0.1}, {"sd", 1.2}, {"bs", 1000}, {"pp", 0.6}};
const std::map<std::string, double, std::less<>> worthOfItems = {
    {"1", 50},      {"2", 2},     {"10", 30},    {"1001", 0.4},  {"1002", 1.7},
    {"1003", 8.33}, {"1004", 25}, {"2001", 200}, {"2002", 2000},
};
constexpr double worthOfFragment = 15, worthOfPiece = 20;
constexpr double worthOfCards[] = {0, 5, 20, 80, 400, 1800, 8000, 30000};  // by quality
constexpr double worthOfMedals[] = {0, 50, 200, 600};

int qualityOf(const std::string& cardId) { return cardId.back() - '0'; }

double worth(const Value& contents);

double worthOfItem(const std::string& id) {
  if (const auto known = worthOfItems.find(id); known != worthOfItems.end()) return known->second;
  const Value item = tables()["Item"][id];
  const Value boxes = item["itemContent"];
  double sum = 0;
  for (const Value& key : boxes.items()) sum += worth(tables()["ItemContent"][key]["contents"]);
  if (item["newItem"].num() == ProbabilityType::Must || boxes.size() == 0) return sum;
  return sum / static_cast<double>(boxes.size());
}

double worth(const Value& contents) {
  double sum = 0;
  for (const auto& [kind, amount] : contents.entries())
    if (const auto known = worthOfAmounts.find(kind.text()); known != worthOfAmounts.end())
      sum += known->second * amount.num();
  const auto add = [&](const char* list, auto worthOfOne) {
    for (const Value& entry : contents[list].items())
      sum += worthOfOne(entry["id"].text()) * entry["num"].num();
  };
  add("item", worthOfItem);
  add("card", [](const std::string& id) { return worthOfCards[qualityOf(id)]; });
  add("cardPiece", [](const std::string&) { return worthOfFragment; });
  add("eqs",
      [](const std::string& id) { return worthOfPiece * tables()["Equipment"][id]["pieceNum"].num(); });
  add("equipPiece", [](const std::string&) { return worthOfPiece; });
  add("medal", [](const std::string& id) { return worthOfMedals[id.front() - '0']; });
  return sum;
}

// Returns the highest number of diamonds that the contents can bring.
double diamondsIn(const Value& contents) {
  double sum = contents["d"].num();
  for (const Value& entry : contents["item"].items()) {
    const Value item = tables()["Item"][entry["id"]];
    double all = 0, best = 0;
    for (const Value& key : item["itemContent"].items()) {
      const double inside = diamondsIn(tables()["ItemContent"][key]["contents"]);
      all += inside;
      best = std::max(best, inside);
    }
    sum += entry["num"].num() * (item["newItem"].num() == ProbabilityType::Must ? all : best);
  }
  return sum;
}

void expectWorth(const std::string& place, double price, const Value& contents, double least, double most) {
  const double value = worth(contents);
  EXPECT_GE(value, price * least) << place << " is too dear";
  EXPECT_LE(value, price * most) << place << " is too cheap";
  EXPECT_LT(diamondsIn(contents), price) << place << " returns more diamonds than its price";
}

// Checks that `member` never falls from row to row.
void expectRising(const char* table, const char* member, double least = 0) {
  double before = -1;
  visit(table, member, [&](const std::string& place, const Value& value) {
    EXPECT_GE(value.num(), before + least) << table << ' ' << place;
    before = value.num();
  });
}

// ---- items and boxes

bool opens(const std::string& itemId, std::set<std::string> within) {
  if (!within.insert(itemId).second) return false;
  for (const Value& key : tables()["Item"][itemId]["itemContent"].items())
    for (const Value& entry : tables()["ItemContent"][key]["contents"]["item"].items())
      if (!opens(entry["id"].text(), within)) return false;
  return true;
}

TEST(RewardsAndOffers, EveryBoxHasContents) {
  std::set<std::string> used;
  for (const auto& [id, item] : tables()["Item"].entries()) {
    const bool isBox = item["itemContent"].size() > 0;
    EXPECT_EQ(item["usage"].num(), isBox) << "Item " << id.text();
    EXPECT_EQ(item["newItem"].num() != 0, isBox) << "Item " << id.text();
    EXPECT_TRUE(opens(id.text(), {})) << "Item " << id.text() << " contains itself";
    EXPECT_EQ(item["letterturnID"].num(), item["name"].text().front() - 'A' + 1) << "Item " << id.text();
    for (const Value& key : item["itemContent"].items()) used.insert(key.text());
  }
  for (const auto& [id, content] : tables()["ItemContent"].entries()) {
    EXPECT_TRUE(used.contains(id.text())) << "no box contains ItemContent " << id.text();
    EXPECT_GT(worth(content["contents"]), 0) << "ItemContent " << id.text() << " is empty";
  }
}

// A red packet or a slot of the lucky wheel has one reward: its kind, and its id if the kind has ids.
bool isGift(const std::string& kind, const std::string& id) {
  static const std::map<std::string, const char*> catalogues = {{"equipPiece", "Equipment"},
                                                                {"eqs", "Equipment"},
                                                                {"cardPiece", "CardPiece"},
                                                                {"item", "Item"},
                                                                {"coupon", "Coupon"}};
  if (const auto found = catalogues.find(kind); found != catalogues.end())
    return tables()[found->second].has(id);
  if (kind == "pasterPiece") return id == "1" || id == "2" || id == "3";
  return (kind == "d" || kind == "m" || kind == "sp") && id.empty();
}

TEST(RewardsAndOffers, RedPacketsAndTheLuckyWheelOfferOnlyExistingItems) {
  for (const auto& [id, packet] : tables()["RedPacket"].entries()) {
    EXPECT_TRUE(isGift(packet["contentType"].text(), packet["content"].text())) << "RedPacket " << id.text();
    EXPECT_GE(packet["contentAmount"].num(), packet["getNumber"].num()) << "RedPacket " << id.text();
  }
  for (const auto& [id, slot] : tables()["LuckWheelnumerical"].entries()) {
    const bool anyPlayer = slot["type"].text() == "cardPiece" && slot["itemID"].text().empty();
    EXPECT_TRUE(anyPlayer || isGift(slot["type"].text(), slot["itemID"].text()))
        << "LuckWheelnumerical " << id.text();
    EXPECT_EQ(slot["limit"].size(), slot["probabilty"].size()) << "LuckWheelnumerical " << id.text();
  }
}

TEST(RewardsAndOffers, AllEquipmentCanBeObtained) {
  std::set<std::string> sources;
  const auto take = [&](const std::string&, const Value& id) { sources.insert(id.text()); };
  visit("EquipFromQuest", "@", take);
  visit("ItemContent", "contents.eqs.*.id", take);
  visit("GuildChallengeTeam", "eqsID.*", take);
  std::set<std::string> missing;
  visit("Card", "equipBase.*.*.eid", [&](const std::string&, const Value& id) {
    if (!sources.contains(id.text())) missing.insert(id.text());
  });
  for (const std::string& id : missing)
    ADD_FAILURE() << "Equipment " << id << " is needed but can't be obtained";
}

// ---- shops

TEST(RewardsAndOffers, TournamentMedalsNameTheArenaAsTheirSource) {
  const Value league = tables()["LevelLimit"]["arena"]["function"];
  for (int medal = CommonConstants::SilverMedalId; medal <= CommonConstants::PlatinumMedalId; ++medal)
    EXPECT_EQ(tables().row("Item", medal)["access"], league) << medal;
}

TEST(RewardsAndOffers, EachBadgeOfferNamesTheSkillThatItsBadgeImproves) {
  const std::map<std::string, const char*> attributes = {{"Guided Pass", "pass"},
                                                         {"Precise Shot", "shoot"},
                                                         {"Magic Dribbler", "dribble"},
                                                         {"Tackle Master", "steal"},
                                                         {"Block Master", "intercept"},
                                                         {"Goalline Technique", "goalkeeping"},
                                                         {"Anticipation", "anticipation"},
                                                         {"Communication", "commanding"},
                                                         {"Mentality Fortification", "composure"},
                                                         {"Attack Initiation", "launching"}};
  int sold = 0;
  for (const auto& [id, offer] : tables()["PeakStore"].entries()) {
    const Value medal = offer["contents"]["medal"][0]["id"];
    if (medal.isAbsent()) continue;
    const std::string name = offer["name"].text(), skill = name.substr(name.find(": ") + 2);
    EXPECT_TRUE(tables()["Medal"][medal]["medalBaseType"].has(attributes.at(skill))) << name;
    ++sold;
  }
  EXPECT_EQ(sold, 30);
}

// The few fragments of an honour reward are of no use alone.
TEST(RewardsAndOffers, FragmentsGrantedForHonoursCanAlsoBeWonOnSponsorTours) {
  for (const auto& [level, row] : tables()["HonorReward"].entries())
    for (const Value& pieces : row["contents"]["cardPiece"].items()) {
      const auto brings = [&](const Value::Entry& reward) {
        return reward.value["contents"]["cardPiece"][0]["id"] == pieces["id"];
      };
      const Value tours = tables()["SponsorBaseReward"];
      if (tables()["Card"].has(pieces["id"].text()))
        EXPECT_TRUE(std::ranges::any_of(tours.entriesView(), brings)) << pieces["id"].text();
    }
}

TEST(RewardsAndOffers, NoOfferCostsMuchMoreThanItsContentsAreWorth) {
  for (const auto& [id, row] : tables()["Mall"].entries())
    if (row["bagLimit"].num() == 0)
      expectWorth("Mall " + id.text(), row["price"][0].num(), row["contents"], 0.8, 1.2);
  for (const auto& [level, row] : tables()["VIPBag"].entries())
    expectWorth("VIPBag " + level.text(), row["cost"].num(), row["contents"], 1.3, 3);
  constexpr int monthCardDays = 30;
  for (const auto& [id, row] : tables()["PayItem"].entries()) {
    EXPECT_EQ(row["diamondCal"].num(), 7.5 * row["fee"].num()) << "PayItem " << id.text();
    EXPECT_GT(row["fakeFee"].num(), row["fee"].num()) << "PayItem " << id.text();
    if (!row["setSpecial"].text().empty()) continue;
    const int days = row["picIndex"].text() == "m900_1" ? monthCardDays : 1;
    EXPECT_GE(worth(row["contents"]) * days, row["diamondCal"].num())
        << "PayItem " << id.text() << " is too dear";
  }
}

TEST(RewardsAndOffers, HigherGradeBoxesAreWorthMore) {
  const std::vector<std::vector<int>> families = {
      {1301, 1401, 1501, 1601},     {20001, 20002, 20003, 20004, 20005, 20006, 20007},
      {20011, 20012, 20013, 20016}, {3001, 3002, 3003, 3004, 3005},
      {30001, 30004, 30007},        {4021, 4022, 4023}};
  for (const auto& family : families)
    for (size_t i = 1; i < family.size(); ++i)
      EXPECT_GT(worthOfItem(std::to_string(family[i])), worthOfItem(std::to_string(family[i - 1])))
          << family[i];
}

TEST(RewardsAndOffers, VipDescriptionsStateTheCorrectBettingLimit) {
  for (const auto& [band, row] : tables()["QuizLotteryLimit"].entries()) {
    const Value level = row["vipLevelLimit"][0], limit = row["quizPrice"].num() / 1e6;
    if (level.num() == 0) continue;
    EXPECT_THAT(tables()["VIP"][level.num()]["desc"].text(),
                testing::HasSubstr("Bet up to " + limit.text() + "M money"));
  }
}

TEST(RewardsAndOffers, EachVipLevelOffersMoreThanTheLevelBelow) {
  for (const char* member : {"cumDiamond", "sweepItem", "buyEnergy"}) expectRising("VIP", member, 1);
  for (const char* member :
       {"skillUp", "leagueMatches", "leagueBuys", "stageResets", "transferRefreshes", "wheelTurns"})
    expectRising("VIP", member);
  expectRising("VIPBag", "cost", 1);
  const Value levels = tables()["VIP"];
  for (size_t level = 0; level < levels.size(); ++level) {
    const Value row = levels[level];
    EXPECT_EQ(row["vipLv"].num(), level);
    for (const auto& [member, before, after] :
         {std::tuple{"sweepItem", "Collect ", " rush tickets"},
          {"buyEnergy", "Buy energy ", " times"},
          {"leagueMatches", "Play ", " more league match"},
          {"leagueBuys", "buy ", "."},
          {"stageResets", "Reset each story stage ", " times"},
          {"transferRefreshes", "Refresh the transfer market ", " times"},
          {"wheelTurns", "Turn the lucky wheel ", " times"}}) {
      if (std::string_view(member) != "buyEnergy" && row[member] == levels[0][member]) continue;
      EXPECT_NE(row["desc"].text().find(before + row[member].text() + after), std::string::npos)
          << "the page must show the real numbers: " << level << ' ' << member;
    }
  }
}

// ---- draws

bool drawable(const Value& card) { return card["valid"].num() == 1 && card["packageWeight"].num() > 0; }

TEST(RewardsAndOffers, DrawsAdvertiseOnlyFootballersWhoCanBeDrawn) {
  std::set<std::string> qualities;
  for (const auto& [id, card] : tables()["Card"].entries())
    if (drawable(card)) qualities.insert(card["quality"].text());
  const auto expectDrawable = [&](const std::string& place, const Value& ids) {
    EXPECT_TRUE(ids.isList() || ids.text().empty()) << place << " must be a list";
    for (const Value& id : ids.items())
      EXPECT_TRUE(drawable(tables()["Card"][id])) << place << ": " << id.text();
  };
  for (const char* table : {"Gacha", "GachaStepUp", "FriendGacha"}) {
    for (const auto& [kind, row] : tables()[table].entries()) {
      for (const char* member : {"cardDisplay", "probUpCard", "mustGet"})
        expectDrawable(kind.text() + ' ' + member, row[member]);
      for (const auto& [quality, weight] : row["cardRand"].entries())
        EXPECT_TRUE(qualities.contains(quality.text())) << kind.text() << " quality " << quality.text();
    }
  }
  for (const auto& [kind, row] : tables()["GachaStepUp"].entries()) {
    for (const std::string step : {"1", "2", "3"}) {
      const std::string place = kind.text() + " step " + step;
      const Value detail = row["GachaDetail" + step];
      expectDrawable(place, row["probUpCard" + step]);
      expectDrawable(place, row["mustGet" + step]);
      expectDrawable(place, detail["cardPool"]);
      for (const Value& quality : detail["cardRand"].items())
        EXPECT_TRUE(qualities.contains(quality.text())) << place << " quality " << quality.text();
      double cards = 0;
      for (const auto& [pool, count] : row["Gacha" + step].entries()) cards += count.num();
      EXPECT_EQ(cards, row["cardNumber"][std::stoul(step) - 1].num()) << place;
    }
  }
}

// Otherwise a player with tickets would pay diamonds at some steps without being asked.
TEST(RewardsAndOffers, AStepUpDrawAcceptsTicketsEitherAtEveryStepOrAtNone) {
  for (const auto& [kind, row] : tables()["GachaStepUp"].entries())
    for (const Value& tickets : row["itemUse"].items())
      EXPECT_EQ(tickets.text() == "0", kind.text() == "B2") << kind.text();
}

// ---- tasks and honours

TEST(RewardsAndOffers, EveryTaskHasARewardAndAValidTarget) {
  std::set<std::string> stages;
  visit("QuestBase", "questList.*", [&](const std::string&, const Value& id) { stages.insert(id.text()); });
  // Last order and target of each chain
  std::map<std::pair<double, double>, std::pair<double, double>> chains;
  for (const auto& [id, task] : tables()["SystemReward"].entries()) {
    const std::string condition = task["condition"].text(), place = "SystemReward " + id.text();
    EXPECT_GT(worth(task["contents"]), 0) << place;
    if (task["type"].num() == RewardTaskType::Clearance) {
      EXPECT_TRUE(stages.contains(condition)) << place << ": no stage " << condition;
    } else if (task["type"].num() == RewardTaskType::StrengthenPlayer) {
      EXPECT_TRUE(tables()["Card"].has(condition.substr(0, condition.find('=')))) << place;
      EXPECT_GT(std::stoi(condition.substr(condition.find('=') + 1)), 0) << place;
    } else {
      EXPECT_TRUE(task["condition"].isNumber() && task["condition"].num() > 0) << place;
    }
    if (task["arrangement"].num() != 1) continue;
    auto& [order, target] = chains[{task["class"].num(), task["order1"].num()}];
    EXPECT_GT(task["order2"].num(), order) << place << " must come later in its chain";
    if (task["condition"].isNumber())
      EXPECT_GT(task["condition"].num(), target) << place << " is easier than before";
    order = task["order2"].num();
    target = task["condition"].num();
  }
  for (const int named : {601, 702, 3001}) EXPECT_TRUE(tables()["SystemReward"].has(std::to_string(named)));
  for (int rookie = 2301; rookie <= 2315; ++rookie)
    EXPECT_TRUE(tables()["SystemReward"].has(std::to_string(rookie))) << rookie;
}

TEST(RewardsAndOffers, TheCarnivalHasEnoughTasksForItsFinalReward) {
  double last = 0;
  visit("BeginnerCarnivalTotalReward", "condition",
        [&](const std::string&, const Value& tasks) { last = tasks.num(); });
  EXPECT_GE(static_cast<double>(tables()["BeginnerCarnival"].size()), last);
  for (const auto& [id, task] : tables()["BeginnerCarnival"].entries()) {
    EXPECT_EQ(std::stoi(id.text()) / 100, task["type"].num()) << id.text();
    if (task["type"].num() == 1)
      EXPECT_TRUE(tables()["QuestBase"][task["condition"]].has("questList")) << id.text();
  }
}

TEST(RewardsAndOffers, APlayerWithEveryHonourReachesTheHighestAchievementLevel) {
  constexpr int firstWithoutStages = 104, lastWithoutStages = 106;  // chapters without matches
  double points = 0;
  std::map<std::string, std::string> lastOf;
  for (const auto& [id, honour] : tables()["Honor"].entries()) {
    const std::string chain = honour["type"].text();
    const int number = std::stoi(id.text());
    EXPECT_EQ(number, honour["type"].num() * 100 + honour["order"].num()) << "Honor " << id.text();
    EXPECT_FALSE(lastOf.contains(chain)) << "Honor " << id.text() << " comes after the last of its chain";
    if (honour["lastHonor"].num() == 1) lastOf[chain] = id.text();
    if (number < firstWithoutStages || number > lastWithoutStages) points += honour["honorPoint"].num();
  }
  for (const auto& [chain, row] : tables()["HonorBase"].entries())
    EXPECT_TRUE(lastOf.contains(chain.text())) << "chain " << chain.text() << " has no end";
  EXPECT_GE(points, tables()["HonorLevel"]["100"]["cumHonorPoint"].num());
  EXPECT_GE(static_cast<double>(tables()["Letter"].size()), tables()["Honor"]["205"]["condition"].num());
}

// ---- sponsors and rank bands

TEST(RewardsAndOffers, PayPerWinSponsorsOvertakeAFixedFeeBetweenSevenAndTenWins) {
  double before = 0;
  for (const auto& [level, offers] : tables()["SponsorLvl"].entries()) {
    for (const char* number : {"1", "2"})
      EXPECT_EQ(offers[number], tables()["Sponsor"][offers[number]["ID"].text()])
          << "SponsorLvl " << level.text();
    EXPECT_EQ(offers["1"]["type"].num(), SponsorType::PAY_IN_FULL);
    EXPECT_EQ(offers["2"]["type"].num(), SponsorType::PAY_PER_WIN);
    EXPECT_GT(offers["1"]["reward"].num(), before) << "SponsorLvl " << level.text();
    before = offers["1"]["reward"].num();
    // The first offer pays a fee, the second pays for wins. Both are equal at 7 to 10 wins, so neither is
    // always better.
    const double wins = offers["1"]["reward"].num() / offers["2"]["reward"].num();
    EXPECT_TRUE(wins > 7 && wins < 10)
        << "SponsorLvl " << level.text() << ": both offers are equal at " << wins << " wins";
  }
}

TEST(RewardsAndOffers, WorldBossRewardsCoverEveryRank) {
  for (const char* table : {"WorldBossSeverRank", "WorldBossSingleRank"}) {
    double next = 1;
    for (int band = 1; band <= static_cast<int>(tables()[table].size()); ++band) {
      const Value row = tables()[table][std::to_string(band)];
      const bool isLast = band == static_cast<int>(tables()[table].size());
      EXPECT_EQ(row["rankTop"].num(), next) << table << ' ' << band;
      EXPECT_EQ(row["rankDown"].num() == 0, isLast) << table << ' ' << band;
      EXPECT_GT(row["rankScore"].num(), 0) << table << ' ' << band;
      next = row["rankDown"].num() + 1;
    }
  }
}

TEST(RewardsAndOffers, HigherDailyScoresEarnMorePeakPoints) {
  const Value rows = tables()["PeakRewardNum"];
  for (size_t i = 1; i < rows.size(); ++i)
    for (const char* member : {"peakCountReward", "peakPoint"})
      EXPECT_LT(rows[i][member].num(), rows[i - 1][member].num()) << "PeakRewardNum " << i << ' ' << member;
}

}  // namespace
}  // namespace club::datagen
