// The stages of the story, with their opponents and rewards
#include <algorithm>
#include <cmath>

#include "datagen/opponents/Tables.h"
#include "libs/Text.h"
#include "rules/GameRules.h"
#include "rules/TableConstants.h"
#include "sides/Strength.h"

namespace club::datagen {
using namespace sides;

namespace {

constexpr int chaptersPerCountry = 6, chaptersPerQuality = 3;

struct Chapter {
  // Power of the chapter's last opponent
  int power;
  int skillLv;
};
// With the equipment available by then, a well-trained team has a power of about 10,500 when chapter 10 begins, and
// 20,000 when chapter 13 begins. Much stronger opponents would stop the club for months.
constexpr Chapter chapters[chapterCount] = {
    {820, 0},    {1150, 1},   {1650, 2},    {2150, 4},    {2900, 6},    {4300, 7},    {6300, 8},
    {8000, 9},   {10000, 11}, {12500, 12},  {16500, 13},  {22000, 15},  {30000, 16},  {41000, 17},
    {56000, 19}, {76000, 20}, {100000, 22}, {130000, 24}, {170000, 26}, {210000, 28},
};
constexpr int easyStages = 3, easyPower = 132;
// The first chapter's other opponents start just above this power. By then, rewards and training have raised
// a new club's power from 610 to about 950.
constexpr int powerAfterEasyStages = 530;

constexpr struct {
  const char *code, *name;
} countries[] = {{QuestCountryType::Portugal, "Portugal"},
                 {QuestCountryType::Netherlands, "Netherlands"},
                 {QuestCountryType::France, "France"},
                 {QuestCountryType::Italy, "Italy"}};

struct Competition {
  char letter;
  int nature;
  const char* round;
};
constexpr Competition league = {' ', QuestNatureType::LEAGUE, "Matchday"};
constexpr Competition cups[] = {
    {'S', QuestNatureType::SUPER_CUP, "Super Cup"},
    {'N', QuestNatureType::NORMAL_CUP, "Cup Round"},
    {'E', QuestNatureType::SMALL_EAR_CUP, "Shield Round"},
    {'B', QuestNatureType::BIG_EAR_CUP, "Crown Round"},
};

struct Round {
  Competition competition;
  std::string number;
  std::string name(const char* separator) const {
    return competition.round + (competition.nature == QuestNatureType::SUPER_CUP ? "" : separator + number);
  }
};

constexpr const char* kickoffTimes[] = {"20:00", "17:00", "15:00"};
constexpr int summerEnds = 8, summerBegins = 26;  // matchdays
constexpr double wetChance = 0.25;

// Ids of the items that a stage drops
struct Items {
  const char *single, *several;
};
constexpr Items items[] = {{"1002", "1001"}, {"1002", "1001"}, {"1003", "1002"},
                           {"1003", "1002"}, {"1004", "1003"}, {"1004", "1003"}};
constexpr int bestDrop = static_cast<int>(std::size(items));

constexpr int energy = 10, energyOfLoss = 2;
constexpr int standardConditions = 2, specialCondition = 1;

struct Stage {
  int chapter, number, stageCount;
  std::string opponent;
  Round round;
  std::string weather;
  int ground;  // from `match::Ground`
  Value special;
  std::string chapterId() const { return "Q" + std::to_string(chapter); }
  std::string id() const { return chapterId() + twoDigits(number); }
  int country() const { return (chapter - 1) / chaptersPerCountry; }
  int season() const { return (chapter - 1) % chaptersPerCountry + 1; }
};

Round roundOf(const std::string& text) {
  for (const Competition& cup : cups)
    if (text.front() == cup.letter) return {cup, text.substr(1)};
  return {league, text};
}

std::vector<Stage> stagesOf(const Value& story) {
  std::vector<Stage> stages;
  for (int chapter = 1; chapter <= chapterCount; ++chapter) {
    const Value source = story["Q" + std::to_string(chapter)], special = source["special"];
    const auto rounds = words(source["rounds"]), opponents = words(source["clubs"]);
    const std::string grounds = source["grounds"].text();
    const int stageCount = static_cast<int>(rounds.size());
    for (int index = 1; index <= stageCount; ++index)
      stages.push_back({chapter, index, stageCount, opponents.at(index - 1), roundOf(rounds[index - 1]),
                        source["weather"].text(),
                        // away, home and neutral, in the order of `match::Ground`
                        static_cast<int>(std::string_view("ahn").find(grounds.at(index - 1))),
                        special["place"].num() == index ? special : Value()});
  }
  return stages;
}

double powerOfStage(const Stage& stage) {
  const bool isFirstChapter = stage.chapter == 1;
  if (isFirstChapter && stage.number <= easyStages) return easyPower;
  const double startPower = isFirstChapter ? powerAfterEasyStages : chapters[stage.chapter - 2].power;
  const int skippedStages = isFirstChapter ? easyStages : 0;
  const double progress =
      static_cast<double>(stage.number - skippedStages) / (stage.stageCount - skippedStages);
  return startPower * std::pow(chapters[stage.chapter - 1].power / startPower, progress);
}

Strength strengthOf(const Stage& stage) {
  const int skillNumber = stage.country() + 1, skillLv = chapters[stage.chapter - 1].skillLv;
  return {difficultyFor(powerOfStage(stage), skillNumber, skillLv), skillNumber, skillLv};
}

std::string weatherOf(const Stage& stage, const std::string& kickoff, Rng& rng) {
  // Draws both even if the weather is fixed, so that fixing it doesn't change the weather of later stages.
  const bool isWet = rng.coin(wetChance), isCold = rng.coin(0.5);
  if (!stage.weather.empty()) return stage.weather;
  const int matchday = std::stoi(stage.round.number);
  const bool isSummer =
      stage.round.competition.nature == league.nature && (matchday <= summerEnds || matchday >= summerBegins);
  const bool canSnow = !isSummer && stage.country() > 0;
  if (isWet) return canSnow && isCold ? "Snow" : "Rain";
  return std::string(isSummer ? "Summer" : "Winter") + (kickoff == kickoffTimes[0] ? "Night" : "Sunny");
}

class Equipment {
 public:
  Equipment(const World& world, Rng& rng) {
    for (const EquipmentKind& equipment : world.equipment) kinds_.push_back(equipment.kind);
    shuffle(rng, kinds_);
  }
  Value next(int quality) {
    return Value::list({std::to_string(quality) + kinds_[next_++ % kinds_.size()], 100});
  }

 private:
  std::vector<std::string> kinds_;
  size_t next_ = 0;
};

// An item has a list of possible counts, and their chances in percent.
Value dropsOf(int chapter, Equipment& equipment) {
  const int quality = std::min((chapter - 1) / chaptersPerQuality + 1, bestDrop);
  const Value whole = Value::list({equipment.next(quality), equipment.next(quality)});
  const Value pieces = Value::list();
  if (quality > 1) pieces.push(whole[0].clone());
  const auto& [single, several] = items[quality - 1];
  return {{"fix", {{"exp", energy + 2 * (quality - 1)}}},
          {"Rand1", {{"eqs", whole}, {"equipPiece", pieces}}},
          {"Rand2",
           {{"item", Value::list({Value::list({single, Value::list({1}), Value::list({100})}),
                                  Value::list({several, Value::list({5, 6}), Value::list({50, 50})})})}}},
          {"Rand4", Value::record()}};
}

using Members = std::initializer_list<std::pair<const char*, Value>>;

void add(const Value& row, Members members) {
  for (const auto& [name, value] : members) row.set(name, value);
}

void addOpponent(const Value& row, const Stage& stage, const Value& teams) {
  const Strength strength = strengthOf(stage);
  add(row, {{"teamID", stage.opponent},
            {"teamName", teams[stage.opponent]["teamName"]},
            {"settingID", stage.opponent},
            {"power", teamPower(strength)},
            {"difficulty", strength.difficulty},
            {"skillLv", strength.skillLv},
            {"skillNumber", strength.skillNumber}});
}

void addConditions(const Value& row, const Value& special) {
  const bool hasSpecialCondition = !special.isAbsent();
  add(row, {{"passEnergy", energy},
            {"failEnergy", energyOfLoss},
            {"limit", story::dailyAttemptsPerStage},
            {"special", hasSpecialCondition ? specialCondition : standardConditions},
            {"specialPass", hasSpecialCondition ? special["text"] : ""},
            {"showInfo", hasSpecialCondition ? special["text"] : "Win the match to pass."},
            {"passCondition", ""},
            {"starCondition", Value::record()},
            {"questCondition", hasSpecialCondition ? special["condition"] : Value::record()}});
}

void addOccasion(const Value& row, const Stage& stage, Rng& rng) {
  const std::string kickoff = kickoffTimes[(stage.number - 1) % std::size(kickoffTimes)];
  add(row, {{"home", stage.ground},
            {"weather", weatherOf(stage, kickoff, rng)},
            {"kickoffTime", kickoff},
            {"stadiumName", ""},
            {"questCountry", countries[stage.country()].code},
            {"questNature", std::to_string(stage.round.competition.nature)},
            {"questRound", stage.round.number}});
}

}  // namespace

Value makeStageTable(World& world, Rng& rng) {
  const Value teams = world.table("TeamTotal");
  Equipment equipment(world, rng);
  Value table = Value::record();
  std::string previousId;
  for (const Stage& stage : stagesOf(world.list("Story"))) {
    const std::string id = stage.id(), season = std::to_string(stage.season());
    const auto& [countryCode, countryName] = countries[stage.country()];
    const Value row = {
        {"questID", id},
        {"journeyID", stage.chapterId()},
        {"questNumber", std::to_string(stage.chapter) + '-' + std::to_string(stage.number)},
        {"questName", std::string(countryCode) + " Season" + season + ' ' + stage.round.name("")},
        {"fullName",
         std::string(countryName) + ", season " + season + ", " + toLowerCase(stage.round.name(" "))},
        {"preID", previousId},
        {"nextID", ""}};
    addOpponent(row, stage, teams);
    addConditions(row, stage.special);
    addOccasion(row, stage, rng);
    add(row, {{"questDesc", ""}, {"questPic", ""}, {"attribute", ""}});
    row.set("itemDrop", dropsOf(stage.chapter, equipment));
    table.set(id, row);
    if (!previousId.empty()) table[previousId].set("nextID", id);
    previousId = id;
  }
  return table;
}

}  // namespace club::datagen
