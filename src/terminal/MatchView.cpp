#include "terminal/MatchView.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <optional>
#include <utility>

#include "features/peak/Series.h"
#include "features/training/Training.h"
#include "host/Graphics.h"
#include "host/Pointer.h"
#include "libs/Text.h"
#include "terminal/Touch.h"
#include "terminal/Words.h"
#include "tessel/Audio.h"
#include "tessel/BaseCtrl.h"
#include "tessel/Dialogs.h"
#include "tessel/SceneStack.h"

namespace club::terminal {

using namespace playback;

// ---- The pitch ----

namespace {

// Seen from the side of the main cameras
class Drawing {
 public:
  explicit Drawing(int rows)
      : rows_(rows), columns_(rows * 4), lines_(rows + 2, std::string(columns_ + 2, ' ')) {
    lines_.front() = lines_.back() = '+' + std::string(columns_, '-') + '+';
    for (int row = 1; row <= rows_; ++row) {
      std::string& line = lines_[row];
      const double x = (1 - 2.0 * (row - 1) / (rows_ - 1)) * sideLineX;
      const bool isGoal = std::abs(x) <= goalHalfWidth;
      line.front() = line.back() = isGoal ? '#' : '|';
      line[columnOf(0)] = ':';
    }
  }

  void write(Vec3 at, const std::string& text) {
    std::string& line = lines_[std::clamp(rowOf(at.x), 0, rows_ + 1)];
    const int column = std::clamp(columnOf(at.z), 0, columns_ + 2 - static_cast<int>(text.size()));
    if (const auto free = freeColumn(line, column, text)) line.replace(*free, text.size(), text);
  }
  void explain() {
    constexpr std::string_view all = " 7 yours  7. theirs  o ball ", least = " 7. theirs  o ball ";
    const std::string_view signs = all.size() <= static_cast<size_t>(columns_) ? all : least;
    lines_.back().replace(2, signs.size(), signs);
  }
  std::vector<std::string> lines() && { return std::move(lines_); }

 private:
  int rows_, columns_;  // of the grass
  std::vector<std::string> lines_;

  int columnOf(double z) const {
    return 1 + static_cast<int>(std::lround((1 - z / goalLineZ) / 2 * (columns_ - 1)));
  }
  int rowOf(double x) const {
    return 1 + static_cast<int>(std::lround((1 - x / sideLineX) / 2 * (rows_ - 1)));
  }

  // Two numbers side by side would read as one, and the ball would hide one: what comes later stands aside, or
  // is left out where there is no room.
  static std::optional<size_t> freeColumn(const std::string& line, int column, const std::string& text) {
    const int gap = isFigure(text) ? 1 : 0;
    for (const int aside : {0, 1, -1, 2, -2, 3, -3, 4, -4}) {
      const int from = column + aside - gap, to = column + aside + static_cast<int>(text.size()) + gap;
      if (from < 0 || to > static_cast<int>(line.size())) continue;
      if (line.substr(from, to - from).find_first_of("0123456789.o") == line.npos) return column + aside;
    }
    return {};
  }
};

}  // namespace

// Blank until they have come onto it
std::vector<std::string> pitchFromAbove(const match::MatchScene& match, int rows) {
  const playback::Playback& shown = match.playback;
  Drawing pitch(rows);
  std::vector<Slot> slots(allSlots.begin(), allSlots.end());
  const auto placeOf = [&](Slot slot) { return shown.characters[slot].pose.position; };
  const auto isOnPitch = [&](Slot slot) { return length(placeOf(slot)) > 0; };
  if (std::ranges::none_of(slots, isOnPitch)) return std::vector<std::string>(static_cast<size_t>(rows) + 2);
  std::ranges::stable_partition(slots, [&](Slot slot) { return slot == shown.live.ballHandler; });
  for (const Slot slot : slots) {
    const Value athlete = match.info->athlete(shown.live.athleteAt(slot));
    if (!athlete.absent() && isOnPitch(slot))
      pitch.write(placeOf(slot), athlete["number"].text() + (slot.isOwn() ? "" : "."));
    if (slot == slots.front()) pitch.write(shown.ball.position, "o");
  }
  pitch.explain();
  return std::move(pitch).lines();
}

// As large as the page leaves room for it
void addPitch(const match::MatchScene& match, Window window, std::vector<std::string>& lines) {
  constexpr size_t least = 5, most = 25, border = 2, perRow = 4;
  const auto used =
      std::find_if(lines.rbegin(), lines.rend(), [](const auto& line) { return !line.empty(); });
  const size_t room = static_cast<size_t>(used - lines.rbegin());
  const size_t rows = std::min(
      {window.rows / 2 + 1, (window.columns - border) / perRow, most, room - std::min(room, border)});
  if (rows < least) return;
  lines.resize(lines.size() - rows - border);
  std::ranges::move(pitchFromAbove(match, static_cast<int>(rows)), std::back_inserter(lines));
}

std::string whereTo(const match::OptionButton& option) {
  if (const Value& receiver = option.receiver; !receiver.absent()) return plain(receiver["name"].text());
  const auto named = [](double part, const char* one, const char* other) {
    constexpr double straight = 0.38;  // less than 22.5 degrees aside
    return std::string(std::abs(part) < straight ? "" : part > 0 ? one : other);
  };
  return trim(named(option.way.x, "up", "down") + ' ' + named(option.way.z, "left", "right"));
}

// ---- The page ----

namespace {

// Matches whose beginning uses up one of a few tries
constexpr std::string_view takesTry[] = {match::MatchType::LADDER, match::MatchType::PEAK,
                                         match::MatchType::WORLDBOSS, match::MatchType::TRANSPORT,
                                         match::MatchType::GUILDWAR};

// The match that he plays, from the moment at which the server has begun it
std::shared_ptr<match::MatchInfoModel> matchUnderWay() {
  const match::StagedMatch& staged = match::stagedMatch();
  if (staged.course && !staged.isOnScreen) return match::MatchInfoModel::getInstance();
  const auto* match = match::MatchScene::current();
  return match && !match->isEnding() ? match->info : nullptr;
}

bool isInQuiz() {
  const SceneInfo* screen = scenes().curSceneInfo();
  if (!screen || screen->path != training::BrainQuiz.path || !screen->view) return false;
  const auto questions = screen->view->find("operateArea");
  return questions && questions->live();
}

// A series of games against one opponent that goes on: its board shows, or still the result of the last game.
bool isInSeries() {
  const Value result = stored::MatchResult.get();
  if (match::MatchScene::current())
    return result["matchType"] == match::MatchType::PEAK && peak::Series{result["settlement"]}.goesOn();
  const SceneInfo* screen = scenes().curSceneInfo();
  return screen && std::ranges::any_of(screen->dialogs, [](const DialogInfo& dialog) {
           return dialog.path == peak::SeriesBoard.path && dialog.ctrl &&
                  peak::SeriesBoard.read(dialog.ctrl->given()).goesOn();
         });
}

}  // namespace

bool isWatching() {
  const auto* const match = match::MatchScene::current();
  return match && canReach(*match->display);
}

bool isManaging() {
  const auto* match = match::MatchScene::current();
  if (!match || match->isEnding()) return false;
  const auto skills = match->display->find("statePanel");
  return dialogs().top() || (skills && skills->shown());
}

std::string lostByLeaving() {
  if (isInQuiz()) return "This quiz isn't over. The try that it took is gone if you leave.";
  if (isInSeries()) return "This series isn't over. The challenge that it took is gone if you leave.";
  const auto match = matchUnderWay();
  if (!match || match->isReplay() || match->isDemoMatch) return "";
  const bool isTryLost = std::ranges::count(takesTry, match->getMatchType()) > 0;
  return std::string("This match isn't over, and won't count if you leave.") +
         (isTryLost ? " The try that it took is gone." : "");
}

namespace {

// "" for a pass, which goes by a shirt, and for what is no move
std::string wayOf(const Choice& move) {
  const auto* option = dynamic_cast<const match::OptionButton*>(&*move.view);
  if (!option) return draws(move) ? move.label : "";
  if (!option->receiver.absent()) return "";
  const std::string way = whereTo(*option);
  return way.empty() ? option->name : way;
}

// "ul" is up and left, "s" a shot and "sl" one to the left, whatever else there is to choose.
std::string letterOf(const Entry& entry) {
  std::string letters;
  if (entry.choices.size() == 1)
    for (const std::string& word : split(wayOf(entry.choices.front()), " ")) letters += word.substr(0, 1);
  return letters;
}

// Two of the same name are told apart by letters.
void addShirts(const match::MatchScene& match, Page& page) {
  std::map<std::string, std::string> shirts;
  for (const Value& athlete : match.info->getPlayerTeamData()["athletes"].items()) {
    const auto [shirt, isNew] = shirts.try_emplace(plain(athlete["name"].text()), athlete["number"].text());
    if (!isNew) shirt->second.clear();
  }
  page.hasShirts = true;
  bool isNext = true;
  for (Entry* entry : entriesOf(page)) {
    const bool leadsOn = std::ranges::any_of(entry->choices, &Choice::leadsOn);
    entry->shirt = leadsOn && std::exchange(isNext, false) ? "Enter" : letterOf(*entry);
    for (const std::string& text : entry->columns)
      if (const auto shirt = shirts.find(text); shirt != shirts.end() && !entry->choices.empty())
        entry->shirt = std::exchange(shirt->second, "");
  }
}

}  // namespace

std::string scoreLine(const match::MatchScene& match) {
  const KeyFrame& last = match.playback.live.last;
  const Value own = match.info->getPlayerTeamData(), other = match.info->getOpponentTeamData();
  const bool isSettled = !own["stats"].absent();  // a match that was skipped ends on the server
  const auto nameOf = [](const Value& team) { return plain(playersWords(team["teamName"].text())); };
  const auto bar = match.display->find("teamScore");  // it has gone when the match is over
  const auto clock = bar ? std::dynamic_pointer_cast<Text>(bar->find("time")) : nullptr;
  return format("%s %d-%d %s  %s", nameOf(own).c_str(),
                isSettled ? own["stats"]["score"].toint() : last.playerScore,
                isSettled ? other["stats"]["score"].toint() : last.opponentScore, nameOf(other).c_str(),
                clock ? join(split(clock->text(), " "), "").c_str() : "");
}

namespace {

// Who has to decide needs the room for the pitch.
void addCommentary(Page& page) {
  const auto voice = audio().getPlayer("commentary");
  if (voice->words.empty() || std::ranges::any_of(choicesOf(page), isMove)) return;
  page.body.push_back({.heading = "", .loose = {{"commentary", {'"' + voice->words + '"'}, {}}}, .rows = {}});
}

}  // namespace

void addMatch(const match::MatchScene& match, Page& page) {
  if (isWatching()) {
    addCommentary(page);
    addPriceOfSkipping(match, page);
    page.title.clear();
  }
  addShirts(match, page);
  page.score = scoreLine(match) + (match.playback.replays.isPlaying() ? "  (replay)" : "");
}

// The game tells it by a picture, once it is paid.
void addPriceOfSkipping(const match::MatchScene& match, Page& page) {
  if (!match.info->isCostSweepCupon()) return;
  for (Entry* entry : entriesOf(page))
    for (Choice& choice : entry->choices)
      if (choice.view->name == "skip") choice.label += " for a rush ticket";
}

}  // namespace club::terminal
