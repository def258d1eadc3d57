// Visits to the game's modes, as the player sees them. Each file in visits/ contains steps after ">", and the
// resulting toasts and page after each step. So every change to an offer, a warning, a price or a text
// changes one of these pages. Choices are in brackets. Their numbers and the bars at the bottom are left out,
// because they change with every new button.
//
//   > open ui/controllers/ladder/LadderMainCtrl       a screen or dialog, by its path,
//   > open ui/controllers/activity/ActivityCtrl ["Sign"]      and with arguments
//   > tap challengeBtn                                an object, or its place in a list: "crests/0"
//   > write nameInput Ann
//   > back                                            the back key
//   > back > tap btnShop                              several steps, but only the last page
//   > wait 3600                                       seconds
//   > bars                                            shows the bars at the bottom
//   > has {"d": 10}                                   changes the club's profile,
//   > knows ladder {"rank": 3}                        or other data on the server
//   > next ladder/refresh {"list": []}                the server's next reply to this request,
//   > refuses ladder/refresh Come back later.         or its refusal
//
// With VISITS=write, the test updates the files. Then `git diff` shows what has changed for the player.
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <optional>

#include "bots/HiddenCostDetector.h"
#include "bots/Pilot.h"
#include "host/Graphics.h"
#include "host/Stage.h"
#include "libs/Debug.h"
#include "libs/Json.h"
#include "libs/Text.h"
#include "support/TimeZone.h"
#include "terminal/Lists.h"
#include "terminal/PageReader.h"
#include "terminal/Terminal.h"
#include "terminal/TrialClient.h"
#include "tessel/StoreKeys.h"
#include "trial/FixedStartDate.h"
#include "trial/TemporaryFolder.h"

namespace club::terminal {

using namespace bots;

namespace {

constexpr const char* folder = PROJECT_DIR "/tests/terminal/visits";
constexpr double answered = 1.5;  // s, enough for all effects of a touch
constexpr int refusal = 5;        // an error code without a special meaning
constexpr double glance = 0.25;   // s, short enough to see every toast

// Replaces the given parts of a record.
void merge(const Value& into, const Value& given) {
  for (const auto& [key, value] : given.entries())
    if (value.isRecord() && into[key].isRecord())
      merge(into[key], value);
    else
      into.set(key, value);
}

Args argumentsIn(const std::string& list) {
  Args args;
  for (const Value& each : parseJson(list).items()) args.push_back(each);
  return args;
}

Sheet pageInSight() {
  expandLists(stage().root());
  Page page = pageOf(stage().root());
  for (Entry* entry : entriesOf(page))
    for (Choice& choice : entry->choices) {
      Cell& label = choice.label;
      EXPECT_TRUE(label.hasName() || label.note.empty()) << choice.key << " has no name";
      if (label.isEmpty())
        choice.number = entry->number = "[]";
      else
        label.text = '[' + nameIn(label), label.caption.clear();
      std::string& end = !choice.value.empty() ? choice.value : label.note.empty() ? label.text : label.note;
      if (!end.empty()) end += ']';
    }
  return layOut(std::move(page), {.rows = 1000, .columns = 110});
}

class Visitor {
 public:
  explicit Visitor(int level)
      : client_(level, {.folder = files_.path, .contentFolder = PROJECT_DIR}, {.date = fixedStartDate}) {
    pilot_.logIn();
    pilot_.wait(answered);
    markTutorialFinished(stored::PlayerGuide.get());
    prices_.recordBeforeTouch();  // the account has been loaded
  }
  ~Visitor() {
    checkPrices();
    EXPECT_EQ(join(watch_.errors, "\n"), "");
  }

  // Returns the new page, or "" if only the server has changed.
  std::string take(const std::string& step) {
    const size_t space = std::min(step.find(' '), step.size());
    const std::string verb = step.substr(0, space), rest = trim(step.substr(space));
    const size_t end = std::min(rest.find(' '), rest.size());
    const std::string what = rest.substr(0, end), how = trim(rest.substr(end));

    if (verb == "has") {
      checkPrices();
      for (const Value& profile : {client_.clubInfo, stored::PlayerInfo.get()})
        merge(profile, parseJson(rest));
      prices_.recordBeforeTouch();
      return "";
    }
    if (verb == "knows") return merge(client_.clubState, {{what, parseJson(how)}}), "";
    if (verb == "next") return client_.server.once(what, {.val = parseJson(how)}), "";
    if (verb == "refuses") return client_.server.once(what, {.val = how, .code = refusal}), "";

    if (verb == "open")
      open(what, argumentsIn(how));
    else if (verb == "tap")
      pilot_.tap(touchedName_ = what);
    else if (verb == "write")
      pilot_.write(touchedName_ = what, how);
    else if (verb == "back")
      client_.host.pressBackKey();
    else if (verb == "wait")
      pilot_.wait(std::stod(what));
    else if (verb == "bars")
      return join(pageInSight().bars, "\n") + '\n';
    else
      ADD_FAILURE() << "no such step: " << step;
    const std::string said = sayings();
    return said + join(pageInSight().lines, "\n") + '\n';
  }

 private:
  TemporaryFolder files_;
  ErrorCollector watch_;
  TrialClient client_;
  HiddenCostDetector prices_{client_.clubState};
  std::string touchedName_, touched_;  // the last touched object, and a description with its page
  Pilot pilot_{client_.host, [this](const std::string& told) { touches(told); }};
  std::vector<std::shared_ptr<Node>> toasts_;  // already recorded

  // The game must have shown every payment and gain of a touch before the next touch.
  void checkPrices() {
    EXPECT_EQ(prices_.takeHiddenBalanceChanges(), "") << "by the touch below\n" << touched_;
  }
  void touches(const std::string& told) {
    checkPrices();
    touched_ = told;
    prices_.recordBeforeTouch(pilot_.touchableView(touchedName_).get());
  }

  // Collects short messages until the effects of a touch are over
  std::string sayings() {
    std::string said;
    for (double left = answered; left > 0; left -= glance) {
      pilot_.wait(glance);
      prices_.recordAfterTouch();
      for (const auto& layer : stage().root().children()) {
        const auto toast = layer->isVisible() ? layer->find("toastText") : nullptr;
        if (!toast || std::ranges::count(toasts_, toast)) continue;
        toasts_.push_back(toast);
        said += "\"" + static_cast<const Text&>(*toast).text() + "\"\n";
      }
    }
    return said;
  }
};

// The marks of styles aren't valid UTF-8, so the files contain other characters instead.
std::string inUtf8(const std::string& page) {
  return join(split(join(split(page, "\xF7\x80"), "\xEE"), "\xF7\xA0"), "\xEF");
}

std::vector<std::string> visits() {
  std::vector<std::string> names;
  for (const auto& file : std::filesystem::directory_iterator(folder)) names.push_back(file.path().stem());
  std::ranges::sort(names);
  return names;
}

struct Visits : testing::TestWithParam<std::string> {
  const TimeZone utc{"UTC"};  // times on the pages mustn't depend on the computer's time zone
};

TEST_P(Visits, RepeatingTheRecordedStepsShowsTheSamePages) {
  const std::string path = std::string(folder) + '/' + GetParam() + ".txt";
  std::ifstream file(path);
  const std::string known(std::istreambuf_iterator<char>(file), {});
  std::string seen;
  std::optional<Visitor> visitor;
  for (const std::string& line : split(known, "\n")) {
    if (line.starts_with("# ")) seen += line + '\n';
    if (!line.starts_with("> ")) continue;
    seen += line + '\n';
    std::string page;
    for (const std::string& step : split(line.substr(2), " > "))
      if (step.starts_with("level "))
        visitor.emplace(std::stoi(step.substr(6)));
      else
        try {
          page = visitor->take(step);
        } catch (const StuckError& stuck) {  // its message lists what can be touched
          page = stuck.what();
          ADD_FAILURE() << stuck.what();
        }
    seen += inUtf8(page);
  }
  if (std::getenv("VISITS"))
    std::ofstream(path) << seen;
  else
    EXPECT_EQ(seen, known)
        << "If this change is intended, run the test again with VISITS=write in the environment.";
}

INSTANTIATE_TEST_SUITE_P(, Visits, testing::ValuesIn(visits()),
                         [](const auto& visit) { return visit.param; });

}  // namespace
}  // namespace club::terminal
